using System.Globalization;

namespace Oravine.Backend.Accounts;

internal static class Country
{
    public static string OfMachine { get; } = Find();

    private static string Find()
    {
        try
        {
            // Some languages name a part of the world by a number, such as "es-419".
            var region = new RegionInfo(CultureInfo.InstalledUICulture.Name).TwoLetterISORegionName;
            return region.Length == 2 && region.All(char.IsAsciiLetterUpper) ? region : "US";
        }
        catch (ArgumentException)
        {
            return "US";
        }
    }
}

using System.Globalization;

namespace Oravine.Game.Base.Foundation;

/// <summary>The machine's language and region. The program itself formats without regard to either.</summary>
public static class SystemLanguageAndRegionProvider
{
    private const string DefaultLanguage = "en-US";
    private const string DefaultRegion = "US";

    /// <summary>English where the machine names no language, or none that is known.</summary>
    public static CultureInfo CultureInfo
    {
        get
        {
            try
            {
                return CultureInfo.GetCultureInfo(Platform.Language.Length > 0 ? Platform.Language : DefaultLanguage);
            }
            catch (CultureNotFoundException)
            {
                return CultureInfo.GetCultureInfo(DefaultLanguage);
            }
        }
    }

    /// <summary>Always a country, never a part of the world such as the 419 of "es-419".</summary>
    public static RegionInfo RegionInfo
    {
        get
        {
            try
            {
                var region = new RegionInfo(Platform.Language);
                return region.TwoLetterISORegionName.Length == 2 ? region : new RegionInfo(DefaultRegion);
            }
            catch (ArgumentException)
            {
                return new RegionInfo(DefaultRegion);
            }
        }
    }
}

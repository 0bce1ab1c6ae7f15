using System.Globalization;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Base.Common.Formatters;

/// <summary>An amount grouped as the player's language does it: 1,234,567.</summary>
public sealed class CoinFormatter(ILocalizationService? localization = null) : IFormatter<int>
{
    public string Format(int value) => value.ToString("N0", Culture());

    private CultureInfo Culture()
    {
        try
        {
            return localization is null ? CultureInfo.CurrentCulture : CultureInfo.GetCultureInfo(localization.GetCurrentLocalizationCode);
        }
        catch (Exception)
        {
            // A number in the wrong grouping is better than none.
            return CultureInfo.CurrentCulture;
        }
    }
}

public sealed class StringFormatter : IFormatter<int>
{
    public string Format(int value) => value.ToString(CultureInfo.InvariantCulture);
}

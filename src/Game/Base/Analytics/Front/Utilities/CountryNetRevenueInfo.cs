namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>The share of a price that is left after a country's taxes and the store's fee.</summary>
public static class CountryNetRevenueInfo
{
    private const double Elsewhere = 0.7;

    // "UK" and "UAE" are no ISO codes; the reports have always been made with them.
    private static readonly Dictionary<string, double> Multipliers = new()
    {
        ["ES"] = 0.5757, ["NL"] = 0.5757, ["FR"] = 0.5757, ["IT"] = 0.5656, ["DE"] = 0.5858, ["UK"] = 0.5842, ["SA"] = 0.609, ["TW"] = 0.6363,
        ["KR"] = 0.6366, ["AU"] = 0.6375, ["CH"] = 0.65, ["UAE"] = 0.6666, ["CN"] = 0.6883, ["CA"] = 0.6978, ["JP"] = 0.7, ["US"] = 0.7,
    };

    public static double GetMultiplier(string? country) => Multipliers.GetValueOrDefault(country?.ToUpperInvariant() ?? "", Elsewhere);
}

using Oravine.Game.Base.Localization;

namespace Oravine.Game.Base.Common.Formatters;

/// <summary>An amount grouped as the player's language does it: 1,234,567.</summary>
public sealed class CoinFormatter(ILocalizationService? localization = null) : IFormatter<int>
{
    public string Format(int value) =>
        value.ToString("N0", localization is null ? Localisation.Numbers : Localisation.NumbersOf(localization.GetCurrentLocalizationCode));
}

public sealed class StringFormatter : IFormatter<int>
{
    public string Format(int value) => $"{value}";
}

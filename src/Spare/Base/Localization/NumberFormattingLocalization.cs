using System.Globalization;

namespace Oravine.Game.Base.Localization;

/// <summary>Numbers as the chosen language writes them; "N0" groups the digits.</summary>
public static class NumberFormattingLocalization
{
    public static string ToLocalizedIntFormatNumber(int intNumber, string format) =>
        intNumber.ToString(format, GetNumberFormatInfo());

    public static string ToLocalizedLongFormatNumber(long longNumber, string format) =>
        longNumber.ToString(format, GetNumberFormatInfo());

    public static string ToLocalizedFloatFormatNumber(float floatNumber, string format) =>
        floatNumber.ToString(format, GetNumberFormatInfo());

    public static NumberFormatInfo GetNumberFormatInfo() =>
        Localisation.NumbersOf(LocalizationUtil.GetCurrentLocalizationCode());
}

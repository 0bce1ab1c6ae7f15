using System.Globalization;
using System.Text.RegularExpressions;

namespace Oravine.Game.Interface.Widgets;

public static partial class StringUtilities
{
    /// <summary>The first number in a text, without a sign: 12 of "level12b34".</summary>
    public static bool TryParseAnyInt(string str, out int result)
    {
        var digits = FirstDigits().Match(str);
        result = digits.Success ? int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture) : 0;
        return digits.Success;
    }

    // Only these ten: the parser knows no digits of other scripts.
    [GeneratedRegex("[0-9]+")]
    private static partial Regex FirstDigits();
}

using System.Globalization;

namespace Oravine.Tools.Boards;

/// <summary>Reads what follows the file, such as "--seconds 30".</summary>
internal static class Options
{
    /// <summary>What comes before the first option.</summary>
    public static string[] Files(string[] arguments) => [.. arguments.TakeWhile(argument => !argument.StartsWith("--"))];

    public static string Text(string[] options, string name, string otherwise)
        => Array.IndexOf(options, name) is >= 0 and var index && index + 1 < options.Length ? options[index + 1] : otherwise;

    public static float Number(string[] options, string name, float otherwise)
        => float.Parse(Text(options, name, otherwise.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture);
}

using System.Globalization;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>Finds a level's number in its id.</summary>
public static class LevelIdParser
{
    /// <summary>The first number in the text; fails when there is none.</summary>
    public static int Parse(string? text)
    {
        var digits = (text ?? "").SkipWhile(letter => !char.IsAsciiDigit(letter)).TakeWhile(char.IsAsciiDigit).ToArray();
        try
        {
            return int.Parse(digits, NumberStyles.None, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            CoreLogger.LogException(e);
            throw;
        }
    }
}

namespace Oravine.Game.Base.Foundation;

/// <summary>The program's name and the short forms made from it.</summary>
public static class GameConfiguration
{
    public const string DefaultProductName = "Oravine Vale";

    public static string ProductName { get; set; } = DefaultProductName;

    /// <summary>The initials: "OV".</summary>
    public static string AppName => string.Concat(Words.Select(word => char.ToUpperInvariant(word[0])));

    /// <summary>The name under which the client reports: "oravinevale-client".</summary>
    public static string AppClientName => Words.Length == 0 ? "" : $"{string.Concat(Words).ToLowerInvariant()}-client";

    private static string[] Words => ProductName.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}

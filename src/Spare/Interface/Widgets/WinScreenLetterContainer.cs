using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets;

/// <summary>A drawn letter for words of praise.</summary>
public sealed record WinScreenLetterContainer : GameItem
{
    private const string Table = "WinScreenLetterContainer";

    /// <summary>The room that it takes in a word.</summary>
    public int Width { get; init; } = 10;

    /// <summary>The name of its drawing.</summary>
    public required string LetterImage { get; init; }

    public string Letter { get; init; } = "";

    public static WinScreenLetterContainer? GetWinScreenLetterContainer(int id) => GameItemManager.GetGameItem<WinScreenLetterContainer>(Table, id);
}

/*
 * Holds the colours, the header text material and the drawing names that make up one look of the
 * interface. Default reads the set from the "ui-theme" settings on first use and hands out that
 * same instance afterwards. The properties can only be set during creation, so a variant is made
 * with a "with" copy, which leaves the shared instance as it was.
 */
namespace Oravine.Game.Interface.Widgets;

/// <summary>The graphics of one theme of the interface, by the names of their drawings. What has no drawing is drawn from the colours.</summary>
public sealed record UiThemeSet
{
    /// <summary>
    /// Stays null until Default is first read. If loading throws, nothing is stored and the next
    /// read tries again.
    /// </summary>
    private static UiThemeSet? _default;

    public static UiThemeSet Default => _default ??= SettingsFile.Load<UiThemeSet>("ui-theme");

    /// <summary>
    /// These four must be given whenever a set is built in code; the names below may be left out
    /// and are then null, which callers have to expect.
    /// </summary>
    public required Color CurtainTextureColor { get; init; }
    public required Color ScreenBackgroundColor { get; init; }
    public required Color EdgeBackgroundColor { get; init; }
    public required TextMaterial HeaderTextMaterial { get; init; }
    public string? LobbyReturnSprite { get; init; }
    public string? LongIcon { get; init; }
    public string? RoundIcon { get; init; }
    public string? InLevelRoundIcon { get; init; }
    public string? PlayButtonLarge { get; init; }
    public string? PlayButton { get; init; }
    public string? ContinueButton { get; init; }
    public string? X3WinRewarded { get; init; }
    public string? DownMenuImage { get; init; }
    public string? TopMenuBackground { get; init; }
    public string? LeftCollectionBar { get; init; }
    public string? MiddleCollectionBar { get; init; }
    public string? RightCollectionBar { get; init; }
    public string? InfoButton { get; init; }
    public string? GemCompletedBar { get; init; }
    public string? CurrentGemProgressBarBackground { get; init; }
    public string? LeaderBoardTopBottomButton { get; init; }
    public string? SettingsButton { get; init; }
    public string? FlattenedBoosterButton { get; init; }
    public string? PopUpTop { get; init; }
    public string? DailyLobbyScreenBackButton { get; init; }
    public string? DailyLobbyScreenBackButtonReturnIcon { get; init; }
    public string? DailyLobbyScreenBackground { get; init; }
    public string? DailyLobbyScreenNavigationLeft { get; init; }
    public string? DailyLobbyScreenNavigationRight { get; init; }
    public string? DailyLobbyScreenCollectionButton { get; init; }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Where the player comes from.</summary>
public enum PreBoosterPopUpLocation
{
    FailScreen = 0,
    Lobby = 1,
    WinScreen = 2,
}

/// <param name="willOpenGameState">The sort of level that the pop-up starts.</param>
/// <param name="buttonLocation">The button that led here.</param>
/// <param name="isFromContinue">The player has just won the level before.</param>
public sealed class PreBoosterPopUpArguments(GameState willOpenGameState, ButtonLocation buttonLocation, bool isFromContinue, GameState currentGameState)
    : ScreenArguments
{
    public GameState WillOpenGameState => willOpenGameState;

    public ButtonLocation ButtonLocation => buttonLocation;

    public bool IsFromContinue => isFromContinue;

    /// <summary>As it was when the pop-up opened.</summary>
    public GameState CurrentGameState => currentGameState;

    public PreBoosterPopUpLocation Location => LocationOf(isFromContinue, currentGameState);

    public static PreBoosterPopUpLocation LocationOf(bool isFromContinue, GameState currentGameState) =>
        isFromContinue ? PreBoosterPopUpLocation.WinScreen
        : currentGameState == GameState.LOBBY ? PreBoosterPopUpLocation.Lobby
        : PreBoosterPopUpLocation.FailScreen;
}

/// <summary>What the pop-up before a bonus level is opened with.</summary>
/// <param name="Level">As players count.</param>
public sealed record BonusLevelPopupData(GameState WillOpenGameState, ButtonLocation ButtonLocation, bool IsFromContinue, GameState CurrentGameState, int Level);

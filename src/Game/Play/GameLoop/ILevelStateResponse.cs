using Oravine.Game.Base.Common;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Hears of each step of an attempt at a level.</summary>
public interface ILevelStateResponse
{
    void LevelRestart(LevelEntranceDetails details);

    void LevelInitialize(LevelEntranceDetails details);

    void LevelStart(LevelEntranceDetails details);

    void LevelFail(LevelLostEventParams lost);

    void LevelCancel(LevelCancelParams cancelled);

    void LevelRevive(LevelReviveParams revived);

    void LevelWin(LevelWinParams won);

    void LevelCompleted();
}

/// <summary>How a level is entered. The caller begins it, and the level manager fills in the rest.</summary>
public sealed class LevelEntranceDetails(GameState gameState, bool playStackAnimation = true)
{
    public GameState gameState = gameState;
    public bool playStackAnimation = playStackAnimation;
    public bool playFtueMoveInAnimation;
    public PlayScreen? playScreen;
    public LevelProperty? levelProperty;

    public void SetPlayScreen(PlayScreen screen) => playScreen = screen;
}

/// <summary>What the end of an attempt is told with.</summary>
public abstract record EventParams;

/// <param name="animationDelay">Seconds by which the offer to play on waits.</param>
public sealed record LevelLostEventParams(FailReason failReason, float animationDelay = 0, int currentBoardNumber = 0, int currentBoardId = 0) : EventParams;

public sealed record LevelWinParams(GameState GameState) : EventParams;

public sealed record LevelCancelParams(GameState GameState);

/// <param name="IsRewarded">It has cost no coins.</param>
public sealed record LevelReviveParams(FailReason FailReason, bool IsRewarded = false);

/// <summary>Why an attempt failed. From <see cref="ICE"/> on: a blocker that can no longer be cleared.</summary>
public enum FailReason
{
    TIMESISUP = 0,
    STACKOVERSHOOT = 1,
    RESTART = 2,
    BOMB = 3,
    QUIT = 4,
    ICE = 5,
    WEIGHT = 6,
    CONE = 7,
    LOCKEDJELLY = 8,
    CUPCAKETRAY = 9,
    CRATE = 10,
    NESTINGJELLY = 11,
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Play.Levels;

/// <summary>What players call the level that they have come to. Beyond the last one the rounds are counted; a daily puzzle has its date.</summary>
public static class LevelName
{
    /// <summary>The player is past the last level, and has gone on in rounds.</summary>
    public static bool IsRound => ServiceLocator.Get<IContentBlockService>() is { IsAlreadyEnteredEGT: true };

    // New levels were released while the window was closed in a round, which is played to its end and counts for neither.
    public static Text Current => ServiceLocator.Get<ILevelRecoveryModeStateProvider>() is { IsSnapshotFromExpiredEgt: true } ? Text.Of("LEAGUE_NAME") : Next;

    /// <summary>What the next attempt plays, also while the board of the last one still stands.</summary>
    public static Text Next
    {
        get
        {
            if (ServiceLocator.Get<GameStateManager>() is { GameState: GameState.DAILYQUEST })
                return DayName.Of(ServiceLocator.Get<IDailyPuzzleController>()!.PlayedDay);
            return IsRound
                ? LocalizationUtil.GetLocalizedQiroMasterLevelText(PlayerData.Round + 1)
                : LocalizationUtil.GetLocalizedLevelText(PlayerData.Progress + 1);
        }
    }
}

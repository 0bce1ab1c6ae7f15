using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>The player moves between lobby and level: whether a running attempt is left behind.</summary>
public sealed class SendLevelWinStreakMetrics : Signal<bool>;

/// <summary>Remembers the changer that led into the level, so that the same one leads out of it.</summary>
public sealed class EnvironmentGameStateController(IFpsTrackerService frameRate, IAppCycleAnalyticsService analytics)
{
    /// <summary>None before the first level.</summary>
    public EnvironmentGameStateChanger? Changer { get; set; }

    public Task EnterLevel(EnvironmentGameStateChanger changer, LevelEntranceDetails details)
    {
        Changer?.StopTransition();
        Changer = changer;
        var entry = changer.EnterLevel(details);
        SignalBus.Get<SendLevelWinStreakMetrics>().Invoke(false);
        return entry;
    }

    /// <summary>A second tap on the way home does nothing.</summary>
    public Task ReturnToLobby(ScreenArguments arguments, GameState lastGameState, LevelState levelState)
    {
        frameRate.SetGamePhase(GamePhase.Lobby);
        if (Changer is not { HasLeftLevel: false })
            return Task.CompletedTask;
        analytics.SendReturnToLobby(lastGameState, levelState);
        SignalBus.Get<SendLevelWinStreakMetrics>().Invoke(levelState == LevelState.InLevel);
        return Changer.ReturnToLobby(arguments, lastGameState, levelState);
    }
}

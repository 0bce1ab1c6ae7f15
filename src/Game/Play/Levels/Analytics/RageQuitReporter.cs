using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>At the start, reports as failed an attempt that the end of the program cut off and that is not restored.</summary>
public sealed class RageQuitReporter(
    ILevelStateService levelState,
    ILevelRecoveryModeStateProvider recovery,
    NormalSequenceFields normalSequence,
    IConfigDefaultsService toggles,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator) : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals.On<GameDataLoadedSignal>(OnGameDataLoaded);

    public void SendLevelEventFailOnRageQuit(GameState gameState)
    {
        var report = CreateEvent("level_event")
            .AddParam("status", (int)LevelStatus.Fail)
            .AddParam("game_state", gameState)
            .AddParam("reason", "rage_quit")
            .AddParam("configuration_name", levelState.GetCurrentLevelConfigurationName());
        if (gameState == GameState.NORMALSEQUENCE)
            normalSequence.Add(report, LevelStatus.Fail);
        if (gameState == GameState.DAILYQUEST)
        {
            // The ticket is taken later in the start.
            report
                .AddParam("daily_quest_date", DailyPuzzleFields.DayText(BlueHeartsSystemData.Instance.model.LastPickedDay))
                .AddParamIfNotNull("tickets", toggles.GetToggle(DailyPuzzleFields.Toggle, false) ? BlueHeartsSystemData.CurrentBlueLifeCount - 1 : null);
        }

        report.Send();
    }

    // A report that fails must not hold up the start.
    private void OnGameDataLoaded()
    {
        try
        {
            if (!recovery.IsSnapshotLoaded && LevelHistoryData.GetLastLevelHistory() is { levelState: LevelState.InLevel } last)
                SendLevelEventFailOnRageQuit(last.gameState);
        }
        catch (Exception error)
        {
            CoreLogger.LogException(error);
        }
    }
}

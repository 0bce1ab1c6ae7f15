using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.Timed;

public interface ITimeBaseLevelAnalyticsService
{
    /// <summary>Adds to an event whether the level has a clock, and what it shows.</summary>
    void DecorateEvent(IAnalyticsEvent analyticsEvent);
}

/// <summary>Reports when the clock of a level runs and stands, and when leaving the window stopped it.</summary>
public sealed class TimeBaseLevelAnalyticsService(
    ITimeBaseLevelActivationProvider levels,
    ITimeBaseLevelDataController time,
    IGameStateManager gameState,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), ITimeBaseLevelAnalyticsService, IListener
{
    public void Listen(Subscriptions signals)
    {
        signals.On(SignalBus.Get<TimeBaseLevelTimeStartedSignal>(), OnTimeStarted);
        signals.On(SignalBus.Get<TimeBaseLevelTimeStoppedSignal>(), OnTimeStopped);
        signals.On(SignalBus.Get<TimeBaseLevelPausePopUpOpenedSignal>(), OnPausePopUpOpened);
        signals.On(SignalBus.Get<TimeBaseLevelPausePopUpClosedSignal>(), OnPausePopUpClosed);
        signals.On(SignalBus.Get<TimeBaseLevelContinueClickedSignal>(), OnContinueClicked);
        signals.On(SignalBus.Get<TimeBaseLevelTutorialStartedSignal>(), id => SendTutorialStep("tutorial_step_started", id));
        signals.On(SignalBus.Get<TimeBaseLevelTutorialCompletedSignal>(), id => SendTutorialStep("tutorial_step_completed", id));
    }

    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
        analyticsEvent.AddParam("is_time_based_level", levels.IsTimeBaseLevelActive ? 1 : 0);
        if (levels.IsTimeBaseLevelActive)
            analyticsEvent.AddParam("time_left", (int)time.GetRemainingTime());
        analyticsEvent.AddParam("game_state", gameState.GameState);
    }

    private void OnTimeStarted(string reason) => SendTimer("timer_started", reason);

    private void OnTimeStopped(string reason) => SendTimer("timer_stop", reason);

    private void OnPausePopUpOpened() => Create("special_event_popup_displayed").AddParam("page_name", "pause_popup").Send();

    private void OnPausePopUpClosed() => Create("special_event_popup_closed").AddParam("page_name", "pause_popup").Send();

    private void OnContinueClicked() =>
        Create("special_event_popup_clicked").AddParam("page_name", "pause_popup").AddParam("button_type", "continue_button").Send();

    private void SendTutorialStep(string name, string tutorialId) => CreateEvent(name)
        .AddParam("type", tutorialId)
        .AddParam("name", tutorialId == "NewGoldenTilePositionFtue" ? "golden tiles" : "meet time based")
        .AddParam("step", 1)
        .Send();

    private void SendTimer(string name, string reason) => Create(name)
        .AddParam("level", PlayerData.Progress)
        .AddParam("reason", reason)
        .AddParamIfNotNull("round_progress", PlayerData.Round >= 0 ? PlayerData.Round : null)
        .Send();

    private IAnalyticsEvent Create(string name)
    {
        var created = CreateEvent(name);
        DecorateEvent(created);
        return created;
    }
}

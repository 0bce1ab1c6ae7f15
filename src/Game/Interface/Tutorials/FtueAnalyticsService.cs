using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>Reports a new player's way as a funnel: the first loading, each of the first levels, and the steps that others tell of.</summary>
public sealed class FtueAnalyticsService(
    IUserInfo userInfo, IConfigDefaultsService configDefaults, ITimeProvider time, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IService
{
    private readonly Subscriptions _subscriptions = new();
    private decimal _durationStartedTime;

    public int LastTutorialLevel => configDefaults.GetClientDefault("last_tutorial_level", 12);

    private decimal Now => time.ServerTimeInMilliseconds / 1000m;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<FtueStepCompletedAnalyticSignal>(), OnFtueStepCompletedSignalReceived)
            .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, OnLevelStarted)
            .On(SignalBus.Get<PreLevelWinSignal>(), OnPreLevelFinishedSuccessfully);
        if (userInfo.IsFirstSessionAfterInstall)
            _subscriptions.On<LoadingStartedSignal>(OnLoadingStartedSignal).On<LoadingFinishedSignal>(OnLoadingFinishedSignal);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnFtueStepCompletedSignalReceived(FtueEventData data) => SendStep(
        data.EventParameterName, data.EventType, flushImmediately: data.EventType is FtueEventType.TimerStarterEvent or FtueEventType.TimerFinisherEvent);

    private void OnLoadingStartedSignal() => SendStep("first_loading_started", FtueEventType.TimerStarterEvent, flushImmediately: true);

    private void OnLoadingFinishedSignal() => SendStep("first_loading_completed", FtueEventType.TimerFinisherEvent, flushImmediately: true);

    private void OnLevelStarted(LevelEntranceDetails details)
    {
        if (PlayerData.Progress <= LastTutorialLevel)
            SendStep($"level_{PlayerData.Progress + 1}_started", FtueEventType.TimerStarterEvent, flushImmediately: false);
    }

    private void OnPreLevelFinishedSuccessfully(int currentLevelIndex, int finishedLevelIndex, LevelDifficulty difficulty)
    {
        if (currentLevelIndex > LastTutorialLevel)
            return;
        var isLast = currentLevelIndex == LastTutorialLevel;
        SendStep(isLast ? "ftue_end_screen" : $"level_{finishedLevelIndex}_completed", FtueEventType.TimerFinisherEvent, flushImmediately: false);
        if (isLast)
            CreateEvent("ftue_completed").Send();
    }

    private void SendStep(string name, FtueEventType type, bool flushImmediately)
    {
        var step = CreateEvent("ftue_step_completed").AddParam("name", name);
        if (type == FtueEventType.TimerStarterEvent)
            _durationStartedTime = Now;
        if (type == FtueEventType.TimerFinisherEvent)
        {
            step.AddParam("duration", Math.Round(Now - _durationStartedTime, 2));
            _durationStartedTime = 0;
        }

        step.Send(flushImmediately);
    }
}

[RootInstaller]
public sealed class FtueAnalyticsServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<FtueAnalyticsService>().AsInterfaces();
}

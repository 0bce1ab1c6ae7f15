using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Economy.Rewards.Greetings;

[RootInstaller]
public sealed class GreetingsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyRewardService>().AsInterfaces();
        bind.Single<DeeplinkService>().AsInterfaces();
        bind.Single<LiveEventAnalyticsService>();
        bind.Single<SessionGreetings>().AsInterfaces();
    }
}

/// <summary>Queues the welcome link and the daily reward for the session's first visit to the lobby.</summary>
public sealed class SessionGreetings(IDailyRewardService dailyReward, IActionSequencerService actions) : IService
{
    private const int Priority = 10;

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<GameDataLoadedSignal>(dailyReward.Init).On<LoadingFinishedSignal>(Queue);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void Queue()
    {
        actions.AddAction(SequenceKind.Lobby, new DeeplinkGameAction(Priority));
        actions.AddAction(SequenceKind.Lobby, new DailyRewardGameAction(Priority));
    }
}

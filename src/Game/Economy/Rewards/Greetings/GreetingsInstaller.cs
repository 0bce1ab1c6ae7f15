using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.Greetings;

[RootInstaller]
public sealed class GreetingsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyRewardService>().AsInterfaces();
        bind.Single<DeeplinkService>().AsInterfaces();
        bind.Single<DailyRewardStarter>().AsInterfaces();
    }
}

/// <summary>Begins the daily reward's session when the player's data stand.</summary>
public sealed class DailyRewardStarter(IDailyRewardService dailyReward) : IListener
{
    public void Listen(Subscriptions signals) => signals.On<GameDataLoadedSignal>(dailyReward.Init);
}

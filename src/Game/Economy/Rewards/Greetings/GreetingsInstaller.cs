using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.PlayerData;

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
public sealed class DailyRewardStarter(IDailyRewardService dailyReward, ISaveLoadData<DailyRewardDataModel> data) : IListener
{
    // What another player has taken on this device doesn't count. The player's own claims come with the state.
    public void Listen(Subscriptions signals) => signals.On<StateFromElsewhereSignal>(() => data.Save(new())).On<GameDataLoadedSignal>(dailyReward.Init);
}

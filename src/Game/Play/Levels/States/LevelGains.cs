using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Fetching;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Levels.States;

/// <summary>Notes what each won level has brought, in the frame in which it pays.</summary>
public sealed class LevelGains(IStateReplicationLoop replicationLoop, IStatesRepository states) : IListener
{
    public void Listen(Subscriptions signals) => signals.On<PreLevelWinSignal>(() => Note().Forget());

    private async Task Note()
    {
        // If players could have back what the win has cost, they would play on for nothing.
        var (level, before) = (WonLevels.Next, PlayerData.Coin + AttemptExpensesData.Coins);
        await Wait.FrameClosing();
        WonLevels.Add(level, PlayerData.Coin - before);
        replicationLoop.QueuePostStateReplication(() => ForgetWhenTaken(level).Forget());
    }

    private async Task ForgetWhenTaken(int level)
    {
        if (await StateFetchUtility.HasTakenAll(states))
            WonLevels.Forget(level);
    }
}

[RootInstaller]
public sealed class LevelGainsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LevelGains>().AsInterfaces();
}

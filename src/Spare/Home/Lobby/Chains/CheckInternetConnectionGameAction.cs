using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Tells the player of a connection that is weak, and waits with them for one that is lost.</summary>
public sealed class CheckInternetConnectionGameAction(int priority, IConnectionCheckService connection) : GameAction(priority)
{
    private const string Source = "CheckInternetConnectionGameAction_Run";

    public override bool ShouldBlockFlow => connection.GetConnectionHealthKind() == ConnectionHealthKind.Offline;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        switch (connection.IsActive() ? connection.GetConnectionHealthKind() : (ConnectionHealthKind?)null)
        {
            case ConnectionHealthKind.Offline when connection.ConnectionLostView is { } view:
                view.ShowConnectionLostPopup(Source, Complete);
                return;
            case ConnectionHealthKind.Weak:
                SignalBus.Get<OnWeakConnectionSignal>().Invoke(true, Source);
                break;
        }

        Complete();
    }
}

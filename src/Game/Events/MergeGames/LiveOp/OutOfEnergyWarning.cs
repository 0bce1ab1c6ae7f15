using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>Says where energy comes from when the player asks for it and nobody sells any, or no more.</summary>
public sealed class OutOfEnergyWarning : IListener
{
    public void Listen(Subscriptions signals)
    {
        foreach (var trigger in (ISignal[])
            [SignalBus.Get<OutOfEnergyTriggerSignal>(), SignalBus.Get<OutOfBoardRevealEnergyTriggerSignal>(), SignalBus.Get<OutOfBingoEnergyTriggerSignal>()])
            signals.On(SignalBus.Get<NoListenersForTriggerSignal>(), trigger, () => SignalBus.Get<WarningSignal>().Invoke(new("MERGE_NO_ENERGY")));
    }
}

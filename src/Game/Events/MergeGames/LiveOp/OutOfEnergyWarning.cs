using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>Says where energy comes from when the player asks for it and nobody sells any, or no more.</summary>
public sealed class OutOfEnergyWarning(ILiveOpsService liveOpsService) : IListener
{
    public void Listen(Subscriptions signals)
    {
        foreach (var trigger in (ISignal[])
            [SignalBus.Get<OutOfEnergyTriggerSignal>(), SignalBus.Get<OutOfBoardRevealEnergyTriggerSignal>(), SignalBus.Get<OutOfBingoEnergyTriggerSignal>()])
            signals.On(SignalBus.Get<NoListenersForTriggerSignal>(), trigger, () => MiniGameUtils.WarnOfWant(liveOpsService, "MERGE_NO_ENERGY"));
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>Warns when a tap can't be paid.</summary>
public sealed class PickingGameService(IActionSequencerService actionSequencerService, ILiveOpsService liveOpsService) : IListener
{
    public void Listen(Subscriptions signals) =>
        signals.On<OutOfHammersCurrencyTriggerSignal>(() => actionSequencerService.AddAction(SequenceKind.MiniGame, new OutOfHammersCurrencyGameAction(liveOpsService)));
}

/// <summary>The warning, unless something else, such as an offer, held it up until it would be odd.</summary>
public sealed class OutOfHammersCurrencyGameAction(ILiveOpsService liveOpsService) : GameAction(int.MaxValue)
{
    private const double LongestDelay = 1;

    private readonly double _latest = Stage.Clock.Time + LongestDelay;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (Stage.Clock.Time <= _latest)
            MiniGameUtils.WarnOfWant(liveOpsService, "picking_game_oop");
        Complete();
    }
}

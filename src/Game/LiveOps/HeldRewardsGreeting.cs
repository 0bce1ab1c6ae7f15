using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.LiveOps;

/// <summary>Once the lobby has loaded, shows rewards that the backend holds for the player.</summary>
public abstract class HeldRewardsGreeting(IActionSequencerService actionSequencerService) : IListener
{
    public void Listen(Subscriptions signals) => signals.On<AppLoadedSignal>(() => actionSequencerService.AddAction(SequenceKind.Lobby, CreateAction()));

    protected abstract AccumulatedRewardsViewGameAction CreateAction();
}

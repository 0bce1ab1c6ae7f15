using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.LiveOps;

/// <summary>Once the lobby has loaded, shows rewards that the backend holds for the player.</summary>
public abstract class HeldRewardsGreeting(IActionSequencerService actionSequencerService) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<AppLoadedSignal>(() => actionSequencerService.AddAction(SequenceKind.Lobby, CreateAction()));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    protected abstract AccumulatedRewardsViewGameAction CreateAction();
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>Sees to it that a player is shown in a level which boosters are free for a while.</summary>
public sealed class InLevelBoosterTutorialService(
    IBoosterInventoryService inventory, IActionSequencerService sequencer, GameStateManager levels) : IService
{
    private const int Priority = 10;

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelInitializedSignal>(), ShowTutorialAction);
        _subscriptions.On(SignalBus.Get<LevelReviveSignal>(), ShowTutorialAction);
        _subscriptions.On(SignalBus.Get<LimitedTimeBoosterReadyToUserSignal>(), ShowTutorialAction);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    // What comes to a player who has just lost waits until the level goes on, or for the next one.
    private void ShowTutorialAction()
    {
        if (levels.LevelState == LevelState.InLevel && inventory.FindTimeToShow().Count > 0)
            sequencer.AddAction(SequenceKind.Level, new TryShowTutorialAction(Priority));
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>Sees to it that a player is shown in a level which boosters are free for a while.</summary>
public sealed class InLevelBoosterTutorialService(
    IBoosterInventoryService inventory, IActionSequencerService sequencer, GameStateManager levels, Lazy<ILevelRecoveryModeStateProvider> recovery)
    : ILevelStartStep, IService
{
    public const int Priority = 10;

    private readonly Subscriptions _subscriptions = new();

    private bool IsDue => inventory.FindTimeToShow().Count > 0;

    public Task InitializeAsync()
    {
        _subscriptions
            .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, _ => OnLevelStart())
            .On<LevelReviveParams>(add => EventManager.LevelReviveEvent += add, remove => EventManager.LevelReviveEvent -= remove, _ => ShowTutorialAction())
            .On<LimitedTimeBoosterReadyToUserSignal>(ShowTutorialAction);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public IAction? CreateAction(int priority) => IsDue ? new InitializeLimitedTimeBoosterAndTryShowTutorialAction(priority) : null;

    /// <summary>What comes to a player who has just lost waits until the level goes on, or for the next one.</summary>
    public void ShowTutorialAction()
    {
        if (levels.LevelState == LevelState.InLevel && IsDue)
            sequencer.AddAction(SequenceKind.Level, new TryShowTutorialAction(Priority));
    }

    // The puzzle's own levels ask for no start steps, nor do restored ones, which keep the free uses that they had.
    private void OnLevelStart()
    {
        if (recovery.Value.IsSnapshotLoaded)
            ShowTutorialAction();
        else if (levels.LevelManager is VedevIvuveLevelManager && CreateAction(Priority) is { } action)
            sequencer.AddAction(SequenceKind.Level, action);
    }
}

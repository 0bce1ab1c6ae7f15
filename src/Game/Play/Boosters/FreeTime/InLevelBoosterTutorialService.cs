using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>Sees to it that a player is shown in a level which boosters are free for a while.</summary>
public sealed class InLevelBoosterTutorialService(
    IBoosterInventoryService inventory, IActionSequencerService sequencer, GameStateManager levels, Lazy<ILevelRecoveryModeStateProvider> recovery)
    : ILevelStartStep, IListener
{
    public const int Priority = 10;

    // Free time came while the level stood still.
    private bool _hasTimeComeMeanwhile;

    public void Listen(Subscriptions signals) => signals
        .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, _ => OnLevelStart())
        .On<LevelReviveParams>(add => EventManager.LevelReviveEvent += add, remove => EventManager.LevelReviveEvent -= remove, _ => OnLevelRevive())
        .On<LimitedTimeBoosterReadyToUserSignal>(OnTimeReady);

    public IAction? CreateAction(int priority) => inventory.FindTimeToShow().Count > 0 ? new InitializeLimitedTimeBoosterAndTryShowTutorialAction(priority) : null;

    public void ShowTutorialAction() => sequencer.AddAction(SequenceKind.Level, new TryShowTutorialAction(Priority));

    // The puzzle's own levels ask for no start steps, nor do restored ones. Time that is held back would never begin there.
    private void OnLevelStart()
    {
        _hasTimeComeMeanwhile = false;
        if ((recovery.Value.IsSnapshotLoaded || levels.LevelManager is VedevIvuveLevelManager) && inventory.FindTimeToShow().Exists(booster => booster.IsTimeHeldBack))
            ShowTutorialAction();
    }

    private void OnLevelRevive()
    {
        if (_hasTimeComeMeanwhile)
            ShowTutorialAction();
        _hasTimeComeMeanwhile = false;
    }

    private void OnTimeReady()
    {
        if (levels.LevelState == LevelState.InLevel)
            ShowTutorialAction();
        else
            _hasTimeComeMeanwhile = true;
    }
}

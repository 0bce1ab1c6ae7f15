using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>Shows the boosters that are free for a while, as soon as nothing else lies over the level, and ends with it.</summary>
public sealed class TryShowTutorialAction : GameAction
{
    private readonly Subscriptions _subscriptions = new();
    private IPopupService _popups = null!;
    private IBoosterInventoryService _inventory = null!;
    private IVedevIvuveUILockService _inputLock = null!;
    private LevelScenery _scenery = null!;
    private BoardClock _clock = null!;
    private IPopupView? _popup;
    private bool _isLevelOver;

    public TryShowTutorialAction(int priority) : base(priority)
    {
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelUnloadSignal>(), Cancel);
        _subscriptions.On(SignalBus.Get<LevelAttemptClosedSignal>(), Cancel);
    }

    [Inject]
    public void Inject(
        IPopupService popups, IBoosterInventoryService inventory, IVedevIvuveUILockService inputLock, LevelScenery scenery, BoardClock clock) =>
        (_popups, _inventory, _inputLock, _scenery, _clock) = (popups, inventory, inputLock, scenery, clock);

    public override void Run()
    {
        base.Run();
        Show().Forget("Free boosters");
    }

    protected override void OnInterrupted()
    {
        _isLevelOver = true;
        _popup?.Close();
    }

    protected override void Dispose()
    {
        _subscriptions.Clear();
    }

    private async Task Show()
    {
        try
        {
            await Wait.Until(() => _isLevelOver || _scenery.LevelView?.IsArriving != true && !_clock.Has(VedevIvuvePauseReason.UiOverlay));
            if (_isLevelOver || _inventory.FindTimeToShow() is not { Count: > 0 } due)
                return;
            _popup = await Open(new(due));
            if (_isLevelOver)
                _popup?.Close();
            await Wait.Until(() => _popup?.IsClosed != false);
        }
        finally
        {
            Complete();
        }
    }

    // Nobody should use a booster that is about to be shown.
    private async Task<IPopupView?> Open(LimitedTimeBoostersTutorialViewData data)
    {
        _inputLock.Lock(this);
        try
        {
            return await _popups.ShowAsync(new ResourceAsset(LimitedTimeBoosterTutorialPopup.Asset), data);
        }
        finally
        {
            _inputLock.Release(this);
        }
    }
}

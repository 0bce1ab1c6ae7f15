/*
 * Binds the pop-up to its data, draws the tree from the data model and the production handler, and
 * passes clicks on as callbacks. Initialize must come first; it subscribes and then either plays a
 * growth or calls RenderIdle, which later state changes call again. Two flags steer it:
 * _isAnimating holds back the collect and close buttons, and _isClosing stops further drawing.
 * Closing stops the animations, and both OnPopupClosed and OnDestroy release the subscriptions
 * through Unsubscribe, which does its work once.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>
/// The sheet on which the tree grows, fills and is emptied. It shows the stored tree, first playing whatever the player has not
/// seen yet, and asks by the callbacks of its data for all that changes something.
/// </summary>
public sealed partial class TreeOfLifePopupView : PopupViewBase, IPopupDataInitializable<TreeOfLifePopupViewData>
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Null until Initialize, so methods that can run earlier test it.
    /// </summary>
    private TreeOfLifePopupViewData? _data;
    private TreeOfLifeProductionHandler _handler = null!;
    private TreeOfLifeDataModel _dataModel = null!;
    /// <summary>
    /// Linked to DestroyToken, so destruction cancels the animations as closing does.
    /// </summary>
    private CancellationTokenSource? _animationCts;
    private CancellationTokenRegistration _lifetimeRegistration;
    private bool _subscribed;
    private bool _isAnimating;
    /// <summary>
    /// Set by CloseAsync or OnDestroy and not reset here; a closed view is not used again.
    /// </summary>
    private bool _isClosing;

    public required TreeOfLifeLevelHeader LevelHeader { get; init; }

    public required TreeOfLifeWaterCansBar WaterCansBar { get; init; }

    public required TreeOfLifeStageView StageView { get; init; }

    public required TreeOfLifeCollectButton CollectButton { get; init; }

    public required TreeOfLifeRefillText RefillText { get; init; }

    public TreeOfLifeTooltipView? Tooltip { get; init; }

    public required TimerView EventTimer { get; init; }

    public void Initialize(TreeOfLifePopupViewData data)
    {
        (_data, _handler, _dataModel) = (data, data.Handler, data.DataModel);
        _animationCts = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        EventTimer.BindTimer(data.EventTimeLeft);
        RefillText.BindTimer(_handler.TimeToNextTick);
        RefillText.Owner.Active = data.IsTimerVisible;
        _subscriptions
            .On(add => _handler.StateChanged += add, remove => _handler.StateChanged -= remove, RenderIdle)
            .On(SignalBus.Get<TreeOfLifeStageUpgradedSignal>(), OnStageUpgraded)
            .On<ExpeditionBeginCloseSignal>(Close)
            .On(SignalBus.Get<OfflineModeChangedSignal>(), mode => RefillText.Owner.Active = mode == GameplayMode.Online);
        OnClosed += OnPopupClosed;
        // Set before the lifetime token is registered, because a Close that comes from there must
        // already find something to unsubscribe.
        _subscribed = true;

        // An event that has ended already closes it at once.
        _lifetimeRegistration = data.LifetimeToken.Register(Close);
        // Register runs its callback at once on a token that is already cancelled. Nothing is then
        // played and no opening is announced.
        if (_isClosing)
            return;
        // No growth, or one without steps, goes straight to the stored state.
        if (data.GrantInfo is { Steps.Count: > 0 } growth)
            Play(growth).Forget(TreeOfLifeConst.ErrorTag);
        else
            RenderIdle();
        // Play is not awaited, so this is sent while a growth may still be running.
        SignalBus.Get<TreeOfLifePopupOpenedSignal>().Invoke(new(data.EventId, data.ImpressionSource ?? "badge"));
    }

    /// <summary>What the large button calls.</summary>
    public void OnCollectButtonClicked()
    {
        if (_isClosing || _isAnimating || _data == null)
            return;
        // At stage 0 there is nothing to collect yet, so the same button asks for the activation.
        if (_dataModel.CurrentStage == 0)
            _data.OnActivateTree();
        else
            _data.OnCollect();
    }

    public void OnInfoButtonClicked()
    {
        if (_isClosing)
            return;
        SignalBus.Get<TreeInfoClickedSignal>().Invoke();
        OpenInfoScreenAsync("user_tap").Forget(TreeOfLifeConst.ErrorTag);
    }

    public void OnCloseButtonClicked()
    {
        // Only the player's own closing waits for the animation; the end of the event and the
        // close signal call Close directly.
        if (!_isAnimating)
            Close();
    }

    public void OnProgressBarTapped() => ShowTooltip("user_clicked");

    /// <summary>
    /// Stops the animations on the first call only; a repeated call still goes on to the base.
    /// </summary>
    public override Task CloseAsync()
    {
        if (!_isClosing)
        {
            _isClosing = true;
            StopAnimations();
        }

        return base.CloseAsync();
    }

    protected override void OnDestroy()
    {
        _isClosing = true;
        // Released first, so the lifetime token cannot call Close during the teardown.
        _lifetimeRegistration.Dispose();
        try
        {
            StopAnimations();
            ClearParticles();
            // Does nothing if OnPopupClosed has been here before.
            Unsubscribe();
        }
        finally
        {
            _animationCts?.Dispose();
            // In the finally block, so the owner hears of the end even if the teardown throws.
            _data?.OnDestroyed();
        }
    }

    /// <summary>
    /// The order decides: stage 0 gives Continue whatever has accumulated, and a full tree gives
    /// Full before the amount is looked at. At stage 2 and not full, 0 gives Disabled and 1 gives
    /// Enabled.
    /// </summary>
    private static CollectButtonState ResolveCollectState(int stage, int accumulated, bool isFull) =>
        stage == 0 ? CollectButtonState.Continue
        : isFull ? CollectButtonState.Full
        : accumulated < 1 ? CollectButtonState.Disabled
        : CollectButtonState.Enabled;

    /// <summary>
    /// Null means there is nothing to draw for that stage; for the stage after the last one it also
    /// tells that no next stage exists.
    /// </summary>
    private TreeOfLifeStageConfig? ResolveStage(int stage) => _data?.Stages.Find(stage);

    /// <summary>Shows the tree as it is.</summary>
    private void RenderIdle()
    {
        if (_isClosing || _data == null)
            return;
        var stage = _dataModel.CurrentStage;
        if (stage == 0)
            Level0IdleScenario.ExecuteSafe();
        if (ResolveStage(stage) is { } entry)
            RenderSubViews(stage, entry);
    }

    private void RenderSubViews(int stage, TreeOfLifeStageConfig entry)
    {
        StageView.Render(stage, _data!.StagesLibrary, _handler.IsAtCap);
        RenderNumbers(stage, entry, _dataModel.ProgressPoints, _handler.IsAtCap);
        // Without a next stage the tooltip is left as it was; ShowTooltip makes the same test
        // before opening it.
        if (ResolveStage(stage + 1) is { } next)
        {
            Tooltip?.Render(
                entry.Reward?.Amount ?? 0, next.Reward?.Amount ?? 0, entry.ProductionTimeMinutes, entry.ProductionCap, next.ProductionCap,
                _data.UpgradeCurrencyName, entry.Reward?.Name);
        }
    }

    /// <summary>All that stands around the tree.</summary>
    private void RenderNumbers(int stage, TreeOfLifeStageConfig entry, int progress, bool isFull)
    {
        // Read live from the handler, while stage, progress and fullness come from the caller.
        // That lets the growth draw earlier stages with the same method.
        var accumulated = _handler.Accumulated;
        LevelHeader.Render(stage);
        // The bar gets the number of the stage it leads to: at stage 2 it is given 3.
        WaterCansBar.Render(progress, entry.PointsPerStage, stage + 1, _data!.UpgradeCurrencyName);
        CollectButton.Render(accumulated, entry.ProductionCap, ResolveCollectState(stage, accumulated, isFull), entry.Reward?.Name);
        RefillText.Render(entry.Reward?.Amount ?? 0, entry.Reward?.Name);
    }

    private void ShowTooltip(string impressionSource)
    {
        // The last stage has nothing to be compared with.
        if (!_isClosing && Tooltip != null && _data != null && ResolveStage(_dataModel.CurrentStage + 1) is { } next)
            Tooltip.Show(_data.TooltipAutoCloseSeconds, next.Reward?.Amount ?? 0, next.ProductionCap, impressionSource);
    }

    private void OnStageUpgraded(string eventId, int stage)
    {
        // Other events send this signal too. The stage is read from the data model, not from the
        // signal.
        if (eventId == _data?.EventId)
            RenderIdle();
    }

    private void OnPopupClosed()
    {
        ClearParticles();
        SignalBus.Get<TreeOfLifePopupClosedSignal>().Invoke(_data?.EventId);
        Unsubscribe();
    }

    private void ClearParticles()
    {
        // Inactive systems are found as well, and each is stopped on its own, so withChildren is
        // not needed.
        foreach (var particles in GetAllBelow<ParticleSystem>(inactive: true))
            particles.Stop(withChildren: false, clear: true);
    }

    private void Unsubscribe()
    {
        // Reached from closing and from destruction, and possibly never after an Initialize; the
        // flag lets the first call through and makes the rest harmless.
        if (!_subscribed)
            return;
        _subscribed = false;
        _subscriptions.Clear();
        OnClosed -= OnPopupClosed;
        _data?.OnLevel0OutCompleted?.Invoke();
        EventTimer.UnBindTimer();
        RefillText.UnbindTimer();
        StageView.DestroyCurrentStage();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Hud;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>Shows the event's icon in the lobby and lets the player in through it.</summary>
public sealed class ExpeditionViewController(
    IIconService iconService, IExpeditionAssetsRegistry assetsRegistry, IProgressBarService progressBarService,
    IMetaBadgeNotificationsController badgeNotifications, IExpeditionDataProvider dataProvider, IExpeditionEventModel eventModel,
    IDynamicCurrencyAnimationReferenceFetcher animationReferences, IActionSequencerService actionSequencer) : IExpeditionViewController
{
    private const string LobbyBadgeSource = "lobby_badge";
    private const string CloseButton = "x";
    private const int EntryPriority = -1;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<ExpeditionCurrencyVisualizer> _currencyVisualizers = [];
    private ExpeditionViewData _viewData = null!;
    private ExpeditionIconData? _iconData;
    private IconView? _expeditionIconView;
    private string? _currentChapterId;
    private CancellationTokenSource? _enteredCancellationTokenSource;
    private bool _isAbortCalled;
    private bool _isChapterPopupInitialized;

    public bool BadgeNotificationEnabled => _iconData?.BadgeIndicatorEnabled is { Value: true };

    public bool IsBadgeShown { get; private set; }

    public Task Initialize(ExpeditionViewData viewData)
    {
        _viewData = viewData;
        _subscriptions.Clear();
        _subscriptions
            .On(SignalBus.Get<IconShowSignal>(), OnIconShown)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCurrencyVisualizer>>(), AddCurrencyVisualizer)
            .On<ExpeditionChapterPopupInitializedSignal>(OnChapterPopupInitialized)
            .On(SignalBus.Get<ChapterDataUpdatedSignal>(), FollowChapter)
            .On(SignalBus.Get<IconClickedSignal>(), OnIconClicked)
            .On<ExpeditionBeginCloseSignal>(RegisterAnimationTarget)
            .On(SignalBus.Get<ExpeditionStartPopupClickedSignal>(), EnterToExpedition);
        if (SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCurrencyVisualizer>>().GetLast(null!) is { } announced && announced.Exists())
            AddCurrencyVisualizer(announced);

        _iconData = new()
        {
            Id = viewData.EventId,
            Priority = viewData.EventPriority,
            BonusCurrencies = [viewData.ExpeditionCurrencyName, .. viewData.BonusCurrencies],
            BadgeIndicatorEnabled = badgeNotifications.BadgeIndicatorEnabled,
            TimeLeft = eventModel.TimeLeft,
        };
        return Task.CompletedTask;
    }

    public async Task ShowBadge()
    {
        _expeditionIconView = await iconService.ShowIcon(assetsRegistry.GetAsset("badge", "badge")!, _iconData!, IconContainerType.LobbyBottomRight);
        RegisterAnimationTarget();
    }

    public void DeinitializeSession()
    {
        if (_currentChapterId != null)
            progressBarService.RemoveProgressBarReceivedListener(_currentChapterId, ShowProgress);
        _currentChapterId = null;
        _currencyVisualizers.Clear();
        (_isAbortCalled, _isChapterPopupInitialized) = (false, false);
        _enteredCancellationTokenSource = _enteredCancellationTokenSource.CancelAndDispose();
    }

    public void Deinitialize()
    {
        _subscriptions.Clear();
        IsBadgeShown = false;
        iconService.HideIcon(_viewData.EventId, IconContainerType.LobbyBottomRight).Forget();
    }

    public void UpdateStage()
    {
        if ((_currentChapterId ?? dataProvider.CurrentChapterId) is { } chapterId && progressBarService.GetProgressBarDataByID(chapterId) is { } bar)
            ShowProgress(bar);
    }

    public void OnAbortCalled()
    {
        if (_isAbortCalled)
            return;
        _isAbortCalled = true;
        SignalBus.Get<ExpeditionBeginCloseSignal>().Invoke();
    }

    public void UpdateCurrencyVisualizer()
    {
        foreach (var visualizer in LivingVisualizers())
            visualizer.UpdateTextAnimated();
    }

    private void OnIconShown(string iconId)
    {
        if (iconId != _viewData.EventId)
            return;
        IsBadgeShown = true;
        SignalBus.Get<ExpeditionBadgeShownSignal>().Invoke();
    }

    private void OnIconClicked(string iconId)
    {
        if (iconId != _viewData.EventId)
            return;
        SignalBus.Get<ExpeditionBadgeClickedSignal>().Invoke();
        EnterToExpedition("");
        SignalBus.Get<ExpeditionMainScreenOpenedSignal>().Invoke(LobbyBadgeSource);
    }

    private void EnterToExpedition(string pressedButton)
    {
        _enteredCancellationTokenSource ??= new();
        if (_enteredCancellationTokenSource.IsCancellationRequested || pressedButton == CloseButton)
            return;

        var entry = new EnterToExpeditionAction(_enteredCancellationTokenSource.Token, EntryPriority);
        entry.Completed += _ => _enteredCancellationTokenSource = _enteredCancellationTokenSource.CancelAndDispose();
        actionSequencer.AddAction(SequenceKind.Lobby, entry);
    }

    /// <summary>The expedition has a counter of its own, to which currency flies while the player is inside.</summary>
    private void RegisterAnimationTarget()
    {
        if (_expeditionIconView.Exists())
            animationReferences.RegisterCurrencyAnimationReference(dataProvider.ExpeditionCurrencyName, _expeditionIconView.Owner);
    }

    private void FollowChapter(NonLinearCurrentChapterData chapter)
    {
        if (_currentChapterId != null)
            progressBarService.RemoveProgressBarReceivedListener(_currentChapterId, ShowProgress);
        _currentChapterId = chapter.Id!;
        progressBarService.AddListenerToProgressBarReceived(_currentChapterId, ShowProgress);
    }

    private void ShowProgress(ExtendedProgressBarData bar) =>
        (_iconData!.TargetProgress.Value, _iconData.Progress.Value) = ((int)bar.MissionTargetPoints, (int)bar.MissionPoints);

    private void AddCurrencyVisualizer(ExpeditionCurrencyVisualizer visualizer)
    {
        if (!_currencyVisualizers.Contains(visualizer))
            _currencyVisualizers.Add(visualizer);
        if (_isChapterPopupInitialized)
            OnChapterPopupInitialized();
    }

    private void OnChapterPopupInitialized()
    {
        _isChapterPopupInitialized = true;
        foreach (var visualizer in LivingVisualizers())
            visualizer.Owner.Active = true;
    }

    private List<ExpeditionCurrencyVisualizer> LivingVisualizers()
    {
        _currencyVisualizers.RemoveAll(visualizer => !visualizer.Exists());
        return _currencyVisualizers;
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Commands;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.MergeGames.Views;

/// <content>Shows the hints of a game that guides its player, and tells it when the board is calm enough for them.</content>
public sealed partial class MergeChainMainPopupView
{
    private readonly HashSet<IPopupView> _guidanceBlockers = [];
    private readonly Subscriptions _guidance = new();
    private readonly CommandsRegistry _hintCommandsRegistry = new();
    private readonly List<MergeGameEntity> _hintedEntities = new(2);
    private bool _isGuidanceAttached;

    public event Action? GuidanceReadinessChanged;

    public bool ShouldShowTutorial => _popupData.ShouldShowTutorial;

    public bool IsPresentationReady => _isGuidanceAttached && _engineView!.BoardViewController.IsInitialized && CanShowGuidance()
        && Engine.Query.GetFirstItemEntity(item => item.isDragInProgress) == null;

    public void ShowHint(MergeChainHint? hint)
    {
        ClearHint();
        if (hint == null || !IsPresentationReady)
            return;
        switch (hint.Kind)
        {
            case MergeChainHintKind.SecondaryProducer:
                SecondaryProducerView?.SetHintActive(true);
                break;
            case MergeChainHintKind.MainProducer:
                MainProducerController?.SetHintActive(true);
                break;
            default:
                ShowItemHint(hint);
                break;
        }
    }

    private void InitializeGuidanceView()
    {
        if (Game!.OnGuidanceViewChanged is not { } onViewChanged)
            return;
        EnableMergeHint(false);
        _isGuidanceAttached = true;
        _engineView!.AnimationsEnded += NotifyGuidanceReadinessChanged;
        _engineView.AnimationsStarted += NotifyGuidanceReadinessChanged;
        _animationQueue?.Started += NotifyGuidanceReadinessChanged;
        _animationQueue?.Drained += NotifyGuidanceReadinessChanged;
        ItemCommunicationPopupView?.VisibilityChanged += NotifyGuidanceReadinessChanged;
        RewardsMapView?.VisibilityChanged += NotifyGuidanceReadinessChanged;
        Platform.FocusChanged += OnFocusChanged;
        _guidance
            .On(SignalBus.Get<MergeGameEngineSignals.PointerPressed>(), Engine.EngineId, NotifyGuidanceReadinessChanged)
            .On(SignalBus.Get<MergeGameEngineSignals.PointerReleased>(), Engine.EngineId, NotifyGuidanceReadinessChanged)
            .On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), payload =>
            {
                if (payload.CurrencyName == Game.CurrencyController.DynamicCurrencyName)
                    NotifyGuidanceReadinessChanged();
            });
        onViewChanged(this);
    }

    private void DetachGuidanceView()
    {
        if (!_isGuidanceAttached)
            return;
        ClearHint();
        _isGuidanceAttached = false;
        _engineView!.AnimationsEnded -= NotifyGuidanceReadinessChanged;
        _engineView.AnimationsStarted -= NotifyGuidanceReadinessChanged;
        _animationQueue?.Started -= NotifyGuidanceReadinessChanged;
        _animationQueue?.Drained -= NotifyGuidanceReadinessChanged;
        ItemCommunicationPopupView?.VisibilityChanged -= NotifyGuidanceReadinessChanged;
        RewardsMapView?.VisibilityChanged -= NotifyGuidanceReadinessChanged;
        Platform.FocusChanged -= OnFocusChanged;
        _guidance.Clear();
        foreach (var blocker in _guidanceBlockers)
            blocker.OnClosed -= NotifyGuidanceReadinessChanged;
        _guidanceBlockers.Clear();
        Game!.OnGuidanceViewChanged?.Invoke(null);
    }

    /// <summary>A game that guides its player hints by itself.</summary>
    private void EnableMergeHint(bool isEnabled) => Engine.EngineConfig.IsHintEnabled = isEnabled && Game!.OnGuidanceViewChanged == null;

    private void OnFocusChanged(bool hasFocus) => NotifyGuidanceReadinessChanged();

    private void NotifyGuidanceReadinessChanged()
    {
        if (_isGuidanceAttached)
            GuidanceReadinessChanged?.Invoke();
    }

    private bool CanShowGuidance() =>
        !IsClosed && !_isInfoPopupOpen && !HasPopupAbove()
        && ShowScenario is not { IsInExecution: true } && HideScenario is not { IsInExecution: true } && CloseInfoPopupScenario is not { IsInExecution: true }
        && ItemCommunicationPopupView is not { Owner.IsActive: true } && RewardsMapView is not { Owner.IsActive: true }
        && !_engineView!.IsAnimating && _animationQueue is not { IsPlaying: true } && _areaReveal is not { IsRevealing: true };

    /// <summary>Pop-ups that were opened later stand behind this one among its siblings.</summary>
    private bool HasPopupAbove()
    {
        var isCovered = false;
        foreach (var sibling in Owner.Parent?.Children.Skip(Owner.SiblingIndex + 1) ?? [])
        {
            if (!sibling.IsActive || sibling.Get<IPopupView>() is not { IsClosed: false } popup)
                continue;
            isCovered = true;
            if (_isGuidanceAttached && _guidanceBlockers.Add(popup))
                popup.OnClosed += NotifyGuidanceReadinessChanged;
        }

        return isCovered;
    }

    private void ShowItemHint(MergeChainHint hint)
    {
        var (first, second) = (GetHintItem(hint.FirstEntityId), GetHintItem(hint.SecondEntityId));
        if (first == null || hint.Kind == MergeChainHintKind.Merge && second == null)
            return;
        _hintedEntities.Add(first);
        if (second != null)
            _hintedEntities.Add(second);
        new ActivateHintCommand(
            _logger, _hintCommandsRegistry, _closing.Token, new(first, second), _engineView!.BoardViewController, VisualsConfig.SortingOrderVisualsConfig,
            validateHintState: false).Execute().Forget(Tag);
    }

    private MergeGameEntity? GetHintItem(int? entityId) =>
        entityId is { } id && Engine.Query.GetItemEntityByEntityId(id) is
        {
            isDestroyed: false, isOnBoard: true, isUnavailable: false, isCollected: false, isCovered: false, hasPosition: true,
        } item ? item : null;

    private void ClearHint()
    {
        MainProducerController?.SetHintActive(false);
        SecondaryProducerView?.SetHintActive(false);
        if (_hintedEntities.Count == 0)
            return;
        new DeactivateHintCommand(_logger, _hintCommandsRegistry, CancellationToken.None, new([.. _hintedEntities]), _engineView!.BoardViewController).Execute().Forget(Tag);
        _hintedEntities.Clear();
    }
}

/*
 * Picks the interaction the player should turn to next, selects its item and shows a tooltip or an
 * arrow. Automatic selection starts from the two AutoSelect methods or from the end of a drag or
 * pinch. These run TryAutoSelectInteractionByOrder, which sorts the candidates of the first
 * successful search and passes the best to TrySelectNextInteraction for camera, currency, report
 * and tooltip. SelectInteraction skips the searches and goes straight from selection to tooltip.
 * The options are read on ExpeditionEnterSignal; until then automatic selection is off.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;
using static Oravine.Game.Events.Expedition.Models.ExpeditionToggles;

namespace Oravine.Game.Events.Expedition.Selection;

/// <summary>Asks one search after the other what could come next. The first that finds anything decides.</summary>
public sealed partial class NonLinearExpeditionInteractionSelectionManager : IInteractionSelectionManager, IService
{
    /// <summary>
    /// These names go to TrackAutoSelectedInteraction as the reason for a choice, so a renamed one
    /// changes what is reported.
    /// </summary>
    public const string SORTING_FILTER_CURRENCY_ENOUGH = "currency_enough";
    public const string SORTING_FILTER_DEPENDENCY = "dependency";
    public const string SORTING_FILTER_STAGE_PROGRESS = "stage_progress";
    public const string SORTING_FILTER_TELEPORT = "teleport";
    public const string SORTING_FILTER_ANY_AVAILABLE = "any_available";

    private readonly INonLinearExpeditionInfoModel _infoModel;
    private readonly IExpeditionEventModel _eventModel;
    private readonly ExpeditionStateModel _stateModel;
    private readonly IExpeditionInteractionLookup _lookup;
    private readonly IExpeditionInteractionRouteLookup _routes;
    private readonly INonLinearExpeditionInventoryManager _inventory;
    private readonly INonLinearExpeditionCheatsManager _cheats;
    private readonly IItemStateController _items;
    private readonly INonLinearInteractionTooltipController _tooltip;
    private readonly IOutOfCurrencyController _outOfCurrency;
    private readonly INonLinearChapterInputController _camera;
    private readonly IItemsAssetController _assets;
    private readonly IExpeditionFogController _fog;
    private readonly IInputProvider _input;
    private readonly INonLinearExpeditionAnalyticsProvider _analytics;
    private readonly IExpeditionHandledErrorLogger _handledErrors;
    private readonly IConfigDefaultsService _configDefaults;

    /// <summary>
    /// The position in the array is the priority: a search is run when those before it have found
    /// nothing.
    /// </summary>
    private readonly InteractionSearchingByFilter[] _autoSelectionOrderAfterInteraction;
    private readonly InteractionSearchingByFilter[] _autoSelectionOrderAfterScroll;
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Kept apart from the signal subscriptions because gestures are renewed with the chapter
    /// holder and dropped when the expedition begins to close, while the signals must go on being
    /// heard until DeinitializeAsync.
    /// </summary>
    private readonly Subscriptions _gestures = new();

    /// <summary>
    /// The four flags are false until ReadOptions has run, so a request before that ends at
    /// IsAutoSelectionIgnored.
    /// </summary>
    private bool _isSupportedAutoSelect;
    private bool _isAutoSelectActivityObstacle;
    private bool _tooltipAutoOpenAfterScroll;
    private bool _sortInteractionByStage;
    private string? _autoSelectionMoveCamera;

    public NonLinearExpeditionInteractionSelectionManager(
        INonLinearExpeditionInfoModel infoModel, IExpeditionEventModel eventModel, ExpeditionStateModel stateModel, IExpeditionInteractionLookup lookup,
        IExpeditionInteractionRouteLookup routes, INonLinearExpeditionInventoryManager inventory, INonLinearExpeditionCheatsManager cheats,
        IItemStateController items, INonLinearInteractionTooltipController tooltip, IOutOfCurrencyController outOfCurrency,
        INonLinearChapterInputController camera, IItemsAssetController assets, IExpeditionFogController fog, IInputProvider input,
        INonLinearExpeditionAnalyticsProvider analytics, IExpeditionHandledErrorLogger handledErrors, IConfigDefaultsService configDefaults)
    {
        (_infoModel, _eventModel, _stateModel, _lookup, _routes) = (infoModel, eventModel, stateModel, lookup, routes);
        (_inventory, _cheats, _items, _tooltip, _outOfCurrency) = (inventory, cheats, items, tooltip, outOfCurrency);
        (_camera, _assets, _fog, _input, _analytics) = (camera, assets, fog, input, analytics);
        (_handledErrors, _configDefaults) = (handledErrors, configDefaults);

        // Both orders share this search. After a scroll it is the only one, so moving the map can
        // bring up an obstacle that has become affordable, but not some other available
        // interaction.
        InteractionSearchingByFilter currencyEnough = new(SORTING_FILTER_CURRENCY_ENOUGH, TryGetAvailableInteractionByPriceMonitoring);
        _autoSelectionOrderAfterInteraction =
        [
            currencyEnough,
            new(SORTING_FILTER_DEPENDENCY, TryGetNewAvailableInteractionInfo),
            new(SORTING_FILTER_STAGE_PROGRESS, TryGetCloserStageProgressInteraction),
            new(SORTING_FILTER_TELEPORT, TryGetTeleportInteraction),
            new(SORTING_FILTER_ANY_AVAILABLE, TryGetAnyAvailableInteraction),
        ];
        _autoSelectionOrderAfterScroll = [currencyEnough];
    }

    /// <summary>
    /// Besides the event's option, the interaction just passed can forbid a follow-up. That counts
    /// only when the run comes from the INTERACTION state; if the passed interaction has no data,
    /// selection goes ahead.
    /// </summary>
    public bool IsAutoSelectionIgnored => !_isSupportedAutoSelect
        || (_stateModel.PreviousState == ExpeditionState.INTERACTION
            && _infoModel.GetInteractionDataById(_infoModel.LastPassedInteractionId) is { } passed
            && NonLinearInteractionClientOptionsHelper.IsDisabledNextInteractionAutoSelect(passed));

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), _ => FollowGestures())
            .On<ExpeditionBeginCloseSignal>(_gestures.Clear)
            .On<ExpeditionEnterSignal>(ReadOptions);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _gestures.Clear();
        return Task.CompletedTask;
    }

    public Task AutoSelectNextInteraction(bool supportOutOfCurrency) =>
        TryAutoSelectInteractionByOrder(_autoSelectionOrderAfterInteraction, supportOutOfCurrency, overrideVisible: false);

    /// <summary>
    /// A tooltip that is already open is left as it is. With overrideVisible the new tooltip is
    /// shown even when its target is out of view, where the other ways in would show an arrow.
    /// </summary>
    public void AutoSelectNextInteractionIfTooltipClosed()
    {
        if (!_tooltip.IsTooltipActive && _stateModel.CurrentState != ExpeditionState.PAUSED)
            TryAutoSelectInteractionByOrder(_autoSelectionOrderAfterInteraction, supportOutOfCurrency: false, overrideVisible: true).Forget();
    }

    /// <summary>
    /// An explicit request: it ignores the auto-select options, does not move the camera, and
    /// neither checks the currency nor reports to analytics. An interaction out of view gets an
    /// arrow.
    /// </summary>
    public void SelectInteraction(string interactionId)
    {
        if (Select(interactionId, "Force-selection") is { } holder)
            ShowInteractionTooltip(holder, IsVisible(interactionId), overrideVisible: false);
    }

    public void TryAutoOpenTooltipAfterScroll()
    {
        if (_tooltipAutoOpenAfterScroll)
            TryAutoSelectInteractionByOrder(_autoSelectionOrderAfterScroll, supportOutOfCurrency: false, overrideVisible: false).Forget();
    }

    private async Task TryAutoSelectInteractionByOrder(InteractionSearchingByFilter[] order, bool supportOutOfCurrency, bool overrideVisible)
    {
        if (IsAutoSelectionIgnored)
            return;

        foreach (var search in order)
        {
            // Searches run one at a time, so the later ones, which may look for routes, cost
            // nothing once an earlier one has found something.
            if (search.PotentialNextSelectedInteraction() is not { Count: > 0 } candidates)
                continue;

            // The pattern above guarantees at least one candidate. Without the stage option, -1 is
            // passed in place of the current stage index.
            var chosen = InteractionsSortingUtil.SortInteractions(candidates, _sortInteractionByStage ? _infoModel.CurrentStageIndex : -1)[0];
            await TrySelectNextInteraction(chosen.IdInfo.InteractionId, candidates, search.FilterName, supportOutOfCurrency, overrideVisible);
            // The first search with candidates is final: if the chosen item cannot be selected,
            // the searches after it are not tried.
            return;
        }
    }

    /// <summary>
    /// The order matters: the item is selected first, then the camera flies, then an offer for
    /// missing currency may open, and the tooltip comes last. The two waits are awaited, so a
    /// caller who awaits the task goes on after both.
    /// </summary>
    private async Task TrySelectNextInteraction(
        string nextInteractionId, List<InteractionInfo> candidates, string filterName, bool supportOutOfCurrency, bool overrideVisible)
    {
        if (Select(nextInteractionId, "Auto-selection") is not { } holder)
            return;

        // A run that has moved on wants no tooltip any more.
        var visit = _stateModel.Visit;
        var isVisible = IsVisible(nextInteractionId);
        if (ShouldMoveCamera(isVisible))
        {
            await visit.Until(_camera.FlyToTarget(holder));
            // The flight ends at the target, so visibility is taken as given and not measured
            // again. Both the report and the tooltip below use this value.
            isVisible = true;
        }

        // Too little currency does not stop the tooltip. The price note is kept in this branch, so
        // the price search can offer the interaction again when there is enough.
        if (!_inventory.IsEnoughCurrencyForInteraction(nextInteractionId))
        {
            if (supportOutOfCurrency)
                await visit.Until(_outOfCurrency.ShowAutoOutOfCurrencyForInteraction(nextInteractionId));
        }
        else if (isVisible || overrideVisible)
        {
            // An affordable interaction that gets its tooltip is struck from the price notes.
            // Otherwise the price search, which comes first in both orders, would choose it again
            // after the next scroll. One that gets just an arrow stays noted.
            _availablePriceMonitoring.Remove(nextInteractionId);
        }

        _analytics.TrackAutoSelectedInteraction(
            nextInteractionId, candidates, filterName, isVisible, _fog.GetFogDependencyInteraction(nextInteractionId));
        ShowInteractionTooltip(holder, isVisible, overrideVisible);
    }

    /// <summary>
    /// Does more than look up: SelectSpawn makes the item the selected one. An unknown interaction
    /// and a spawn without a holder both end in null and a handled error, where source tells a
    /// forced selection from an automatic one.
    /// </summary>
    private ExpeditionItemStateHolder? Select(string interactionId, string source)
    {
        var info = _infoModel.GetInteractionInfo(interactionId);
        if (info != null && _items.SelectSpawn(info.SpawnId) is { } holder)
            return holder;

        _handledErrors.TrackInteractionSelectionError(info, interactionId, source, info == null ? null : _assets.GetSpawnHolderById(info.SpawnId));
        return null;
    }

    /// <summary>
    /// EXPEDITION_ENTER moves the camera just after a chapter was entered, whether or not the
    /// target is in view. An unknown or missing setting leaves the camera where it is.
    /// </summary>
    private bool ShouldMoveCamera(bool isVisible) => _autoSelectionMoveCamera switch
    {
        AutoSelectionMoveCamera.ALWAYS => true,
        AutoSelectionMoveCamera.OUT_OF_VIEWPORT => !isVisible,
        AutoSelectionMoveCamera.EXPEDITION_ENTER => _stateModel.PreviousState == ExpeditionState.CHAPTER_ENTERED,
        _ => false,
    };

    /// <summary>
    /// Unknown interactions and spawns without an item holder count as not visible.
    /// </summary>
    private bool IsVisible(string interactionId) => _infoModel.GetInteractionInfo(interactionId) is { } info
        && _items.GetHolder(info.SpawnId) is { } holder && _tooltip.IsTransformWithinMainCameraView(holder.Owner);

    private void ShowInteractionTooltip(ExpeditionItemStateHolder holder, bool isVisible, bool overrideVisible)
    {
        _cheats.TryPresentAutoSelectedInteractionId(holder.InteractionId);
        if (isVisible || overrideVisible)
            _tooltip.ShowTooltipAtTarget(holder, isVisible, overrideVisible);
        else
            _tooltip.ShowArrow(holder);
    }

    /// <summary>
    /// Runs again whenever the chapter holder is updated. The old handlers are removed first, or
    /// one drag would start several selections. An input without a drag or pinch action is simply
    /// not followed.
    /// </summary>
    private void FollowGestures()
    {
        _gestures.Clear();
        if (_input.GetAction<DragAction>() is { } drag)
            _gestures.On<DragInfo>(add => drag.Ended += add, remove => drag.Ended -= remove, _ => TryAutoOpenTooltipAfterScroll());
        if (_input.GetAction<PinchAction>() is { } pinch)
            _gestures.On<PinchInfo>(add => pinch.Ended += add, remove => pinch.Ended -= remove, _ => TryAutoOpenTooltipAfterScroll());
    }

    /// <summary>
    /// Runs on entering the expedition, so an option changed later takes effect at the next
    /// ExpeditionEnterSignal. The stage sorting comes from the config defaults and is off by
    /// default; the other three toggles belong to the event and are on by default.
    /// </summary>
    private void ReadOptions()
    {
        _isSupportedAutoSelect = _eventModel.GetToggleFromEventOptions(EventClientOptions.OBSTACLE_TOOLTIP_AUTO_OPEN_PATH_ACTIVE, true);
        _isAutoSelectActivityObstacle = _eventModel.GetToggleFromEventOptions(EventClientOptions.ACTIVITY_OBSTACLE_TOOLTIP_COMPLETE_ACTIVE, true);
        _tooltipAutoOpenAfterScroll = _eventModel.GetToggleFromEventOptions(EventClientOptions.TOOLTIP_AUTO_OPEN_SCROLL_ACTIVE, true);
        _sortInteractionByStage = _configDefaults.GetToggle(FeatureToggles.SORT_INTERACTIONS_BY_STAGE_ACTIVE, false);
        _autoSelectionMoveCamera = _eventModel.GetValueFromEventOptions(EventClientOptions.AUTO_CAMERA_MOVEMENT_ACTIVE, AutoSelectionMoveCamera.NONE);
    }

    /// <summary>
    /// Holds the search as a delegate, so the candidates are worked out anew at the moment of
    /// asking, not when the orders are built.
    /// </summary>
    private sealed record InteractionSearchingByFilter(string FilterName, Func<List<InteractionInfo>> PotentialNextSelectedInteraction);
}

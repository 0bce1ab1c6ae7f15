/*
 * Gives developers switches and a guided tour of the open interactions, behind an interface whose
 * other implementation does nothing. The switches are static, so they can be set without an
 * instance and are shared by all of them. Init hands over the camera, the items and the info
 * model, and must come before any navigation. Navigation works through a queue of interaction ids
 * and raises the same player action signal as a real tap. What is selected is written to a label
 * of the expedition's UI, while the panel is switched on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition;

/// <summary>Helps developers through a run.</summary>
public interface INonLinearExpeditionCheatsManager
{
    bool IsCheatPanelActivated { get; }

    /// <summary>Interactions are done without asking anybody.</summary>
    bool IgnoreProgressRequest { get; }

    bool IsForcedFogRemoval { get; }

    /// <summary>
    /// The working manager keeps the id in a static property until the next run is prepared or
    /// ended.
    /// </summary>
    void UpdateExpeditionCurrencyId(string currencyId);

    /// <summary>Visits the open interactions one by one.</summary>
    void NavigateToNextAvailableInteraction();

    /// <summary>
    /// Null is allowed: with the panel on, it empties the label.
    /// </summary>
    void TryPresentAutoSelectedInteractionId(string? interactionId);
}

/// <summary>What players get: no help at all.</summary>
public sealed class DummyNonLinearExpeditionCheatsManager : INonLinearExpeditionCheatsManager
{
    public bool IsCheatPanelActivated => false;

    public bool IgnoreProgressRequest => false;

    public bool IsForcedFogRemoval => false;

    public void UpdateExpeditionCurrencyId(string currencyId)
    {
    }

    public void NavigateToNextAvailableInteraction()
    {
    }

    public void TryPresentAutoSelectedInteractionId(string? interactionId)
    {
    }
}

/// <summary>The working aids, for a development build that binds them in place of the others. Their switches outlive a run.</summary>
public sealed class NonLinearExpeditionCheatsManager : INonLinearExpeditionCheatsManager, IUpdatableFromEnterProxy, IUpdatableFromEndProxy, IDisposable
{
    /// <summary>
    /// Static, because the static panel switch has to reach it. Write fetches it from the UI holder
    /// when it is missing.
    /// </summary>
    private static Label? _selectedInteractionText;

    private readonly Subscriptions _subscriptions = new();
    private readonly Queue<string> _nextAvailableInteractions = new();
    private INonLinearChapterInputController? _camera;
    private IItemStateController? _items;
    private INonLinearExpeditionInfoModel? _infoModel;
    private ExpeditionUiHolder? _uiHolder;

    public static string? ExpeditionCurrencyId { get; set; }

    public static bool IgnoreStateRequestToggle { get; set; }

    public static bool ForceFogRemoval { get; set; }

    /// <summary>
    /// The value is kept even while there is no label, so the panel can be switched before a run.
    /// </summary>
    public static bool CheatPanelActivatedToggle
    {
        get;
        set
        {
            field = value;
            if (_selectedInteractionText.Exists())
                _selectedInteractionText.Active = value;
        }
    }

    public bool IsCheatPanelActivated => CheatPanelActivatedToggle;

    public bool IgnoreProgressRequest => IgnoreStateRequestToggle;

    public bool IsForcedFogRemoval => ForceFogRemoval;

    public void Init(INonLinearChapterInputController chapterInputController, IItemStateController itemStateController, INonLinearExpeditionInfoModel infoModel)
    {
        (_camera, _items, _infoModel) = (chapterInputController, itemStateController, infoModel);
        // Clearing first keeps a second Init from handling each signal twice.
        _subscriptions.Clear();
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionUiHolder>>(), holder => _uiHolder = holder)
            .On(SignalBus.Get<ExpeditionUiLockStateSignal>(), OnLocked)
            .On(SignalBus.Get<ExpeditionPlayerActionSignal>(), OnPlayerAction);
    }

    /// <summary>
    /// Ends the subscriptions only; the static switches keep their values.
    /// </summary>
    public void Dispose() => _subscriptions.Dispose();

    /// <summary>
    /// The start data is not needed: entering and ending forget the same things. A currency id must
    /// therefore be set after the run was prepared, or it is lost here.
    /// </summary>
    public void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData) => UpdateWithEndProxy();

    public void UpdateWithEndProxy()
    {
        ExpeditionCurrencyId = null;
        // The label belongs to the UI of one run. Once it is forgotten, the next Write takes the
        // one of the current holder.
        _selectedInteractionText = null;
    }

    public void UpdateExpeditionCurrencyId(string currencyId) => ExpeditionCurrencyId = currencyId;

    /// <summary>
    /// Returns before the camera has arrived; the flight goes on by itself.
    /// </summary>
    public void NavigateToNextAvailableInteraction() => Navigate().Forget();

    public void TryPresentAutoSelectedInteractionId(string? interactionId)
    {
        if (!IsCheatPanelActivated || !_uiHolder.Exists())
            return;
        // An interaction "a1" with weight 5 gives "a1 W: 5". If the model does not know the id,
        // the id stands alone.
        var info = _infoModel?.GetInteractionInfo(interactionId);
        Write(info == null ? interactionId ?? "" : $"{interactionId} W: {info.AutoSelectionWeight}");
    }

    /// <summary>
    /// Without an item the signal says that the view was moved, with an item that the item was
    /// tapped. Listeners cannot tell it from the player's own action.
    /// </summary>
    private static void Raise(ExpeditionItemStateHolder? item) =>
        SignalBus.Get<ExpeditionPlayerActionSignal>().Invoke(new(item, Navigation: item == null, default, FogClicked: false, ShouldCloseTooltip: false));

    private async Task Navigate()
    {
        // Comes first, as if the player had moved the view, and is raised even if nothing is left
        // to visit.
        Raise(null);
        // Refilled only when empty, so that each call goes one further. With a, b and c open,
        // three calls visit them in turn, and the fourth asks the model again.
        if (_nextAvailableInteractions.Count == 0)
        {
            foreach (var open in _infoModel!.NextAvailableInteractions.Keys)
                _nextAvailableInteractions.Enqueue(open);
        }

        // Still empty after the refill means that no interaction is open.
        if (!_nextAvailableInteractions.TryDequeue(out var next))
            return;

        var spawn = _infoModel!.GetInteractionInfo(next)?.SpawnId ?? "";
        // The id has already left the queue, so a missing item does not hold up the tour: the next
        // call goes on with the one after it.
        if (_items!.GetHolder(spawn) is not { } holder)
        {
            Write($"No item in {spawn}");
            return;
        }

        TryPresentAutoSelectedInteractionId(next);
        // The tap is raised only after the flight, when the item is in view.
        await _camera!.FlyToTarget(holder);
        Raise(holder);
    }

    private void Write(string text)
    {
        // Without a UI holder there is no label either, and the text is dropped.
        if (!_selectedInteractionText.Exists())
            _selectedInteractionText = _uiHolder?.SelectedInteractionText;
        _selectedInteractionText?.Text = text;
    }

    private void OnLocked(bool isLocked)
    {
        // The ids were read before the lock and may be out of date after it, so the next call
        // reads them anew.
        if (isLocked)
            _nextAvailableInteractions.Clear();
    }

    private void OnPlayerAction(ExpeditionPlayerActionSignalPayload action)
    {
        // Shows the id for real taps as well. An action without an item, such as a drag, leaves
        // the text as it is.
        if (IsCheatPanelActivated && action.SelectedItem is { } item)
            TryPresentAutoSelectedInteractionId(item.InteractionId);
    }
}

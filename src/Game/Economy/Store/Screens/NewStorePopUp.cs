/*
 * Shows the store as a pop-up over another screen. Activate sets the scale, starts the coin
 * display, gives the controller its reason, pauses the action sequencer and opens the shelves;
 * OnClosing stops the parts again, resumes the sequencer and sends the status signal with false.
 * In between the controller's events come back here: one puts up a shield for the entrance, the
 * other has the sort order set anew, for which StoreSortOrder keeps the reservation. The two
 * sealed classes differ in name and template.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Gives a store's pop-up a place among the layered pop-ups while it is open, if it might lie behind one otherwise.</summary>
internal sealed class StoreSortOrder
{
    private bool _hasReservedSortOrder;

    private static IPopupSortingOrderAllocator Allocator => QiroApplication.RootContainer.Resolve<IPopupSortingOrderAllocator>();

    /// <summary>
    /// Returns false and leaves the canvas alone when layering is off and no pop-up is in the
    /// container. Otherwise it reserves a place once and asks for the present order at each call.
    /// </summary>
    public bool ApplyTo(Canvas canvas)
    {
        var game = QiroApplication.RootContainer;
        if (!game.Resolve<IActionSequencerService>().IsLayeringEnabled && game.Resolve<IPopupService>().PopupsContainer is not { Children.Count: > 0 })
            return false;

        if (!_hasReservedSortOrder)
            Allocator.OnPopupOpened();
        _hasReservedSortOrder = true;
        (canvas.Layer, canvas.Order) = (SortingLayers.Popups, Allocator.GetSortingOrder());
        return true;
    }

    /// <summary>
    /// Gives a place back just if one was reserved, so the opened and closed calls to the allocator
    /// stay balanced even if this runs twice.
    /// </summary>
    public void Release()
    {
        if (_hasReservedSortOrder)
            Allocator.OnPopupClosed();
        _hasReservedSortOrder = false;
    }
}

/// <summary>A store over the screen from which the player came. Pop-ups that wait for their turn wait until it has closed.</summary>
public abstract class StorePopUpBase : FastAndFullScreenPopUp
{
    // 750 by 1624. On a narrower display the shelves shrink.
    private const float NarrowAspect = 0.46182266f;
    private const float Shrinking = 5 / 3f;

    private readonly NewStoreController _newStoreController = new();
    private readonly CoinVisualizer _coins = CoinVisualizer.InStore();
    private readonly StoreSortOrder _sortOrder = new();
    private readonly Slot _shield = new("Entrance") { Inset = default, Tappable = true, Active = false };
    private IActionSequencerService _sequencer = null!;
    private NewStoreStatSender _stats = null!;
    private Tween? _blockRaycastDurationTween;

    protected StorePopUpBase()
    {
        _newStoreController.BlockRaycastEvent += BlockRaycastForAWhile;
        _newStoreController.UpdateSortOrder += UpdateAllSortOrderElements;
    }

    [Inject]
    public void Inject(IActionSequencerService sequencer, NewStoreStatSender stats) => (_sequencer, _stats) = (sequencer, stats);

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // An aspect of 0.4 lies 0.0618 below the limit, and 0.0618 * 5 / 3 = 0.103 leaves a scale
        // of 0.897. At the limit or above it the scale is 1.
        _newStoreController.View.Scale = new(1 - MathF.Max(0, NarrowAspect - Display.Size.X / Display.Size.Y) * Shrinking);
        _coins.Activate();
        // Without store arguments the reason is CoinVisualizer, so the store opens as a preview.
        // OpenStore reads the reason, hence it is set before that call.
        _newStoreController.Reason = (screenArguments as StoreScreenArguments)?.OpenStoreReason ?? OpenStoreReason.CoinVisualizer;
        _sequencer.Pause(this);
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(true);
        _newStoreController.OpenStore();
    }

    public override void OnCloseButtonDown() => new CloseStoreCommand(CloseStoreReason.UserClose).Execute();

    protected override bool ApplyCustomSortOrder() => _sortOrder.ApplyTo(Canvas);

    protected override void OnClosing()
    {
        base.OnClosing();
        // The pop-up may close during the entrance, while the tween is still waiting to lower the
        // shield; both are ended here.
        _blockRaycastDurationTween?.Kill();
        _shield.Active = false;
        _coins.Deactivate();
        _newStoreController.Deactivate();
        _stats.SendCloseStoreEvent();
        _sortOrder.Release();
        _sequencer.Resume(this);
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(false);
    }

    protected SceneObject Build() => StoreFrame.Build(
        GetName(), _newStoreController, _coins, bottom: 0, _shield, new PlayArea { new CloseButton(OnCloseButtonDown).At(Side.TopRight, -44, -64) }, this);

    // A shield of its own goes with the pop-up, whatever ends it.
    private void BlockRaycastForAWhile(float seconds)
    {
        // An earlier tween left running would lower the shield in the middle of the new entrance.
        _blockRaycastDurationTween?.Kill();
        _shield.Active = true;
        // Runs on unscaled time, so a game slowed or paused by its time scale does not keep the
        // shield up.
        _blockRaycastDurationTween = Tween.Call(seconds, () => _shield.Active = false).Unscaled();
    }
}

/// <summary>The newer store, whose products come from the catalogue.</summary>
public sealed class NewStorePopUp : StorePopUpBase
{
    public const string Name = "NewStorePopUp";

    public override string GetName() => Name;

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Create() => new NewStorePopUp().Build();
}

/// <summary>The store that the backend lays out.</summary>
public sealed class DynamicStorePopUp : StorePopUpBase
{
    public const string Name = "DynamicStorePopUp";

    public override string GetName() => Name;

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Create() => new DynamicStorePopUp().Build();
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Promotions;

public enum PromotionStackState { AnyPromotionActive, NoActivePromotion }

/// <summary>Keeps pop-ups out of sight while a promotion or the store lies over them.</summary>
public interface IPromotionPopupOrderController
{
    void TryAddPopupToList(IPopupVisibility popup);

    void IncreaseActiveStoreCount();

    void DecreaseActiveStoreCount();

    bool IsStoreActive();
}

public sealed class PromotionPopupOrderController(IConfigDefaultsService configDefaultsService) : IPromotionPopupOrderController, IListener, ILateTickable
{
    private readonly HashSet<IPopupVisibility> _popups = [];
    private readonly HashSet<SceneObject> _activatedPromotionViewObjectList = [];
    private PromotionStackState _currentState = PromotionStackState.NoActivePromotion;
    private int _activeStoreCount;

    private bool IsEnabled => configDefaultsService.IsInitialized && configDefaultsService.GetToggle("order_popup_and_promotion", false);

    public void Listen(Subscriptions signals) =>
        signals.On<GameRestartSignal>(OnGameRestart).On(SignalBus.Get<PromotionViewInitializedSignal>(), OnPromotionViewInitialized);

    public void TryAddPopupToList(IPopupVisibility popup)
    {
        if (IsEnabled)
            _popups.Add(popup);
    }

    public void IncreaseActiveStoreCount() => _activeStoreCount++;

    public void DecreaseActiveStoreCount() => _activeStoreCount = Math.Max(0, _activeStoreCount - 1);

    public bool IsStoreActive() => _activeStoreCount > 0;

    public void LateTick()
    {
        if (!IsEnabled)
            return;
        _activatedPromotionViewObjectList.RemoveWhere(static view => !view.Exists());
        var isCovered = _activatedPromotionViewObjectList.Count > 0 || IsStoreActive();
        StackStateChecker(isCovered ? PromotionStackState.AnyPromotionActive : PromotionStackState.NoActivePromotion);
    }

    public void StackStateChecker(PromotionStackState state)
    {
        if (state != _currentState)
            OnStateChanged(state);
    }

    private void OnStateChanged(PromotionStackState next)
    {
        _currentState = next;
        _popups.RemoveWhere(static popup => popup is Component { IsDestroyed: true });
        foreach (var popup in _popups.ToArray())
            (next == PromotionStackState.NoActivePromotion ? popup.DoVisibleAsync() : popup.DoInvisibleAsync()).Forget();
        if (next == PromotionStackState.NoActivePromotion)
            _activatedPromotionViewObjectList.Clear();
    }

    private void OnPromotionViewInitialized(SceneObject view)
    {
        if (IsEnabled)
            _activatedPromotionViewObjectList.Add(view);
    }

    private void OnGameRestart()
    {
        _popups.Clear();
        _activatedPromotionViewObjectList.Clear();
    }
}

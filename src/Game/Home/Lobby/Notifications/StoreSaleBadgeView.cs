using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Lobby.Notifications;

/// <summary>Shows a badge while the store has a sale, with the time that is left if there is a place for it.</summary>
public sealed class StoreSaleBadgeView(SaleBadgeAnimator badge, Label? timerText = null) : Component, IUpdate
{
    private readonly Subscriptions _subscriptions = new();
    private IStoreSaleService? _storeSaleService;
    private DateTime? _saleEndTimeUtc;
    private long _shownSecondsLeft = -1;

    /// <summary>Puts a small badge on something that leads to the store.</summary>
    public static void PutOn(Element place, Vector2 anchor, float x = 0, float y = 0)
    {
        var badge = new Badge(Text.Of("SALE")) { Anchor = anchor, Offset = new(x, y), Active = false };
        var animator = new SaleBadgeAnimator(badge)
        {
            InScenario = new Scenario { _ => badge.PopIn() }, OutScenario = new Scenario { _ => badge.PopOut() },
        };
        place.Content = [badge, animator.InScenario, animator.OutScenario, animator, new StoreSaleBadgeView(animator)];
    }

    /// <summary>Asks for the present sale.</summary>
    public void Refresh()
    {
        var isShown = _storeSaleService?.IsActiveSaleBadgeEnabled() == true;
        _saleEndTimeUtc = isShown ? _storeSaleService!.GetActiveSaleEndTimeUtc() : null;
        _shownSecondsLeft = -1;
        badge.SetShown(_saleEndTimeUtc != null);
        Update();
    }

    public void Update()
    {
        if (_saleEndTimeUtc is not { } end)
            return;
        var left = (long)(end - ServerClock.Current.UtcNow).TotalSeconds;
        if (left < 1)
        {
            _saleEndTimeUtc = null;
            badge.SetShown(false);
        }
        else if (timerText != null && left != _shownSecondsLeft)
        {
            _shownSecondsLeft = left;
            timerText.Text = $"{left / 3600:00}:{left / 60 % 60:00}:{left % 60:00}";
        }
    }

    protected override void OnEnable()
    {
        _storeSaleService = QiroApplication.RootContext?.TryResolve<IStoreSaleService>();
        _subscriptions.On(SignalBus.Get<NavigationMenuChangedSignal>(), OnPageChanged);
        _subscriptions.On(SignalBus.Get<StorePopUpStatusSignal>(), OnStoreStatus);

        // A sale may have begun since, and the bar with the tabs stays behind a level.
        _subscriptions.On<ReturnToLobbySignal>(Refresh);
        Refresh();
    }

    protected override void OnDisable()
    {
        _subscriptions.Clear();
    }

    private void OnPageChanged(int page) => Refresh();

    private void OnStoreStatus(bool isOpen) => Refresh();
}

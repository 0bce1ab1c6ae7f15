/*
 * Feeds the key badge from the inventory and registers where flying keys should land. One set of
 * subscriptions lasts from InitializeAsync to DeinitializeAsync; the other is exchanged with the
 * state of the HUD, listening to the purse while it is hidden and to claims and flights while it
 * is shown. Their handlers write through UpdateCurrencyValue, which reads the amount afresh.
 * Flights aim at the badge while the HUD is shown and at the event's icon otherwise.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Lobby;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Keeps the badge of the keys right, and lets flying keys find it; outside the expedition they fly to the event's icon.</summary>
public sealed class ExpeditionBonusKeysInventoryViewController(
    INonLinearExpeditionInventoryManager inventoryManager, IDynamicCurrencyAnimationReferenceFetcher currencyAnimationReferenceFetcher,
    IExpeditionDataProvider dataProvider) : IExpeditionBonusKeysInventoryViewController, IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();

    // Who tells of new keys: the purse in the lobby, the flight over the map.
    private readonly Subscriptions _currencySubscriptions = new();
    /// <summary>
    /// Null until a UI holder arrives, and it may be destroyed later, so it is checked before each
    /// use.
    /// </summary>
    private ExpeditionKeyBadge? _keyBadge;
    private SceneObject? _expeditionBadge;
    /// <summary>
    /// Up from the start of a flight until bonus keys land. Claims are not written meanwhile, as
    /// the badge would otherwise show the new amount before the keys reach it.
    /// </summary>
    private bool _isDynamicCurrencyAnimationPlaying;

    /// <summary>
    /// The badge is set up with this one alone, while flights are registered for the whole list.
    /// Null when the list is empty.
    /// </summary>
    private string? FirstCurrencyId => inventoryManager.BonusKeysCurrencyIds is [var first, ..] ? first : null;

    public Task InitializeAsync()
    {
        _subscriptions.Clear();
        _subscriptions
            .On<ExpeditionStartedSignal>(() => OnHudStateChanged(isShown: true))
            .On<ExpeditionBeginCloseSignal>(() => OnHudStateChanged(isShown: false))
            .On(SignalBus.Get<DynamicCurrencySpentSignal>(), spent => UpdateCurrencyValue(spent.Currency, animated: false))
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionUiHolder>>(), OnHolderUpdated)
            .On(SignalBus.Get<ExpeditionHudStateChangedSignal>(), OnHudStateChanged)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionIconView>>(), icon => _expeditionBadge = icon.Owner);
        // Begins as if the HUD were hidden; ExpeditionStartedSignal or the HUD's own signal
        // changes that.
        ListenToPurse();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _currencySubscriptions.Clear();
        return Task.CompletedTask;
    }

    public void RefreshView()
    {
        if (_keyBadge.Exists())
            _keyBadge.RefreshState(dataProvider.StorageShouldBeOpened());
    }

    private void OnHolderUpdated(ExpeditionUiHolder holder)
    {
        _keyBadge = holder.ExpeditionKeyBadge;
        if (FirstCurrencyId is not { } currency || !_keyBadge.Exists())
            return;
        _keyBadge.Init(currency, inventoryManager.GetCurrencyAmount(currency), dataProvider.StorageShouldBeOpened(), dataProvider.GetMinKeyStorageChapter());
        // Aims at the icon until the HUD is reported as shown. If no icon has arrived yet, the
        // registration stays as it is.
        ApplyAnimationReference(_expeditionBadge);
    }

    private void OnHudStateChanged(bool isShown)
    {
        // Without a badge, neither target is registered and the earlier registration stays.
        if (_keyBadge.Exists())
            ApplyAnimationReference(isShown ? _keyBadge.Owner : _expeditionBadge);
        if (!isShown)
        {
            ListenToPurse();
            return;
        }

        // Each return to the map says this again.
        _currencySubscriptions.Clear();
        _currencySubscriptions
            .On<DynamicCurrencyLobbyAnimationStartedSignal>(() => _isDynamicCurrencyAnimationPlaying = true)
            .On(SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>(), OnCollectiblesArrived)
            .On(SignalBus.Get<DynamicCurrencyClaimedSignal>(), claimed =>
            {
                if (!_isDynamicCurrencyAnimationPlaying)
                    UpdateCurrencyValue(claimed.CurrencyName, animated: false);
            });
        // Claims are not listened to while the HUD is hidden, so the badge is brought up to date
        // once here.
        if (FirstCurrencyId is { } currency)
            UpdateCurrencyValue(currency, animated: false);
    }

    private void ListenToPurse()
    {
        _currencySubscriptions.Clear();
        _currencySubscriptions.On(SignalBus.Get<DynamicCurrencyAddedSignal>(), added => UpdateCurrencyValue(added.name, animated: false));
    }

    private void OnCollectiblesArrived(string currencyId, int amount)
    {
        if (!inventoryManager.BonusKeysCurrencyIds.Contains(currencyId))
            return;
        // The inventory holds the new amount by now, so this writes what the flag held back and
        // lets the badge play its answer.
        UpdateCurrencyValue(currencyId, animated: true);
        _isDynamicCurrencyAnimationPlaying = false;
    }

    private void UpdateCurrencyValue(string currencyName, bool animated)
    {
        // Other currencies send the same signals, so names outside the bonus keys are dropped
        // here. The amount comes from the inventory and not from the signal, so a repeated signal
        // cannot count keys twice.
        if (_keyBadge.Exists() && inventoryManager.BonusKeysCurrencyIds.Contains(currencyName))
            _keyBadge.UpdatedCurrencyAmount(inventoryManager.GetCurrencyAmount(currencyName), animated);
    }

    private void ApplyAnimationReference(SceneObject? target)
    {
        if (!target.Exists())
            return;
        foreach (var currency in inventoryManager.BonusKeysCurrencyIds)
            currencyAnimationReferenceFetcher.RegisterCurrencyAnimationReference(currency, target);
    }
}

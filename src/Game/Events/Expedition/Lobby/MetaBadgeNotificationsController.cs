using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>Decides when the event's icon calls for attention: when the player can pay for something, and when the tree is full.</summary>
public interface IMetaBadgeNotificationsController
{
    BindableProperty<bool> BadgeIndicatorEnabled { get; }

    /// <summary>Takes over what the event showed last.</summary>
    void Initialize(IExpeditionPlayerDataModel playerDataModel);

    void NotifyTreeOfLifeCapChanged(bool isAtCap);
}

public sealed class MetaBadgeNotificationsController(INonLinearExpeditionInventoryManager inventoryManager, ExpeditionStateModel stateModel)
    : IExpeditionScopedService, IMetaBadgeNotificationsController
{
    private readonly Subscriptions _subscriptions = new();
    private IExpeditionPlayerDataModel _playerDataModel = null!;
    private bool _hasCompletedAnyInteractionSinceLastBadge;
    private bool _hadInsufficientCurrencyForAnyAvailableInteractionWithCost;
    private bool _expeditionBadgeEnabled;
    private bool _treeOfLifeAtCap;

    public BindableProperty<bool> BadgeIndicatorEnabled { get; } = new();

    // The first alone is also true when nothing is left to do.
    private bool CanPay => inventoryManager is { IsEnoughCurrencyForAnyAvailableInteractionWithCost: true, IsEnoughCurrencyForAnyAvailableInteraction: true };

    public void Initialize(IExpeditionPlayerDataModel playerDataModel)
    {
        _playerDataModel = playerDataModel;
        _expeditionBadgeEnabled = playerDataModel.BadgeIndicatorEnabled;
        UpdateIndicator();
    }

    public Task InitializeAsync()
    {
        _hadInsufficientCurrencyForAnyAvailableInteractionWithCost = !CanPay;
        _hasCompletedAnyInteractionSinceLastBadge = true;
        _subscriptions.Clear();
        _subscriptions
            .On(add => inventoryManager.ExpeditionCurrencyInventoryUpdated += add, remove => inventoryManager.ExpeditionCurrencyInventoryUpdated -= remove, OnCurrencyChanged)
            .On(add => inventoryManager.BonusKeysInventoryUpdated += add, remove => inventoryManager.BonusKeysInventoryUpdated -= remove, OnKeysChanged)
            .On<ExpeditionStartedSignal>(Hide)
            .On<ExpeditionInteractionCompleted>(OnProgress)
            .On<ExpeditionNewChapterStartedSignal>(OnProgress)
            .On<ReturnToLobbySignal>(SetCurrentBadgeState)
            .On<ReturnFromBackgroundSignal>(SetCurrentBadgeState);
        SetCurrentBadgeState();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void NotifyTreeOfLifeCapChanged(bool isAtCap)
    {
        _treeOfLifeAtCap = isAtCap;
        UpdateIndicator();
    }

    private void SetCurrentBadgeState() => SetBadgeIndicator(!stateModel.InGame && CanPay);

    private void SetBadgeIndicator(bool isEnabled)
    {
        _expeditionBadgeEnabled = isEnabled;
        _playerDataModel.BadgeIndicatorEnabled = isEnabled;
        UpdateIndicator();
    }

    private void UpdateIndicator() => BadgeIndicatorEnabled.Value = _expeditionBadgeEnabled || _treeOfLifeAtCap;

    // Only the step from too little to enough is news.
    private void OnCurrencyChanged()
    {
        var canPay = CanPay;
        if (canPay && _hadInsufficientCurrencyForAnyAvailableInteractionWithCost && _hasCompletedAnyInteractionSinceLastBadge && !stateModel.InGame)
            SetBadgeIndicator(true);
        _hadInsufficientCurrencyForAnyAvailableInteractionWithCost = !canPay;
    }

    private void OnKeysChanged()
    {
        if (inventoryManager.IsEnoughKeysForBonusGate)
            SetBadgeIndicator(true);
    }

    private void Hide()
    {
        if (!BadgeIndicatorEnabled.Value)
            return;
        _hasCompletedAnyInteractionSinceLastBadge = false;
        SetBadgeIndicator(false);
    }

    private void OnProgress()
    {
        _hasCompletedAnyInteractionSinceLastBadge = true;
        SetCurrentBadgeState();
    }
}

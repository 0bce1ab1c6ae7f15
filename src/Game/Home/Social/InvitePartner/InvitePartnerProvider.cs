using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>An event in which players are rewarded for the partners that they bring.</summary>
public sealed record InvitePartnerEventData(string EventId, string? EventType, string? EventSubType, bool Ftue, int Priority)
{
    public const int DefaultPriority = 10000;
}

/// <summary>Knows whether such an event runs.</summary>
public interface IInvitePartnerProvider
{
    /// <summary>The last event; none before the first.</summary>
    InvitePartnerEventData? Data { get; }

    bool IsPopupOpen { get; }

    bool IsActiveEvent();

    /// <summary>An event runs, and offers its button in the menu.</summary>
    bool IsButtonActive();
}

/// <summary>Follows the one event that runs, and keeps the mark on its button in the menu.</summary>
public sealed class InvitePartnerProvider(
    ILogger logger, ITimeProvider timeProvider, InvitePartnerDataModel dataModel, ISettingsNotification settingsNotification,
    InvitePartnerGroupsValidator groupsValidator, ILiveOpsService liveOpsService) : IInvitePartnerProvider, IService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _claimableRewards = new();
    private PromotionRegistrationData? _registered;
    private int _claimableRewardsAmount;

    public InvitePartnerEventData? Data { get; private set; }

    public bool IsPopupOpen { get; private set; }

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<PromotionRegisterSignal>(), InvitePartnerConstants.InvitePartnerTag, OnPromotionRegister)
            .On(SignalBus.Get<PromotionRemoveSignal>(), InvitePartnerConstants.InvitePartnerTag, OnPromotionRemove)
            .On<InvitePartnerSeenGroupChangedSignal>(RefreshNotification)
            .On<InvitePartnerPopUpOpenedSignal>(() => IsPopupOpen = true)
            .On<InvitePartnerPopUpClosedSignal>(() => IsPopupOpen = false)

            .On<UpdateFriendsLeaderboardSignal>(OnFriendsChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _claimableRewards.Clear();
        return Task.CompletedTask;
    }

    public bool IsActiveEvent() => _registered != null && !HasEnded(_registered);

    public bool IsButtonActive() => IsActiveEvent() && _registered!.Config.Config is { ButtonEnable: true };

    private bool HasEnded(PromotionRegistrationData data) => data.Config.EndDate < timeProvider.ServerTimeInMilliseconds;

    private void OnPromotionRegister(PromotionRegistrationData? data)
    {
        if (data == null)
        {
            logger.Error("Attempted to register invite-partner event, but data is null.", InvitePartnerConstants.InvitePartnerTag);
        }
        else if (HasEnded(data))
        {
            Log($"Invite-partner event {data.Id} is within TTL, skipping registration.");
        }
        else if (_registered == null)
        {
            Register(data);
        }
        else if (_registered.Id == data.Id)
        {
            // It may bring new partners.
            _registered = data;
            RefreshNotification();
            Log($"Invite-partner event {data.Id} is already active, skipping registration.");
        }
        else if (HasEnded(_registered))
        {
            Log($"Clearing expired invite-partner event: {_registered.Id}.");
            Register(data);
        }
        else
        {
            logger.Error(
                $"Attempted to register invite-partner event: {data.Id}, but another event is currently active: {_registered.Id}.", InvitePartnerConstants.InvitePartnerTag);
        }
    }

    private void OnPromotionRemove(PromotionRegistrationData? data)
    {
        if (data == null)
            logger.Error("Failed to remove the active invite-partner event: data is null.", InvitePartnerConstants.InvitePartnerTag);
        else if (data.Id == _registered?.Id)
            Unregister();
        else
            Log($"No matching active invite-partner event found for removal: {data.Id}.");
    }

    private void Register(PromotionRegistrationData data)
    {
        Unregister();
        if (dataModel.RegisteredEventId != data.Id)
        {
            dataModel.Reset();
            dataModel.RegisteredEventId = data.Id;
        }

        var config = data.Config;
        (_registered, Data) = (data, new(data.Id, config.Type, config.SubType, config.Config?.Ftue == true, config.Priority ?? InvitePartnerEventData.DefaultPriority));
        _claimableRewards.On(SignalBus.Get<PromotionClaimableRewardsAmountSignal>(), data.Id, UpdateInvitePartnerNotification);
        RefreshNotification();
        Log($"Invite-partner event registered successfully: {data.Id}.");
    }

    private void Unregister()
    {
        if (_registered is not { Id: var id })
            return;
        _claimableRewards.Clear();
        _registered = null;
        UpdateInvitePartnerNotification(0);
        Log($"Successfully removed the active invite-partner event: {id}.");
    }

    // A partner counts, with the rewards that wait, from the moment in which the friends are known.
    private void OnFriendsChanged()
    {
        foreach (var promotion in liveOpsService.GetActiveEvents<PromotionLiveOp>().Where(promotion => promotion.Id == _registered?.Id))
            promotion.GetViewData();
        RefreshNotification();
    }

    private void RefreshNotification() => UpdateInvitePartnerNotification(_claimableRewardsAmount);

    private void UpdateInvitePartnerNotification(int claimableRewardsAmount)
    {
        _claimableRewardsAmount = claimableRewardsAmount;
        if (!IsActiveEvent())
            settingsNotification.RemoveNotificationMark(SettingsButton.InvitePartner);
        else if (claimableRewardsAmount > 0)
            settingsNotification.SetNotificationMark(SettingsButton.InvitePartner, claimableRewardsAmount);
        else if (_registered!.Config.OffersGroups?.Exists(IsNew) == true)
            settingsNotification.SetNotificationMark(SettingsButton.InvitePartner);
        else
            settingsNotification.RemoveNotificationMark(SettingsButton.InvitePartner);
    }

    private bool IsNew(OffersGroup group) =>
        group.Type != InvitePartnerConstants.FuturePartnerType && !dataModel.IsPartnerSeen(group.ID) && groupsValidator.IsValid(group);

    private void Log(string message) => logger.Info(message, InvitePartnerConstants.InvitePartnerTag);
}

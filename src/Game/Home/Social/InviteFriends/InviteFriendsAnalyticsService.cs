using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.Home.Social.InviteFriends.Popup;
using Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

namespace Oravine.Game.Home.Social.InviteFriends;

/// <summary>Reports what happens with the invitations. The feature's other parts only raise signals.</summary>
public sealed class InviteFriendsAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, IInviteFriendsService inviteFriendsService)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    private const string FeatureType = "invite_friends";
    private const string TutorialStep = "guide_to_settings";

    private int? _newFriendsNumber;
    private bool _shouldSendEventActivatedAnalytics;
    private InviteFriendsCommonData? _commonDataCache;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<InviteFriendsSpecialEventActivatedSignal>(), () => _shouldSendEventActivatedAnalytics = true)
        .On(SignalBus.Get<InviteFriendsCommonDataUpdatedSignal>(), OnCommonDataUpdated)
        .On(SignalBus.Get<InviteFriendsSpecialEventEndedSignal>(), () => SendSpecialEvent("special_event_ended"))
        .On(SignalBus.Get<InviteFriendsShareDialogOpenSignal>(), source => CreateFeatureEvent("share_dialog_open").AddParam("source", source).Send())
        .On(SignalBus.Get<InviteFriendsUnlockLevelSignal>(), level => CreateFeatureEvent("feature_unlocked").AddParam("min_level", level).Send())
        .On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), OnTutorialDisplayed)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnTutorialStepCompleted)
        .On(SignalBus.Get<InviteFriendsPopupImpressionSignal>(), OnPopupImpression)
        .On(SignalBus.Get<InviteFriendsPopupClickedSignal>(), OnPopupClicked)
        .On(SignalBus.Get<InviteFriendsPopupClosedSignal>(), OnPopupClosed)
        .On(SignalBus.Get<InviteFriendsAddedAnimationSignal>(), OnFriendsAdded)
        .On(SignalBus.Get<InviteFriendsMissionCompletedSignal>(), OnMissionCompleted)
        .On(SignalBus.Get<InviteFriendsWelcomeChallengeImpressionSignal>(), shown => SendChallenge("welcome_challenge_impression", shown.MainPopupData))
        .On(SignalBus.Get<InviteFriendsWelcomeChallengeClickedSignal>(), click => SendChallenge("welcome_challenge_clicked", click.MainPopupData, click.ButtonType))
        .On(SignalBus.Get<InviteFriendsWelcomeChallengeClosedSignal>(), closed => SendChallenge("welcome_challenge_closed", closed.ViewData));

    private static string GetJobAnalyticsName(IInviteFriendsPopupJob? job) => job switch
    {
        InviteFriendsMainPopupTutorialJob => "quillo_joined",
        IdleJob => "default_view",
        FriendsJoinedJob => "friend_joined",
        FacebookFriendJoinedJob => "friend_connected_to_facebook",
        _ => "unknown",
    };

    private static int NewFriendsValue(InviteFriendsMainPopupData data) => data.PendingInvitees.Count > 0 ? data.PendingPoints : 0;

    private static void AddMission(IAnalyticsEvent analyticsEvent, InviteFriendsMainPopupData data, PermanentAndBonusPairedData? mission)
    {
        if (mission != null)
        {
            analyticsEvent.AddParam("mission_target", mission.Points).AddParam("current_mission_index", mission.MissionIndex + 1)
                .AddParam("missions_completed", data.Missions.Count - 1);
        }
    }

    private static void AddRewards(IAnalyticsEvent analyticsEvent, GenericRewardsData? rewards)
    {
        var totals = RewardsUtil.GetCalculatedRewards(rewards == null ? null : RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards));
        Dictionary<string, object?> parameters = [];
        RewardsUtil.AddAllRewardParams(parameters, totals);
        foreach (var (name, value) in parameters)
            analyticsEvent.AddParam(name, value);
        analyticsEvent.AddParam("reward_items", Json.Write(totals));
    }

    private IAnalyticsEvent CreateFeatureEvent(string name) => CreateEvent(name).AddParam("type", FeatureType);

    private void OnCommonDataUpdated(InviteFriendsCommonData data)
    {
        _commonDataCache = data;
        if (!_shouldSendEventActivatedAnalytics)
            return;
        _shouldSendEventActivatedAnalytics = false;
        SendSpecialEvent("special_event_activated");
    }

    private void SendSpecialEvent(string name)
    {
        if (_commonDataCache is not { } data)
            return;
        var (info, mission) = (data.InviteFriendsMergedInfo, data.InviteFriendsMergedInfo.MergedMissions.PermanentAndBonusPairedData.FirstOrDefault());
        CreateEvent(name)
            .AddParam("event_id", data.LiveOpEventId).AddParam("type", FeatureType).AddParam("start_date", data.StartDate).AddParam("end_date", data.EndDate)
            .AddParam("mission_target", mission?.Points).AddParam("step", info.Progress?.Points).AddParam("current_mission_index", mission?.MissionIndex + 1)
            .Send();
    }

    private void OnTutorialDisplayed(string id)
    {
        if (id == InviteFriendsConst.InviteFriendsTutorialId)
            CreateFeatureEvent("feature_tutorial_step_impression").AddParam("name", TutorialStep).Send();
    }

    private void OnTutorialStepCompleted(string id, string description, string source)
    {
        if (id == InviteFriendsConst.InviteFriendsTutorialId)
            CreateFeatureEvent("feature_tutorial_step_click").AddParam("name", TutorialStep).AddParam("button_type", "clicked_setting").Send();
    }

    private void OnPopupImpression(InviteFriendsPopupImpressionSignal.Parameters shown)
    {
        var (data, account) = (shown.MainPopupData, AuthStateData.Instance.model);
        _newFriendsNumber = inviteFriendsService.IsThereUnclaimedFriend() ? data.PendingInvitees.Count : null;
        var impression = CreateFeatureEvent("feature_popup_impression").AddParam("content", GetJobAnalyticsName(shown.Job)).AddParam("step", data.Points);
        AddMission(impression, data, data.Missions.FirstOrDefault());
        impression.AddParam("impression_source", data.ImpressionSource)
            .AddParam("facebook_id", account.Provider == AuthProviders.Facebook && !string.IsNullOrEmpty(account.UserId) ? account.UserId : null);
        AddNewFriends(impression, data);
        if (data.Missions.Count > 0)
            AddRewards(impression, data.Missions[0].PermanentRewards);
        impression.Send();
    }

    private void OnPopupClicked(InviteFriendsPopupClickedSignal.Parameters click)
    {
        var data = click.MainPopupData;
        var clicked = CreateFeatureEvent("feature_popup_clicked").AddParam("content", GetJobAnalyticsName(click.Job)).AddParam("step", data.Points);
        AddMission(clicked, data, data.Missions.FirstOrDefault());
        clicked.AddParam("impression_source", data.ImpressionSource).AddParam("button_type", click.ButtonType);
        AddNewFriends(clicked, data);
        clicked.Send();
    }

    private void AddNewFriends(IAnalyticsEvent analyticsEvent, InviteFriendsMainPopupData data)
    {
        analyticsEvent.AddParam("new_friends_value", NewFriendsValue(data));
        if (_newFriendsNumber is { } number)
            analyticsEvent.AddParam("new_friends_number", number);
    }

    private void OnPopupClosed(InviteFriendsPopupClosedSignal.Parameters closed)
    {
        var data = closed.MainPopupData;
        var analyticsEvent = CreateFeatureEvent("feature_popup_closed").AddParam("content", GetJobAnalyticsName(closed.Job)).AddParam("step", data.Total);
        AddMission(analyticsEvent, data, data.Missions.LastOrDefault());
        analyticsEvent.Send();
    }

    private void OnFriendsAdded(InviteFriendsAddedAnimationSignal.Parameters added)
    {
        var data = added.MainPopupData;
        var analyticsEvent = CreateEvent("friends_added_animation").AddParam("step", data.Total).AddParam("new_friends_number", data.PendingInvitees.Count);
        if (data.Missions.Count > 0)
            analyticsEvent.AddParam("mission_target", data.Missions[^1].Points).AddParam("missions_completed", data.Missions.Count - 1);
        analyticsEvent.AddParam("new_friends_value", NewFriendsValue(data)).Send();
    }

    private void OnMissionCompleted(InviteFriendsMissionCompletedSignal.Parameters completed)
    {
        var data = completed.MainPopupData;
        if (data.Missions.FirstOrDefault(each => each.MissionIndex == completed.completedMissionIndex) is not { } mission)
            return;
        var analyticsEvent = CreateEvent("special_event_mission_completed")
            .AddParam("event_id", data.AnalyticEventId).AddParam("type", FeatureType).AddParam("step", mission.Points).AddParam("mission_target", mission.Points)
            .AddParam("current_mission_index", mission.MissionIndex + 1);
        if (data.StartDate is { } start)
            analyticsEvent.AddParam("start_date", start);
        if (data.EndDate is { } end)
            analyticsEvent.AddParam("end_date", end);
        AddRewards(analyticsEvent, mission.PermanentRewards);
        analyticsEvent.Send();
    }

    private void SendChallenge(string name, InviteFriendsWelcomeChallengeViewData data, string? buttonType = null)
    {
        var analyticsEvent = CreateEvent(name).AddParam("content", data.CanClaimRewards ? "challenge_completed" : "challenge_introduced");
        if (buttonType != null)
            analyticsEvent.AddParam("button_type", buttonType);
        analyticsEvent.AddParam("mission_target", data.ChallengeLevel);
        AddRewards(analyticsEvent, data.Rewards);
        analyticsEvent.Send();
    }
}

/// <summary>Tells with every event which of the feature's events runs.</summary>
public sealed class InviteFriendsParameters(Lazy<IInviteFriendsService> inviteFriendsService) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.InviteFriends && inviteFriendsService.Value.GetAnalyticsEventId() is { } id)
            analyticsEvent.AddParam("invite_friends_event_id", id);
    }
}

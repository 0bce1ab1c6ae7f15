using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Attribution;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>Takes the invitation that opened the game, and once the player is logged in, tells the backend who has invited them.</summary>
public sealed class InviteFriendsDeeplinkService(
    ILogger logger, IWebsocketRequestService webSocketService, InviteFriendsGoalLevelProvider goalLevelProvider, InviteFriendsDeepLinkModel localModel,
    IAppsFlyerDeepLinkProvider deepLinkProvider, IAttributionSdk attribution) : IService
{
    private const string LogTag = "OnDeepLink";
    private const string TokenKey = "deep_link_sub1";
    private const string CampaignKey = "af_c_id";
    private const string InviteCampaign = "invite_friends_c_id";

    private readonly Subscriptions _subscriptions = new();
    private bool _isAuthTokenReceived;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<AppsFlyerDeeplinkReceivedSignal>(), OnAppsFlyerDeeplinkReceived)
            .On(SignalBus.Get<AppsFlyerConversionDeeplinkReceivedSignal>(), OnInviteTokenSuccess)
            .On(SignalBus.Get<OnAuthenticationFinishedSignal>(), OnAuthenticationFinished)

            // After a few more levels the player would be too far to have been invited.
            .On<OfflineModeSyncSignal>(AttemptToSendDeeplink);
        // The links that came before this service stood.
        if (deepLinkProvider.LastDeepLinkEventsArgs is { } link)
            OnAppsFlyerDeeplinkReceived(link);
        if (deepLinkProvider.LastInviteToken is { Length: > 0 } token)
            OnInviteTokenSuccess(token);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void LogInternal(string message)
    {
        attribution.Log(LogTag, message);
        logger.Info(message, LogTag);
    }

    private void OnAppsFlyerDeeplinkReceived(DeepLinkEventsArgs link)
    {
        if (link.Status != DeepLinkStatus.Found)
            return;
        if (link.DeepLink?.GetValueOrDefault(TokenKey) is string token)
            OnInviteTokenSuccess(token);
        else if (link.DeepLink?.GetValueOrDefault(CampaignKey) is InviteCampaign)
            logger.Error($"Deeplink received but '{TokenKey}' was not found. Extra Info: {Json.Write(link)}", InviteFriendsConst.InviteFriendsErrorTag);
    }

    private void OnInviteTokenSuccess(string token)
    {
        localModel.SetDeepLinkSub1Result(token);
        AttemptToSendDeeplink();
    }

    private void OnAuthenticationFinished()
    {
        _isAuthTokenReceived = true;
        AttemptToSendDeeplink();
    }

    private void AttemptToSendDeeplink()
    {
        if (_isAuthTokenReceived && localModel.GetDeepLinkSub1Result() is { Length: > 0 } token)
            LinkInvitee(token).Forget(InviteFriendsConst.InviteFriendsErrorTag);
    }

    private async Task LinkInvitee(string inviteToken)
    {
        try
        {
            var reply = await webSocketService.Request<LinkInviteeResponse>(InviteFriendsAcknowledgeService.Topic, "linkInvitee", new { inviteToken });
            if (!reply.IsSuccess)
            {
                logger.Error($"Error trying to link invitee. Error: {reply.Error}", InviteFriendsConst.InviteFriendsErrorTag);
                return;
            }

            if (reply.Data?.GoalLevel is { } goalLevel)
                goalLevelProvider.SetGoalLevel(goalLevel);
            else
                logger.Info("Received deep link but backend couldn't process it for some reason(not fresh user, invalid inviter etc.)", InviteFriendsConst.InviteFriendsErrorTag);
            localModel.ResetDeepLinkSub1Result();
        }
        catch (Exception e)
        {
            logger.Error($"Experienced an exception while sending invitee link {e}", InviteFriendsConst.InviteFriendsErrorTag);
        }
    }

    /// <param name="GoalLevel">None when the backend has not linked the two.</param>
    public sealed record LinkInviteeResponse(int? GoalLevel);
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.InviteFriends.Backend;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.Home.Social.InviteFriends.Opening;
using Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>
/// Tells the player what has happened since the last opening. What the story shows is saved, paid and acknowledged before
/// its first scene, so nothing is lost or paid twice whenever the game ends.
/// </summary>
public sealed class InviteFriendsJobScheduler(
    FriendsJoinedJob friendsJoinedJob, IdleJob idleJob, FacebookFriendJoinedJob facebookFriendJoinedJob, InviteFriendsMainPopupTutorialJob tutorialJob,
    SceneObject popupRaycastBlocker) : Component, IDisposable
{
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private InviteFriendsTutorialFlowService _tutorialFlowService = null!;
    private ILiveOpModelProvider<InviteFriendsLocalModel> _dataProvider = null!;
    private IInviteFriendsService _inviteFriendsService = null!;
    private IInviteFriendsAcknowledgeService _acknowledgeService = null!;
    private ILogger _logger = null!;
    private IInviteFriendsPopupJob? _firstJob;

    [Inject]
    public void Inject(
        InviteFriendsTutorialFlowService tutorialFlowService, ILiveOpModelProvider<InviteFriendsLocalModel> dataProvider, IInviteFriendsService inviteFriendsService,
        IInviteFriendsAcknowledgeService acknowledgeService, ILogger logger) =>
        (_tutorialFlowService, _dataProvider, _inviteFriendsService, _acknowledgeService, _logger) =
        (tutorialFlowService, dataProvider, inviteFriendsService, acknowledgeService, logger);

    /// <summary>None before the story was chosen.</summary>
    public IInviteFriendsPopupJob? GetFirstJob() => _firstJob;

    /// <summary>While it is on, the pop-up takes no taps.</summary>
    public void ToggleRaycastBlocker(bool value) => popupRaycastBlocker.Active = value;

    /// <summary>Never fails.</summary>
    public async Task RunAsync(InviteFriendsMainPopupData popupData)
    {
        ToggleRaycastBlocker(true);
        try
        {
            var jobs = GetInOrderJobs(popupData);
            _firstJob = jobs[0];
            SendOnPopupOpenedAnalytics(popupData, jobs);
            SaveProgressState(popupData);
            foreach (var job in jobs)
                await job.GetJob(CreateJobData(popupData, job), _cancellationTokenSource.Token);
        }
        catch (OperationCanceledException) when (_cancellationTokenSource.IsCancellationRequested)
        {
        }
        catch (Exception e)
        {
            _logger.Error($"{e}", InviteFriendsConst.InviteFriendsErrorTag);
        }
        finally
        {
            ToggleRaycastBlocker(false);
        }
    }

    public void Dispose() => _cancellationTokenSource.Cancel();

    protected override void OnDestroy() => Dispose();

    private static JobData CreateJobData(InviteFriendsMainPopupData data, IInviteFriendsPopupJob job)
    {
        var isOver = data.Missions.Count == 0;
        var bar = new ProgressBarData(data.Points, data.Points, data.InitializeMission?.Points ?? data.Points, true);
        return job switch
        {
            InviteFriendsMainPopupTutorialJob => new InviteFriendsTutorialData(data.PendingPoints, data.Missions),
            IdleJob => new DefaultPopupData(bar, isOver),
            FacebookFriendJoinedJob => new FacebookFriendJoinedData(data.FbConnections.Count, data.FacebookRewardsData, bar, isOver),
            FriendsJoinedJob => new FriendsJoinedData(data.Points, data.PendingPoints, data.PendingInvitees, data.Missions, isOver || data.Total >= data.Missions[^1].Points),
            _ => new JobData(),
        };
    }

    private static void Grant(IEnumerable<IGenericRewardData> rewards, InventoryUpdateReason reason) =>
        SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke([.. rewards], InventoryUpdatePayload.CreateInventoryUpdate(reason));

    private List<IInviteFriendsPopupJob> GetInOrderJobs(InviteFriendsMainPopupData data)
    {
        // Players who ask for the pop-up know the feature already.
        if (data.RequestFrom == RequestFrom.UserClick && IsTutorialActive())
            _tutorialFlowService.SaveTutorialAsShown();
        if (IsTutorialActive())
            return [tutorialJob];

        List<IInviteFriendsPopupJob> jobs = [];
        if (_inviteFriendsService.IsThereUnclaimedFacebookFriend() && data.FbConnections.Count > 0)
            jobs.Add(facebookFriendJoinedJob);
        jobs.Add(_inviteFriendsService.IsThereUnclaimedFriend() ? friendsJoinedJob : idleJob);
        return jobs;
    }

    private bool IsTutorialActive() => _tutorialFlowService.IsTutorialActive(InviteFriendsConst.InviteFriendsTutorialId);

    private void SendOnPopupOpenedAnalytics(InviteFriendsMainPopupData data, List<IInviteFriendsPopupJob> jobs)
    {
        SignalBus.Get<InviteFriendsPopupImpressionSignal>().Invoke(new(_firstJob, data));
        if (jobs.Contains(friendsJoinedJob))
            SignalBus.Get<InviteFriendsAddedAnimationSignal>().Invoke(new(data));
        foreach (var mission in data.CompletedMissions)
            SignalBus.Get<InviteFriendsMissionCompletedSignal>().Invoke(new(data, mission.MissionIndex));
    }

    private void SaveProgressState(InviteFriendsMainPopupData data)
    {
        var local = _dataProvider.Load(data.PermanentEventId);
        // The refresh below turns both answers.
        var (hasFriend, hasFacebookFriend) = (_inviteFriendsService.IsThereUnclaimedFriend(), _inviteFriendsService.IsThereUnclaimedFacebookFriend());
        if (hasFriend)
            _acknowledgeService.SendProgressAcknowledge();
        if (hasFacebookFriend)
            _acknowledgeService.SendFacebookAcknowledge();

        if (hasFriend)
        {
            local.SetCurrentPoints(data.Total);
            local.AddPendingInviteeConnection(data.PendingInvitees);
            local.TriggerStateRefresh();
            var rewards = data.CompletedMissions.SelectMany(mission => (IGenericRewardData[])[.. mission.PermanentRewards?.Rewards ?? [], .. mission.BonusRewards?.Rewards ?? []]).ToList();
            if (rewards.Count > 0)
                Grant(rewards, InventoryUpdateReason.InviteFriendsFriendsJoined);
        }

        if (hasFacebookFriend)
        {
            local.AddFacebookFriendConnection(data.FbConnections);
            local.TriggerStateRefresh();
            Grant(FacebookFriendJoinedJob.Multiply(data.FacebookRewardsData, data.FbConnections.Count).Rewards, InventoryUpdateReason.InviteFriendsFacebookFriendConnected);
        }
    }
}

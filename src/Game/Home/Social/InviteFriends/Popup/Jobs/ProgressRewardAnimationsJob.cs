using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

/// <summary>Fills the bar, lets the rewards of each complete mission fly, and shows what the next one pays.</summary>
public sealed class ProgressRewardAnimationsJob(ProgressBarAnimationJob progressBarAnimation, ProgressBarInstantJob progressBarInstant, InviteFriendsRewardsHandler rewardsHandler)
    : InviteFriendsPopupJob<ProgressRewardAnimationsData>
{
    private Container _instantiator = null!;
    private IInviteFriendsService _inviteFriendsService = null!;

    public required ScenarioBase GiftJump { get; init; }

    public required ScenarioBase CheckMark { get; init; }

    public required ScenarioBase RewardToolTipClose { get; init; }

    public required ScenarioBase RewardToolTipOpen { get; init; }

    public required ScenarioBase ProgressBarScale { get; init; }

    /// <summary>Where the rewards fly out.</summary>
    public required Element Collectables { get; init; }

    /// <summary>Makes the views that fly; those of several missions may be on their way at once.</summary>
    public required Func<CollectablesViewWithSeparator> MakeCollectables { get; init; }

    public required SceneObject CompletedText { get; init; }

    [Inject]
    public void Inject(Container instantiator, IInviteFriendsService inviteFriendsService) => (_instantiator, _inviteFriendsService) = (instantiator, inviteFriendsService);

    public override void Dispose()
    {
        foreach (var scenario in (ScenarioBase[])[GiftJump, RewardToolTipClose, RewardToolTipOpen, ProgressBarScale])
            scenario.CancelExecutionSafe();
    }

    protected override async Task Play(ProgressRewardAnimationsData data, CancellationToken token)
    {
        var (total, start) = (data.Points + data.PendingPoints, data.Points);
        for (var i = 0; i < data.Missions.Count - 1; i++)
        {
            var (done, next) = (data.Missions[i], i == data.Missions.Count - 2 ? LastOfEvent(data) : data.Missions[i + 1]);
            await Fill(start, done.Points, done.Points, token);
            GiftJump.Execute();
            LetFly(done, token).Forget(InviteFriendsConst.InviteFriendsErrorTag);
            await Delay(Configurations.DelayBetweenBarAndReward, token);

            await progressBarInstant.GetJob(new ProgressBarData(0, done.Points, next.Points, true), token);
            await Delay(Configurations.DelayAfterCollectibleRewards, token);
            await RewardToolTipClose.ExecuteCommands();
            rewardsHandler.SetRewards(next.PermanentRewards, next.BonusRewards);
            RewardToolTipOpen.Execute();
            ProgressBarScale.Execute();
            start = 0;
        }

        if (data.Missions.Count == 0)
            return;
        var last = data.Missions.Count == 1 ? data.Missions[0] : LastOfEvent(data);
        if (total >= last.Points)
            await HandleLastMissionAnimation(start, total, last, token);
        else
            await Fill(start, total, last.Points, token);
    }

    private PermanentAndBonusPairedData LastOfEvent(ProgressRewardAnimationsData data) =>
        _inviteFriendsService.TryGetInviteFriendsData(out var common) && common.InviteFriendsMergedInfo.MergedMissions.PermanentAndBonusPairedData is [.., var last]
            ? last
            : data.Missions[^1];

    private Task Fill(int from, int to, int of, CancellationToken token) => progressBarAnimation.GetJob(new ProgressBarData(from, to, of, true), token);

    private async Task HandleLastMissionAnimation(int startValue, int gainedPoints, PermanentAndBonusPairedData endMission, CancellationToken token)
    {
        await progressBarAnimation.GetJob(new ProgressBarData(startValue, gainedPoints, gainedPoints, false), token);
        await LetFly(endMission, token);
        await GiftJump.ExecuteCommands();
        await CheckMark.ExecuteCommands();
        await Delay(Configurations.DelayBetweenBarAndReward, token);
        await RewardToolTipClose.ExecuteCommands();
        CompletedText.Active = true;
        rewardsHandler.ClearRewards();
        RewardToolTipOpen.Execute();
    }

    private async Task LetFly(PermanentAndBonusPairedData mission, CancellationToken token)
    {
        var permanent = mission.PermanentRewards?.Rewards ?? [];
        var view = MakeCollectables();
        _instantiator.InjectTree(view.Owner);
        Collectables.Add(view.Owner);
        if (mission.BonusRewards != null)
            view.SetIndexAndParentToPlaceSeparator(permanent.Count, view.Owner);
        try
        {
            await view.PlayCollectAnimation(Collectables.WorldPosition, new GenericRewardsData([.. permanent, .. mission.BonusRewards?.Rewards ?? []]), token);
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
        }
        finally
        {
            view.Owner.Destroy();
        }
    }
}

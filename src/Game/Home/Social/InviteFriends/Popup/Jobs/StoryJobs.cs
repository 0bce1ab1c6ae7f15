using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

/// <summary>The parts of the main pop-up that the stories show and hide.</summary>
public sealed record InviteFriendsStage(
    SceneObject Steps, SceneObject Friends, LocalizedText Description, SceneObject EndOfMissions, ScenarioBase EndOfMissionsScenario, SceneObject CheckMark,
    SceneObject GiftBox, SceneObject CompletedText)
{
    public void ShowCompleted() => (GiftBox.Active, CheckMark.Active, CompletedText.Active) = (false, true, true);
}

/// <summary>Nothing new: how far the present mission has come.</summary>
public sealed class IdleJob(InviteFriendsStage stage, ProgressBarInstantJob progressBarInstant) : InviteFriendsPopupJob<DefaultPopupData>
{
    public override void Dispose() => progressBarInstant.Dispose();

    protected override Task Play(DefaultPopupData data, CancellationToken token)
    {
        (stage.Description.Active, stage.Friends.Active, stage.Steps.Active) = (false, false, !data.IsMissionsOver);
        if (data.IsMissionsOver)
        {
            stage.ShowCompleted();
            stage.EndOfMissions.Active = true;
            stage.EndOfMissionsScenario.ExecuteSafe();
        }

        return progressBarInstant.GetJob(data.ProgressBarData, token);
    }
}

/// <summary>Friends have connected an account: each brings a reward.</summary>
public sealed class FacebookFriendJoinedJob(InviteFriendsStage stage, ProgressBarInstantJob progressBarInstant) : InviteFriendsPopupJob<FacebookFriendJoinedData>
{
    public required ScenarioBase RewardOpening { get; init; }

    public required ScenarioBase RewardClosing { get; init; }

    public required RewardsHolderViewBase Rewards { get; init; }

    public required CollectablesView Collectables { get; init; }

    /// <summary>The reward of one friend, as often as friends have come.</summary>
    public static GenericRewardsData Multiply(GenericRewardsData? reward, int count)
    {
        var all = RewardsUtil.DeepCopy(reward ?? new([]));
        all.Rewards.ForEach(item => item.Amount *= count);
        return all;
    }

    public override void Dispose()
    {
        Tweens.Kill(stage.Description);
        RewardOpening.CancelExecutionSafe();
        RewardClosing.CancelExecutionSafe();
        progressBarInstant.Dispose();
    }

    protected override async Task Play(FacebookFriendJoinedData data, CancellationToken token)
    {
        (stage.Steps.Active, stage.Description.Active, stage.Description.Alpha) = (false, true, 1);
        if (data.IsMissionsOver)
            stage.ShowCompleted();
        await progressBarInstant.GetJob(data.ProgressBarData, token);

        var (count, rewards) = (data.FacebookConnectionCount, Multiply(data.FacebookReward, data.FacebookConnectionCount));
        Rewards.SetRewards(rewards);
        if (count == 1)
            stage.Description.SetLocalization("invite_friends_friend_connected_to_fb", "Your friend\nconnected with <color=#3C8AE1>Facebook</color>");
        else
            stage.Description.SetLocalization("invite_friends_several_friends_connected_to_fb", $"{count} new friends\nconnected with <color=#3C8AE1>Facebook</color>", count);

        RewardOpening.Execute();
        await Delay(Configurations.DelayAfterFBRewardOpening, token);
        Collectables.PlayCollectAnimation(Collectables.Owner.WorldPosition, rewards, token).Forget(InviteFriendsConst.InviteFriendsErrorTag);
        await Delay(Configurations.DelayAfterFBRewardAnimation, token);
        RewardClosing.Execute();
        await Delay(Configurations.DelayAfterFBRewardClosing, token);
        await stage.Description.FadeTo(0, Configurations.FBDescriptionFadeOutDuration).Finished(token);
    }
}

/// <summary>Friends have joined: they fly to the bar, and it fills.</summary>
public sealed class FriendsJoinedJob(
    InviteFriendsStage stage, ProgressBarInstantJob progressBarInstant, AvatarCreatorJob avatarCreator, AvatarFlyAnimationJob avatarFly,
    ProgressRewardAnimationsJob progressRewards) : InviteFriendsPopupJob<FriendsJoinedData>
{
    private ILogger _logger = null!;

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public override void Dispose()
    {
        Tweens.Kill(stage.Description);
        avatarFly.Dispose();
        progressBarInstant.Dispose();
        avatarCreator.Dispose();
        progressRewards.Dispose();
    }

    protected override async Task Play(FriendsJoinedData data, CancellationToken token)
    {
        (stage.Steps.Active, stage.Friends.Active, stage.Description.Active) = (false, true, true);
        Beside(stage.Description.FadeTo(1, Configurations.DescriptionTextAfterFBFadeInDuration), token);
        var friends = data.PendingInvitees.Count;
        if (friends == 0)
        {
            _logger.Error(
                $"The pending points is {data.PendingPoints} but there aren't any pending invitees. No bad user experience but it's not supposed to happen. "
                + "The popup will act like 1 friend joined.", InviteFriendsConst.InviteFriendsErrorTag);
            friends = 1;
        }

        await progressBarInstant.GetJob(new ProgressBarData(data.Points, data.Points, data.Missions.FirstOrDefault()?.Points ?? data.Points, true), token);
        if (friends > 1)
            stage.Description.SetLocalization("invite_friends_popup_several_friends", $"{friends} new friends have joined!", friends);
        else
            stage.Description.SetLocalization("invite_friends_popup_1_friend", "A friend has joined!");

        await avatarCreator.GetJob(new AvatarCreatorData(friends), token);
        await avatarFly.GetJob(new AvatarFlyAnimationData(avatarCreator.GetAvatarComponents()), token);
        stage.Description.FadeTo(0, Configurations.DescriptionTextFadeAnimDuration).OnComplete(() => ShowWhatFollows(data.IsMissionsOver));
        if (data.Missions.Count > 0)
            await progressRewards.GetJob(new ProgressRewardAnimationsData(data.Missions, data.Points, data.PendingPoints), token);
    }

    private void ShowWhatFollows(bool isMissionsOver)
    {
        if (isMissionsOver)
        {
            stage.EndOfMissions.Active = true;
            stage.EndOfMissionsScenario.ExecuteSafe();
        }
        else
        {
            stage.Steps.Active = true;
        }

        stage.Description.Active = false;
    }
}

/// <summary>The first opening shows how it works, with a friend who always joins.</summary>
public sealed class InviteFriendsMainPopupTutorialJob(
    InviteFriendsStage stage, ProgressBarInstantJob progressBarInstant, AvatarFlyAnimationJob avatarFly, InviteFriendsAvatarComponent quillo,
    ProgressRewardAnimationsJob progressRewards) : InviteFriendsPopupJob<InviteFriendsTutorialData>
{
    public override void Dispose()
    {
        Tweens.Kill(stage.Description);
        progressBarInstant.Dispose();
        avatarFly.Dispose();
        quillo.Dispose();
        progressRewards.Dispose();
    }

    protected override async Task Play(InviteFriendsTutorialData data, CancellationToken token)
    {
        (stage.Steps.Active, stage.Friends.Active, stage.Description.Active) = (false, true, true);
        stage.Description.SetLocalization("invite_friends_popup_FTUE_1", "Quillo the hedgehog is here.\nNow bring your friends!");
        await progressBarInstant.GetJob(new ProgressBarData(0, 0, data.Missions.FirstOrDefault()?.Points ?? 0, true), token);
        await avatarFly.GetJob(new AvatarFlyAnimationData([quillo]), token);
        stage.Description.FadeTo(0, Configurations.DescriptionTextFadeAnimDuration).OnComplete(() => (stage.Steps.Active, stage.Description.Active) = (true, false));
        if (data.Missions.Count > 0)
            await progressRewards.GetJob(new ProgressRewardAnimationsData(data.Missions, 0, data.PendingPoints), token);
    }
}

using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

/// <summary>One scene of the story that the main pop-up tells. It only shows: everything is saved and paid before.</summary>
public interface IInviteFriendsPopupJob
{
    /// <summary>Ends with the scene. Each job takes a record of its own kind.</summary>
    Task GetJob(JobData data, CancellationToken cancellationToken);
}

/// <summary>What a job shows.</summary>
public record JobData;

public sealed record ProgressBarData(int StartValue, int EndValue, int MaxValue, bool ShouldProgressBarFadeOutWhenMaxed) : JobData;

public sealed record DefaultPopupData(ProgressBarData ProgressBarData, bool IsMissionsOver) : JobData;

public sealed record FacebookFriendJoinedData(int FacebookConnectionCount, GenericRewardsData? FacebookReward, ProgressBarData ProgressBarData, bool IsMissionsOver) : JobData;

public sealed record FriendsJoinedData(
    int Points, int PendingPoints, IReadOnlyList<string> PendingInvitees, IReadOnlyList<PermanentAndBonusPairedData> Missions, bool IsMissionsOver) : JobData;

public sealed record InviteFriendsTutorialData(int PendingPoints, IReadOnlyList<PermanentAndBonusPairedData> Missions) : JobData;

public sealed record AvatarCreatorData(int AvatarCount) : JobData;

public sealed record AvatarFlyAnimationData(IReadOnlyList<InviteFriendsAvatarComponent> AvatarComponents) : JobData;

public sealed record ProgressRewardAnimationsData(IReadOnlyList<PermanentAndBonusPairedData> Missions, int Points, int PendingPoints) : JobData;

/// <summary>The base of all jobs.</summary>
public abstract class InviteFriendsPopupJob<TData> : Component, IInviteFriendsPopupJob, IDisposable where TData : JobData
{
    protected static InviteFriendsViewConfigurations Configurations => InviteFriendsViewConfigurations.Default;

    public Task GetJob(JobData data, CancellationToken cancellationToken) => Play((TData)data, cancellationToken);

    /// <summary>Stops what still moves.</summary>
    public abstract void Dispose();

    protected abstract Task Play(TData data, CancellationToken token);

    protected static Task Delay(int milliseconds, CancellationToken token) => Wait.Seconds(milliseconds / 1000.0, token);

    /// <summary>Lets a movement run beside what follows; the token still ends it.</summary>
    protected static void Beside(Tween movement, CancellationToken token) => movement.Finished(token).Forget(InviteFriendsConst.InviteFriendsErrorTag);
}

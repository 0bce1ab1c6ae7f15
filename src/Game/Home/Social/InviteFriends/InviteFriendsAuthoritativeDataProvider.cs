/*
 * Turns the merged backend progress and the device's record into one snapshot of points, pending
 * friends and open missions. Where the backend is ahead, its points and its claimed flag are
 * written into the record, so creating a snapshot can change what later reads return.
 * Disagreements that remain are sent as metrics.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Home.Social.InviteFriends.Data;

namespace Oravine.Game.Home.Social.InviteFriends;

/// <summary>
/// Reconciles the backend's progress with what this device has shown. The backend hears of it later, so until then the
/// device's own record keeps it from showing and paying anything twice.
/// </summary>
public static class InviteFriendsAuthoritativeDataProvider
{
    public static InviteFriendsAuthoritativeData Create(InviteFriendsCommonData common, InviteFriendsLocalModel local, IMetricsReporter metrics)
    {
        var progress = common.InviteFriendsMergedInfo.Progress ?? new();
        // Has to run before the missions are filtered, because it may raise the cached points that
        // the filter compares with.
        var (points, pendingPoints) = CalculatePoints(progress, local, metrics);
        return new(
            points, pendingPoints, CalculateChallengeRewardClaimed(progress, local, metrics),
            Without(progress.PendingInvitees, local.GetClaimedPendingInvitees()), Without(progress.PendingFbConnections, local.GetClaimedFacebookFriendConnections()),
            [.. common.InviteFriendsMergedInfo.MergedMissions.PermanentAndBonusPairedData.Where(mission => mission.Points > local.GetCachedPoints())]);
    }

    private static (int Points, int PendingPoints) CalculatePoints(Progress progress, InviteFriendsLocalModel local, IMetricsReporter metrics)
    {
        if (local.GetCachedPoints() < progress.Points)
        {
            ReportDiscrepancy(metrics, "server_point");
            local.SetCurrentPoints(progress.Points);
        }

        var (points, pending) = (local.GetCachedPoints(), progress.PendingPoints);
        if (points == progress.Points)
            return (points, pending);

        // Points shown ahead of the backend come out of the pending ones, so the sum stays the
        // same. With 5 points and 2 pending at the backend and 7 on the device, 2 + 5 - 7 leaves 0
        // pending and no report; with 3 pending, 1 is left and reported.
        pending += progress.Points - points;
        if (pending != 0)
            ReportDiscrepancy(metrics, "acknowledge_point");
        return (points, pending);
    }

    private static bool CalculateChallengeRewardClaimed(Progress progress, InviteFriendsLocalModel local, IMetricsReporter metrics)
    {
        // Either side's claim is enough: a claim known only to the device stands, and one known
        // only to the backend is copied to the device.
        if (progress.ChallengeRewardsClaimed != local.GetChallengeRewardsClaimed())
            ReportDiscrepancy(metrics, "challenge_reward");
        if (progress.ChallengeRewardsClaimed && !local.GetChallengeRewardsClaimed())
            local.SetChallengeRewardsClaimed(true);
        return local.GetChallengeRewardsClaimed();
    }

    private static List<string> Without(List<string>? pending, List<string> shown) => [.. (pending ?? []).Where(id => !shown.Contains(id))];

    private static void ReportDiscrepancy(IMetricsReporter metrics, string reason) =>
        metrics.Send(InviteFriendsController.MetricName, [new("action", "sync_discrepancy"), new("reason", reason)]);
}

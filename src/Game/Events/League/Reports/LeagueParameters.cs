/*
 * Adds the league's share to an analytics event, one parameter group per call. The values are
 * asked of the controller, the league service, the stat sender and the content chest at the moment
 * of the call. A group whose guard fails matches no case, so its parameters are left out rather
 * than sent as zero.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Events.League.Reports;

/// <summary>Tells in every event where the player stands in the league and on the way to a gem.</summary>
internal sealed class LeagueParameters(QiroMasterController controller, QiroMasterService league, QiroMasterStatSender stats, IUserInfo user, ILevelProgressService levels)
    : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        switch (group)
        {
            case ParameterGroup.Journey:
                // This group has no guard: without a current content block journey_id is passed as
                // null, and the count still goes out. A contentBlock of 0 is reported as 1.
                analyticsEvent
                    .AddParam("journey_id", ContentChestData.GetCurrentContentBlock()?.collectionDisplayName)
                    .AddParam("journey_complete_count", ContentChestData.Instance.model.contentBlock + 1)
                    .AddParam("ever_in_ov", QiroMasterGeneralStats.IsInQiroMasterEver);
                break;
            case ParameterGroup.RoundProgress when stats.TryGetRoundProgress(out var progress):
                analyticsEvent.AddParam("round_progress", progress);
                break;
            case ParameterGroup.League when controller.HasJoined():
                AddLeague(analyticsEvent);
                break;
            case ParameterGroup.Collectable when league.TryGetCurrentCollectableProgressData(out var gem):
                analyticsEvent.AddParam("collectable_id", gem.collectableId).AddParam("collectable_count", gem.currentProgress);
                break;
            case ParameterGroup.LastLeagueBlock when league.TryGetLastJourney(out var last):
                analyticsEvent.AddParam("last_qiro_block_id", last.uniqueId);
                break;
        }
    }

    private void AddLeague(IAnalyticsEvent analyticsEvent)
    {
        // One id fills both parameters. The id and the rank are looked up apart, so either can be
        // missing while the progress below is still added.
        if (controller.State.TryGetEventId(out var id))
            analyticsEvent.AddParam("qiro_master_event_id", id).AddParam("qiro_master_configuration_id", id);
        if (controller.State.TryGetPlayerRank(hasJoined: true, user.UserId, out var rank))
            analyticsEvent.AddParam("qiro_master_rank", rank);

        // Read once so that both parameters rest on the same number: ov_level_acc carries it as it
        // is, ov_level the level the service derives from it.
        var progress = controller.GetProgress();
        analyticsEvent.AddParam("ov_level_acc", progress).AddParam("ov_level", levels.GetQiroMastersLoopingLevel(progress));
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Tells events of the player's place among the content packs, and of their rewards.</summary>
public sealed class ContentBlockParameters(IContentBlockService blocks) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        switch (group)
        {
            case ParameterGroup.EndOfContent:
                analyticsEvent.AddParam("is_in_eoc", blocks.IsAlreadyEnteredEGT);
                break;
            case ParameterGroup.CollectionRewardIndicator:
                analyticsEvent.AddParam("collection_reward_ind", blocks.GetCollectionRewardIndicatorStatus() ? 1 : 0);
                break;
            case ParameterGroup.UnclaimedCollectionRewards:
                analyticsEvent.AddParam("collection_reward_unclaimed_count", blocks.GetUnclaimedCollectionRewardsCount());
                break;
            case ParameterGroup.CurrentContentBlock:
                analyticsEvent.AddParam("current_block_id", blocks.CurrentBlock?.Name ?? "");
                break;
        }
    }
}

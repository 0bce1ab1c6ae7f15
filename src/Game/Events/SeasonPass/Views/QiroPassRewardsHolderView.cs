using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.SeasonPass.Path;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>What buying the pass brings at once: the paid reward of the path's first row, or the pass's perks where it has none.</summary>
public sealed class QiroPassRewardsHolderView(EntityWrappers entityWrappers, Row perksHolder) : RewardsHolderView(entityWrappers)
{
    private const float PerkSize = 106;

    private bool _rewardsInitialized;

    /// <summary>Only the first call has an effect: the row stays as it is while the pop-up is open.</summary>
    public void SetRewards(GenericRewardsData? rewards, QiroPassMissionPerks? perks, TooltipAnalyticData analytics)
    {
        if (_rewardsInitialized)
            return;
        _rewardsInitialized = true;
        Element.Active = rewards is { Rewards.Count: > 0 };
        foreach (var perk in Element.Active ? [] : perks?.PerksState ?? [])
        {
            if (perks!.PerkAssets.GetValueOrDefault(perk) is { } picture)
                perksHolder.Add(new Picture(picture) { Size = new(PerkSize), MinSize = new(PerkSize), KeepShape = true });
        }

        perksHolder.Active = perksHolder.Children.Count is 2 or 3;
        if (Element.Active)
            SetRewards(rewards, analytics);
    }
}

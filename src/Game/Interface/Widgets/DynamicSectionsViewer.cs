using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Fills a store bundle with one section for each kind of gift in it.</summary>
/// <param name="boostersSection">The template for gifts that are counted.</param>
/// <param name="timeLimitedSection">The template for gifts that last for a time, and for pre-boosters.</param>
public sealed class DynamicSectionsViewer(string boostersSection, string timeLimitedSection) : Component
{
    public void Activate(DynamicBundleRewardSectionParam param)
    {
        foreach (var gifts in param.giftData.GroupBy(gift => gift.giftType))
        {
            if (TemplateFor(gifts.Key) is not { } template)
                continue;
            Container.Root?.Spawn(template, Owner).Get<RewardsHolderViewBase>()?.SetGifts(gifts);
        }
    }

    private string? TemplateFor(GiftType type) => type switch
    {
        GiftType.LimitlessLife or GiftType.PreBooster or GiftType.PreBoosterTime or GiftType.MultiplierBy2
            or GiftType.LimitedBooster or GiftType.NewLimitedPrebooster => timeLimitedSection,
        GiftType.Booster or GiftType.NewPrebooster => boostersSection,
        _ => null,
    };
}


using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.VanityIsland;

/// <summary>A season as its views see it. All of them share one, and its controllers keep it current.</summary>
public class VanityIslandViewData : IIconData, ITimeData, IGenericBadgeIndicatorData
{
    public VanityIslandViewData()
    {
    }

    /// <summary>Shares the other's properties, and tells those who follow them once more.</summary>
    public VanityIslandViewData(VanityIslandViewData other)
    {
        (Id, Priority, Sections, AnalyticParams) = (other.Id, other.Priority, other.Sections, other.AnalyticParams);
        (GrandPrizeRewards, StoreOpenReason) = (other.GrandPrizeRewards, other.StoreOpenReason);
        (TimeLeft, Tokens, BadgeIndicatorEnabled) = (other.TimeLeft, other.Tokens, other.BadgeIndicatorEnabled);
        TimeLeft.Value = TimeLeft.Value;
        Tokens.Value = Tokens.Value;
        BadgeIndicatorEnabled.Value = BadgeIndicatorEnabled.Value;
    }

    public string Id { get; set; } = "";

    public int Priority { get; set; }

    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    /// <summary>The tokens that are shown, without those on their way to the badge.</summary>
    public BindableProperty<long> Tokens { get; } = new();

    /// <summary>Something of the present stage can be paid.</summary>
    public BindableProperty<bool> BadgeIndicatorEnabled { get; } = new();

    BindableProperty<bool>? IGenericBadgeIndicatorData.BadgeIndicatorEnabled => BadgeIndicatorEnabled;

    /// <summary>The stages in their order.</summary>
    public List<VanityIslandSectionViewData> Sections { get; set; } = [];

    /// <summary>Nothing is left to build, so tokens are of no use.</summary>
    public bool IsComplete => Sections.Count > 0 && Sections.TrueForAll(section => section.Completed.Value);

    public Dictionary<string, object?> AnalyticParams { get; set; } = [];

    public GenericRewardsData? GrandPrizeRewards { get; set; }

    /// <summary>Who asked for the store last.</summary>
    public string? StoreOpenReason { get; set; }
}

/// <summary>Opens the store on something that the player has just been offered.</summary>
public sealed class VanityIslandPurchasedViewData(VanityIslandViewData viewData, string purchasedItem) : VanityIslandViewData(viewData)
{
    public string PurchasedItem { get; } = purchasedItem;
}

/// <summary>A stage.</summary>
public sealed class VanityIslandSectionViewData(GenericRewardsData? reward, List<VanityIslandItemViewData> items, bool completed)
{
    public GenericRewardsData? Reward { get; set; } = reward;

    public List<VanityIslandItemViewData> Items { get; } = items;

    public BindableProperty<bool> Completed { get; } = new() { Value = completed };
}

/// <summary>Something to build.</summary>
public sealed class VanityIslandItemViewData(int index, string name, int price, bool completed, IAsset asset)
{
    public int Index { get; } = index;

    public string Name { get; } = name;

    public BindableProperty<int> Price { get; } = new() { Value = price };

    public BindableProperty<bool> Completed { get; } = new() { Value = completed };

    public IAsset Asset { get; } = asset;
}

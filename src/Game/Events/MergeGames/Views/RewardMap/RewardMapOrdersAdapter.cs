using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Views.RewardMap;

/// <summary>The cards of the reward map as a list that has only those in sight. The grand prize has a place of its own.</summary>
public sealed class RewardMapOrdersAdapter : Component
{
    private const float NormalizedOffsetFromViewportStart = 1;
    private const float NormalizedPositionOfItemPivotToUse = 1;

    private readonly Dictionary<Element, RewardMapViewHolder> _rows = [];
    private readonly RecyclingList _list;
    private readonly RewardMapPrizeView _grandPrizeView;
    private List<RewardMapItemData> _rewardsItems = [];

    /// <param name="regularPrizePrefab">Makes the card of an order.</param>
    public RewardMapOrdersAdapter(RewardMapPrizeView grandPrizeView, Func<Element> regularPrizePrefab, float rowLength)
    {
        _grandPrizeView = grandPrizeView;
        _list = new(() => CreateViewsHolder(regularPrizePrefab()), (row, index) => _rows[row].UpdateView(_rewardsItems[index]), name: "Rewards of the orders")
        {
            Inset = default, RowLength = rowLength, Spacing = 18, Margin = 12, Content = [this],
        };
        _list.RowRecycled += (row, _) => _rows[row].UnloadVisualState();
    }

    public Element Element => _list;

    [Inject]
    public void Inject(Container container) => _list.RowCreated += container.InjectTree;

    public void Initialize(List<RewardMapItemData> rewardsItems)
    {
        _rewardsItems = rewardsItems;
        _list.Show(rewardsItems.Count);
    }

    public void SetRewardMapGrandPrize(RewardMapItemData rewardMapItem) => _grandPrizeView.SetData(rewardMapItem);

    /// <summary>Puts a card at the end of the window.</summary>
    public void ScrollTo(int itemIndex) => _list.JumpTo(itemIndex, NormalizedOffsetFromViewportStart, NormalizedPositionOfItemPivotToUse);

    private Element CreateViewsHolder(Element row)
    {
        _rows[row] = new RewardMapRegularPrizeViewHolder(row);
        return row;
    }
}

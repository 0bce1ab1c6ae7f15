/*
 * A row tells through CanPresentModelType which items it fits, takes one through UpdateView and
 * drops its visuals through UnloadVisualState; the regular kind passes the last two on to a prize
 * view under its root element.
 */
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Views.RewardMap;

/// <summary>A row of the reward map, used for one order after another.</summary>
public abstract class RewardMapViewHolder(Element root)
{
    public Element Root => root;

    public virtual void UpdateView(RewardMapItemData data) { }

    public abstract void UnloadVisualState();

    public abstract bool CanPresentModelType(RewardMapItemData data);
}

public sealed class RewardMapRegularPrizeViewHolder(Element root) : RewardMapViewHolder(root)
{
    /// <summary>
    /// Looked up once, when the row is built. Without such a view, updating and unloading do
    /// nothing.
    /// </summary>
    private readonly RewardMapPrizeView? _regularPrizeView = root.Get<RewardMapPrizeView>();

    public override void UpdateView(RewardMapItemData data) => _regularPrizeView?.SetData(data);

    public override void UnloadVisualState() => _regularPrizeView?.UnloadVisualState();

    public override bool CanPresentModelType(RewardMapItemData data) => data.ElementType == MergeChainRewardMapScrollElement.Regular;
}

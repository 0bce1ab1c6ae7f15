using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>
/// Ready-made holders for a template: put the holder's <c>Element</c> on the screen, and call <c>SetRewards</c> or
/// <c>SetGifts</c> once the screen is injected. The size is the side of one reward.
/// </summary>
public static class RewardHolders
{
    /// <param name="isOnPaper">On a white or cream ground the amounts of small rewards are dark.</param>
    public static RewardsHolderView Row(float size = 180, float spacing = 16, bool isOnPaper = false) => In(new Row(spacing, "Rewards"), size, isOnPaper);

    /// <summary>For a bundle of one reward: a prize on a tile, or at the end of a bar.</summary>
    public static RewardsHolderView Single(float size = 180) => In(new Slot("Rewards") { Size = new(size), MinSize = new(size) }, size);

    /// <summary>One reward has its full size; several stand in rows, as large as the room lets them be.</summary>
    public static RewardsHolderView Pile(float size, Vector2 room, int inRow = 2)
    {
        var grid = new Grid(default, name: "Rewards") { Columns = inRow };
        grid.Add(new RewardRoom(size, inRow) { Room = room });
        return In(grid, size);
    }

    /// <summary>In any layout.</summary>
    public static RewardsHolderView In(Element container, float size, bool isOnPaper = false) =>
        On(container, new RewardsHolderView(Wrappers(container, size, isOnPaper)));

    /// <summary>Claimed rewards pop up one after the other, rise and fade.</summary>
    public static CollectablesView Collectables(float size = 180)
    {
        var row = new Row(8, "Collectables") { IgnoreLayout = true };
        return On(row, new CollectablesView(new(() => CollectableEntityWrapperView.Rising(size), row) { InstantiateWithInjection = true }));
    }

    /// <summary>A prize that pops in, and leaves as collectables when it is claimed.</summary>
    public static FlyoutCollectableView Flyout(float size = 180)
    {
        var (prize, collectables) = (new Row(8, "Rewards"), Collectables(size));
        var (arrival, claim) = (new Scenario(), new Scenario());
        arrival.Add(_ => prize.PopIn());
        claim.Add(_ => prize.PopOut());
        var root = new Slot("Flyout") { Size = new(size), MinSize = new(size), Content = [prize, collectables.Element, arrival, claim] };
        return On(root, new FlyoutCollectableView(Wrappers(prize, size), collectables)
        {
            RewardInScenario = arrival, ClaimBasicRewardScenario = claim, ClaimChestScenario = claim,
        });
    }

    public static EntityWrappers Wrappers(Element container, float size, bool isOnPaper = false) =>
        new(() => new EntityWrapperView { Attributes = new() { IsOnPaper = isOnPaper } }.Sized(size), container);

    private static T On<T>(Element owner, T view) where T : Component
    {
        owner.Add(view);
        return view;
    }
}

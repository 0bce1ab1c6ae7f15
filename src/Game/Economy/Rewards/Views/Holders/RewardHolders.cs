using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>
/// Ready-made holders for a template: put the holder's <c>Element</c> on the screen, and call <c>SetRewards</c> or
/// <c>SetGifts</c> once the screen is injected. The size is the side of one reward.
/// </summary>
public static class RewardHolders
{
    public static RewardsHolderView Row(float size = 180, float spacing = 16) => In(new Row(spacing, "Rewards"), size);

    /// <summary>For a bundle of one reward: a prize on a tile, or at the end of a bar.</summary>
    public static RewardsHolderView Single(float size = 180) => In(new Slot("Rewards") { Size = new(size), MinSize = new(size) }, size);

    /// <summary>One reward has its full size; several stand in rows of two, as large as the room lets them be.</summary>
    public static RewardsHolderView Pile(float size, Vector2 room)
    {
        var grid = new Grid(new(size), name: "Rewards") { Columns = 2, Size = new(size) };
        grid.Add(new FitsRoom(size, room));
        return In(grid, size);
    }

    /// <summary>In any layout.</summary>
    public static RewardsHolderView In(Element container, float size) => On(container, new RewardsHolderView(Wrappers(container, size)));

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

    public static EntityWrappers Wrappers(Element container, float size) => new(() => new EntityWrapperView().Sized(size), container);

    private static T On<T>(Element owner, T view) where T : Component
    {
        owner.Add(view);
        return view;
    }

    private sealed class FitsRoom(float size, Vector2 room) : Component, ILateUpdate
    {
        private int _count = 1;

        public void LateUpdate()
        {
            var grid = (Grid)Owner;
            var count = Math.Max(1, grid.Children.Count(static child => child.Active));
            if (count == _count)
                return;
            _count = count;
            grid.Size = size * new Vector2(Math.Min(count, grid.Columns), (count + grid.Columns - 1) / grid.Columns);
            grid.Scale = new(MathF.Min(1, MathF.Min(room.X / grid.Size.X, room.Y / grid.Size.Y)));
        }
    }
}

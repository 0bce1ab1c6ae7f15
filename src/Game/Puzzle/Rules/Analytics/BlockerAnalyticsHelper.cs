/*
 * Turns the blockers of a puzzle world into one compact JSON array, or null when there are none.
 * BuildBlockerDetails wraps the world in a Board, which sorts the viewed entities by view type and
 * group and finds their middle once. The describing methods then make entries from it, or null for
 * nothing to report, and the nulls are dropped. The world is only read.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using static Oravine.Game.Puzzle.Rules.Analytics.BlockerAnalyticsTypes;

namespace Oravine.Game.Puzzle.Rules.Analytics;

/// <summary>Describes the blockers of a board, whole or what is left of them, as one JSON text.</summary>
public static class BlockerAnalyticsHelper
{
    /// <summary>None for a board without blockers. Entries and their keys have a fixed order.</summary>
    public static string? BuildBlockerDetails(
        VedevIvuveWorld world, VedevIvuveLevelLayout? layout, IReadOnlyList<UnlockConditionData>? unlockConditions, bool includeOnlyRemaining)
    {
        var board = new Board(world, layout, includeOnlyRemaining);
        // The order of these lines is the order of the entries, so moving one changes the text.
        // Pairs are counted as half of the entities with a PairComponent: 6 give 3.
        IEnumerable<JObject?> entries =
        [
            .. (unlockConditions ?? []).Select(condition => Describe(board, condition)),
            .. board.GroupsOf(ViewTypeIds.Gate).Select(group => board.Entry(Pencil, group, ("count", group.Count), ("order", PencilSide(board, group)))),
            .. board.GroupsOf(ViewTypeIds.Chain).Select(group => board.Entry(Fence, group, ("count", group.Count))),
            .. board.GroupsOf(ViewTypeIds.RemovableWall).Select(group => DescribeWall(board, group)),
            .. board.HiddenPixelsByColor().Select(group => board.Entry(HiddenPixels, group, ("count", group.Count))),
            .. board.GroupsOf(ViewTypeIds.MergedPixel).Where(board.IsStanding)
                .Select(group => board.Entry(CubeBlock, group, ("count", includeOnlyRemaining ? board.HealthOf(group) : group.Count))),
            DescribeFlippingJellies(world),
            .. board.GroupsOf(ViewTypeIds.ColorChangingBlocker).Where(board.IsStanding).Select(group => DescribeColorChanging(board, group)),
            Count(CupcakeBox, CountCupcakeTrays(world, includeOnlyRemaining)),
            Count(HalfJelly, world.CountEntitiesWithComponent<PairComponent>() / 2),
            .. board.GroupsOf(ViewTypeIds.Accordion).Where(board.IsStanding).Select(group => board.Entry(Accordion, group, ("length", group.Count))),
            Count(NestingJelly, world.GetEntitiesWithComponent<ColorPhasesComponent>().Count(static item => item.HasComponent<QueueItemComponent>())),
            Count(CowHolder, world.CountEntitiesWithComponent<HolderLockComponent>()),
        ];
        var list = new JArray(entries.Where(static entry => entry != null));
        return list.Count == 0 ? null : list.ToString(Formatting.None);
    }

    private static JObject? Count(string type, int count) => count < 1 ? null : new() { ["type"] = type, ["count"] = count };

    private static JObject? Describe(Board board, UnlockConditionData condition)
    {
        // A condition whose group has no member gives no entry in either mode; a reached goal
        // drops it only when the remaining ones are asked for. The first member speaks for the
        // group below.
        if (board.IsOnlyRemaining && condition.Progress.Value >= condition.Goal || board.World.GetEntitiesInGroup(condition.Id)?.FirstOrDefault() is not { } first)
            return null;
        var type = GetAnalyticsTypeForUnlockCondition(condition, first);
        // Half jellies are counted by their PairComponent instead, or they would be reported
        // twice.
        if (type is null or HalfJelly)
            return null;

        var entry = new JObject { ["type"] = type };
        if (type != BricksWall && first.TryGetComponent<ColorComponent>(out var color))
            entry["color"] = ColorMappingUtility.GetColorName(board.Layout?.AvailableColors, color.ColorIndex);
        entry["count"] = condition.Goal;
        // What is still to do, as text: a goal of 10 with progress 4 gives count 10 and
        // health_layer "6".
        entry["health_layer"] = $"{condition.Goal - condition.Progress.Value}";
        if (first.TryGetComponent<PositionComponent>(out var place) && !first.HasComponent<ViewComponent>())
            entry["order"] = $"{place.X},{place.Y}";
        return entry;
    }

    private static JObject? DescribeWall(Board board, List<Entity> group)
    {
        var place = group.Find(static member => member.HasComponent<PositionComponent>())?.GetComponent<PositionComponent>();
        // The size is that of the layout element whose rectangle holds the member, so it does not
        // depend on how many members are left. A corner at (2,3) with size 4 by 1 covers x 2 to 5
        // at y 3. Without a layout or a match there is no entry.
        var wall = place == null ? null : board.Layout?.Entities.Find(element => element is { ElementType: ElementTypes.RemovableWall, Position: { } corner }
            && place.X >= corner.X && place.X < corner.X + element.SizeX && place.Y >= corner.Y && place.Y < corner.Y + element.SizeY);
        // The longer side is the length whichever way the wall runs: 1 by 4 and 4 by 1 both give 4
        // and 1.
        return wall == null ? null : board.Entry(
            RemovableBlocker, group, ("length", Math.Max(wall.SizeX, wall.SizeY)), ("width", Math.Min(wall.SizeX, wall.SizeY)));
    }

    private static JObject? DescribeFlippingJellies(VedevIvuveWorld world)
    {
        // One entry covers them all: 5 jellies, 2 of them with State true, give count 5 and
        // health_layer "3".
        var jellies = world.GetEntitiesWithComponent<ToggledComponent>().Select(static jelly => jelly.GetComponent<ToggledComponent>().State).ToList();
        return jellies.Count == 0 ? null : new()
        {
            ["type"] = LockedJelly, ["count"] = jellies.Count, ["health_layer"] = $"{jellies.Count(static state => !state)}",
        };
    }

    /// <summary>
    /// The count is the health of the group, not its number of members; the width is 2 if no member
    /// has one.
    /// </summary>
    private static JObject DescribeColorChanging(Board board, List<Entity> group) => new()
    {
        ["type"] = ColorChangingBlocker,
        ["current_color"] = board.ColorOf(group),
        ["order"] = ColorChangingSide(board, group),
        ["width"] = group.Find(static member => member.HasComponent<WidthComponent>())?.GetComponent<WidthComponent>().Width ?? 2,
        ["count"] = board.HealthOf(group),
    };

    private static int CountCupcakeTrays(VedevIvuveWorld world, bool includeOnlyRemaining) => world.GetEntitiesWithComponent<CupcakeTrayComponent>()
        .Count(tray => !includeOnlyRemaining || tray.GetComponent<CupcakeTrayComponent>().Units.Exists(static unit => !unit.IsRemoved));

    // 1 above the middle of the board, 2 right of it, 3 below, 4 left; 5 and 6 for one that lies or stands on the middle.
    private static int PencilSide(Board board, List<Entity> group)
    {
        var places = group.Where(static member => member.HasComponent<PositionComponent>()).Select(static member => member.GetComponent<PositionComponent>()).ToList();
        // A group at least as wide as it is high is horizontal. The test for one place or none
        // must come first, because Max and Min throw on an empty list.
        var isHorizontal = places.Count <= 1
            || places.Max(static place => place.X) - places.Min(static place => place.X) >= places.Max(static place => place.Y) - places.Min(static place => place.Y);
        // With the middle at 4.5, three cells at y 7 give 2.5 and so side 1; a column at x 1 gives
        // -3.5 and so side 4.
        var away = isHorizontal
            ? places.Sum(static place => place.Y) / (float)group.Count - board.Center.Y
            : places.Sum(static place => place.X) / (float)group.Count - board.Center.X;
        return isHorizontal ? Side(away, 1, 3, 5) : Side(away, 2, 4, 6);

        static int Side(float away, int beyond, int before, int on) => away > 0 ? beyond : away < 0 ? before : on;
    }

    private static int ColorChangingSide(Board board, List<Entity> group)
    {
        var head = group.MinBy(static member => member.GetComponent<GroupComponent>().SequenceIndex);
        // The head is the member with the lowest sequence index; without a place it is reported as
        // above the middle.
        if (head?.TryGetComponent<PositionComponent>(out var place) != true)
            return 1;
        var (right, up) = (place!.X - board.Center.X, place.Y - board.Center.Y);
        // The larger distance decides and a tie goes to right or left, so a head exactly on the
        // middle gives 2.
        if (MathF.Abs(right) >= MathF.Abs(up))
            return right >= 0 ? 2 : 4;
        return up >= 0 ? 1 : 3;
    }

    /// <summary>The board as the entries look at it.</summary>
    private sealed class Board(VedevIvuveWorld world, VedevIvuveLevelLayout? layout, bool isOnlyRemaining)
    {
        /// <summary>
        /// Filled once, so a Board must not be kept across changes of the world. Only entities with
        /// both a view and a group are in it, and no group in it is empty, which lets the methods
        /// below read group[0].
        /// </summary>
        private readonly Dictionary<string, List<List<Entity>>> _groups = world.GetEntitiesWithComponent<ViewComponent>()
            .Where(static entity => entity.HasComponent<GroupComponent>())
            .GroupBy(static entity => entity.GetComponent<ViewComponent>().ViewTypeId)
            .ToDictionary(static kind => kind.Key, static kind => kind.GroupBy(entity => entity.GetComponent<GroupComponent>().GroupId).Select(group => group.ToList()).ToList());

        public VedevIvuveWorld World => world;

        public VedevIvuveLevelLayout? Layout => layout;

        public bool IsOnlyRemaining => isOnlyRemaining;

        public (float X, float Y) Center { get; } = FindCenter(world);

        public List<List<Entity>> GroupsOf(string viewType) => _groups.GetValueOrDefault(viewType, []);

        /// <summary>
        /// These lists go by colour, not by group id, and their entities need not have a
        /// GroupComponent, so HealthOf must not be asked about them.
        /// </summary>
        public IEnumerable<List<Entity>> HiddenPixelsByColor() => world.GetEntitiesWithComponent<HiddenPixelComponent>()
            .GroupBy(static pixel => pixel.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : -1)
            .Select(static group => group.ToList());

        /// <summary>
        /// Sums over the members registered in the world, with or without a view, so it can differ
        /// from group.Count.
        /// </summary>
        public int HealthOf(List<Entity> group) => VedevIvuveWorldUtilities.GetGroupHealth(world, group[0].GetComponent<GroupComponent>().GroupId);

        public bool IsStanding(List<Entity> group) => !isOnlyRemaining || HealthOf(group) >= 1;

        public string ColorOf(List<Entity> group) => ColorMappingUtility.GetColorName(
            layout?.AvailableColors, group[0].TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : 0);

        public JObject Entry(string type, List<Entity> group, params ReadOnlySpan<(string Key, int Value)> values)
        {
            var entry = new JObject { ["type"] = type, ["color"] = ColorOf(group) };
            foreach (var (key, value) in values)
                entry[key] = value;
            return entry;
        }

        private static (float X, float Y) FindCenter(VedevIvuveWorld world)
        {
            // Starts inside out, so left > right afterwards means that nothing had a place. The
            // middle is that of the entities present, not of the grid: x from 0 to 9 gives 4.5,
            // but 6.5 once only 4 to 9 are left.
            var (left, right, bottom, top) = (int.MaxValue, int.MinValue, int.MaxValue, int.MinValue);
            foreach (var entity in world.GetEntitiesWithComponent<PositionComponent>())
            {
                var place = entity.GetComponent<PositionComponent>();
                (left, right) = (Math.Min(left, place.X), Math.Max(right, place.X));
                (bottom, top) = (Math.Min(bottom, place.Y), Math.Max(top, place.Y));
            }

            return left > right ? (0, 0) : ((left + right) * 0.5f, (bottom + top) * 0.5f);
        }
    }
}

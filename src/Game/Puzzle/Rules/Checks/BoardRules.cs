using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Checks;

/// <summary>Finds what makes a board unwinnable, or play otherwise than its maker means. It expects a board without <see cref="BoardFaults"/>.</summary>
public static class BoardRules
{
    /// <summary>Everything that a board's maker should hear of.</summary>
    public static List<string> Find(VedevIvuveLevelLayout layout, VedevIvuveConfiguration configuration)
    {
        var elements = BoardElement.PlayedOf(layout);
        return
        [
            .. FindDeadEnds(layout, configuration), .. BoardElement.AllOf(layout).Except(elements).Select(element => $"{element}: the game leaves it out"),
            .. elements.SelectMany(CheckSlips), .. CheckNumberOfShooters(elements, configuration), .. CheckHiddenHeads(elements),
        ];
    }

    /// <summary>What could leave a player in a level that is neither won nor lost. Such a board is never played.</summary>
    public static List<string> FindDeadEnds(VedevIvuveLevelLayout layout, VedevIvuveConfiguration configuration)
    {
        var elements = BoardElement.PlayedOf(layout);
        return
        [
            .. elements.SelectMany(CheckElement),
            .. CheckGroups(elements, layout),
            .. CheckKeys(elements),
            .. CheckHolderLocks(elements),
            .. CheckPairs(elements),
            .. CheckHeads(elements),
            .. QueueWalk.Check(elements, layout),
            .. CheckConditions(elements, layout),
            .. CheckCupcakes(elements, layout),
            .. BulletBalance.Check(elements, layout, configuration),
        ];
    }

    private static IEnumerable<string> CheckNumberOfShooters(List<BoardElement> elements, VedevIvuveConfiguration configuration)
    {
        var count = elements.Count(element => element.IsQueueItem);
        if (count <= configuration.TreadmillTrayCountBase)
            yield return $"the {count} items of the queue all fit on the treadmill, so the level plays by itself from the first moment";
    }

    // The game makes something of each of these, but hardly what was meant.
    private static IEnumerable<string> CheckSlips(BoardElement element)
    {
        if (element.Has(ConfigurationNames.BlockerGroup) && element.Group < 1)
            yield return $"{element}: group ids begin with 1";
        if (element.Type == ElementTypes.RegularCell && element.Has(ConfigurationNames.BlockerGroup))
            yield return $"{element}: a regular cell joins no group; leave blocker_group out";
        if (element.Data.Components.GroupBy(part => part.Name).FirstOrDefault(parts => parts.Count() > 1) is { } repeated)
            yield return $"{element}: of several '{repeated.Key}' one alone counts";
    }

    private static IEnumerable<string> CheckElement(BoardElement element)
    {
        if (element.Get(ConfigurationNames.BlockerGroup, "sequence_index", 0) < 0)
            yield return $"{element}: sequence_index begins with 0";
        if (element.Type is ElementTypes.RegularCell or ElementTypes.GateCell or ElementTypes.AccordionCell or ElementTypes.MergedCell && element.Color == null)
            yield return $"{element}: without a colour no shooter can hit it";
        if (element.Type == ElementTypes.Shooter && element.Color == null)
            yield return $"{element}: without a colour it hits nothing";
        if (element.Group < 0 && (element.IsGroupedCell
            || element.Type is ElementTypes.CupcakeTray or ElementTypes.Chain or ElementTypes.ChainCell or ElementTypes.RemovableWall or ElementTypes.Ufo))
            yield return $"{element}: without a blocker_group it never goes";
        if (element.Type is ElementTypes.ColorChangingCell or ElementTypes.NestingJelly
            && (element.Phases.Count == 0 || element.Phases.Any(phase => phase.Hits < 1)))
            yield return $"{element}: it needs color_phases, each with at least one hit";
        if (element.Type == ElementTypes.CupcakeTray && element.Cupcakes.Count == 0)
            yield return $"{element}: without cupcakes it never opens";
        if (element.Type == ElementTypes.Shooter && element.Bullets < 1)
            yield return $"{element}: without a bullet it never leaves the level";
        if (element.Type is ElementTypes.AccordionCell or ElementTypes.MergedCell
            && element.Get(ConfigurationNames.BlockerView, "view_type", "")
                != (element.Type == ElementTypes.MergedCell ? ViewTypeIds.MergedPixel : ViewTypeIds.Accordion))
            yield return $"{element}: it is drawn only with the blocker_view of its kind";
        if (element.Has(ConfigurationNames.Collectable) && element.Color != null)
            yield return $"{element}: a collectable with a colour counts as a cell that nobody can clear";
    }

    private static IEnumerable<string> CheckGroups(List<BoardElement> elements, VedevIvuveLevelLayout layout)
    {
        foreach (var group in elements.Where(element => element.IsQueueItem && element.Group >= 0).GroupBy(element => element.Group))
        {
            if (group.Count() > 5)
                yield return $"group {group.Key}: {group.Count()} shooters are too many to be glued; 5 is the most";
            if (group.Count() > 1 && group.FirstOrDefault(element => element.Type is ElementTypes.Key or ElementTypes.RemovableWallKey) is { } key)
                yield return $"{key}: glued to others it never flies";
            if (group.Count() > 1 && group.FirstOrDefault(element => element.IsLocked) is { } locked)
                yield return $"{locked}: it shares group {group.Key} with others and so is glued to them; give each lock its own id";
        }

        foreach (var group in elements.Where(element => element.IsGroupedCell).GroupBy(element => element.Group))
            if (group.FirstOrDefault(cell => cell.Color != group.First().Color || !cell.Phases.SequenceEqual(group.First().Phases)) is { } odd)
                yield return $"{odd}: the cells of group {group.Key} go together, so they need the same colours";

        foreach (var element in elements.Where(element => element.IsLocked || element.Type == ElementTypes.BlockedArea))
            if (!layout.UnlockConditions.Exists(condition => condition.Id == element.Group) && !element.Has(ConfigurationNames.Toggled))
                yield return $"{element}: no unlock condition has its group {element.Group}, so it never opens";
    }

    private static IEnumerable<string> CheckKeys(List<BoardElement> elements)
    {
        var keys = elements.Where(element => element.Type is ElementTypes.Key or ElementTypes.RemovableWallKey).ToList();
        var closed = elements.Where(element => element.Type is ElementTypes.Chain or ElementTypes.ChainCell or ElementTypes.RemovableWall).ToList();
        var targets = keys.ConvertAll(key => key.Get(ConfigurationNames.Unlock, "target_group_id", -1));
        foreach (var element in closed.DistinctBy(element => element.Group))
            if (!targets.Contains(element.Group))
                yield return $"{element}: it counts as cells to clear until a key opens it, and there is no key for group {element.Group}";
        foreach (var key in keys)
            if (!closed.Exists(element => element.Group == key.Get(ConfigurationNames.Unlock, "target_group_id", -1)))
                yield return $"{key}: there is nothing that it opens";
    }

    private static IEnumerable<string> CheckHolderLocks(List<BoardElement> elements)
    {
        var locks = elements.Where(element => element.Type == ElementTypes.Cow)
            .Select(element => element.Get(ConfigurationNames.HolderLock, "unlock_group_id", -1)).ToList();
        var collectables = elements.Where(element => element.Type == ElementTypes.Ufo).ToList();
        foreach (var item in collectables)
            if (!locks.Contains(item.Group))
                yield return $"{item}: no holder slot waits for group {item.Group}";
        foreach (var group in locks.Distinct())
            if (!collectables.Exists(item => item.Group == group))
                yield return $"a holder slot waits for group {group}, which is not on the board";
    }

    private static IEnumerable<string> CheckPairs(List<BoardElement> elements)
    {
        var sides = elements.Where(element => element.Type == ElementTypes.PairShooter)
            .GroupBy(element => element.Get(ConfigurationNames.Pair, "side", "left")).ToList();
        if (sides.Count > 0 && (sides.Count != 2 || sides[0].Count() != sides[1].Count()))
            yield return $"pair shooters need as many of one side as of the other: {string.Join(", ", sides.Select(side => $"{side.Count()} {side.Key}"))}";
    }

    private static IEnumerable<string> CheckHeads(List<BoardElement> elements)
    {
        var heads = HeadsOf(elements);
        if (heads.Count > 0 && heads.TrueForAll(head => head.IsLocked || head.Get(ConfigurationNames.Toggled, "is_locked", false)))
            yield return "every column of the queue begins with a lock, so there is no first move";
    }

    private static IEnumerable<string> CheckHiddenHeads(List<BoardElement> elements)
        => HeadsOf(elements).Where(head => head.Has(ConfigurationNames.Hidden))
            .Select(head => $"{head}: a hidden shooter shows its colour when it comes first in line, so it can't start there");

    private static List<BoardElement> HeadsOf(List<BoardElement> elements) => BoardElement.ColumnsOf(elements).ConvertAll(column => column[0]);

    private static IEnumerable<string> CheckConditions(List<BoardElement> elements, VedevIvuveLevelLayout layout)
    {
        var crates = layout.FindCrateGroupIds();
        foreach (var condition in layout.UnlockConditions)
        {
            var opened = elements.Where(element => element.Group == condition.Id).ToList();
            var counted = condition.Condition == UnlockConditionType.DestroyCells && !crates.Contains(condition.Id)
                ? elements.Where(element => !element.IsQueueItem && Matches(element.Color, condition)).Sum(element => element.Health)
                : elements.Count(element => element.Type is ElementTypes.Shooter or ElementTypes.NestingJelly or ElementTypes.PairShooter
                    && !opened.Contains(element)
                    && (Matches(element.Color, condition) || element.Phases.Any(phase => Matches(phase.Color, condition))));
            if (opened.Count == 0)
                yield return $"UnlockConditions, id {condition.Id}: there is nothing that it opens";
            else if (condition.Goal < 1)
                yield return $"UnlockConditions, id {condition.Id}: its goal must be at least 1";
            else if (counted < condition.Goal)
                yield return $"UnlockConditions, id {condition.Id}: its goal is {condition.Goal}, but the board has only {counted} of what it counts";
        }
    }

    private static bool Matches(int? color, UnlockConditionData condition)
        => color != null && (condition.ColorIndex < 0 || color == condition.ColorIndex);

    private static IEnumerable<string> CheckCupcakes(List<BoardElement> elements, VedevIvuveLevelLayout layout)
    {
        foreach (var color in elements.SelectMany(element => element.Cupcakes).GroupBy(color => color))
        {
            var shooters = elements.Count(element => element.Type == ElementTypes.Shooter && element.Color == color.Key)
                + elements.Sum(element => element.Type == ElementTypes.NestingJelly ? element.Phases.Count(phase => phase.Color == color.Key) : 0);
            if (shooters < color.Count())
                yield return $"{color.Count()} {ColorMappingUtility.GetColorName(layout.AvailableColors, color.Key)} cupcakes need as many shooters, but there are {shooters}";
        }
    }
}

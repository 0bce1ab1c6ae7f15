using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>
/// Finds on the display what a lesson speaks of. The names are "Shooter", "Trays", "Holder", "HolderLocks",
/// "HiddenShooter", "ConnectedShooters" and "HiddenPixels", and those of the boosters for their buttons; any other is that
/// of a kind of view.
/// </summary>
public sealed class TutorialTargets(IVedevIvuveController puzzle, IBoosterButtonPositionService boosterButtons)
{
    private const float BadgeOverhang = 14;

    // Less than this of something above the booster bar, or the foot of the window, is not worth a light.
    private const float LeastSeen = 150;

    // What joins shooters hangs below them.
    private const float RoomForJoint = 40;

    private static readonly Vector3 ToyLow = new(-1, 0, -0.75f);
    private static readonly Vector3 ToyHigh = new(1, 1.3f, 1);

    /// <summary>Where the level ends at the booster bar, or with the window. Seen from the middle of the display.</summary>
    public float Floor => boosterButtons.BarPosition?.Top ?? -Display.Size.Y / 2;

    /// <summary>None when there is nothing of the kind, or it stands out of sight.</summary>
    public Rect? Find(string? target)
    {
        if (target == null || puzzle.LevelView is not { } view || !view.Exists() || puzzle is not { CurrentLevelState: { } state, CurrentLevelLayout: { } layout })
            return null;
        if (Enum.TryParse<BoosterType>(target, out var booster))
            return boosterButtons.GetBoosterButtonPosition(booster)?.Grow(BadgeOverhang);

        var corners = new List<Vector3>();
        switch (target)
        {
            case "Shooter":
                AddQueueItem(view, state, corners, IsFree);
                break;
            case "Trays":
                AddBox(corners, view.TreadmillView.FreeTraysPosition, new(-1.7f, 0, -0.6f), new(view.TreadmillView.FreeTraysLength + 0.2f, 0.3f, 0.6f));
                break;
            case "Holder":
                AddHolderSlots(view, state, corners, -state.HolderSlotsLocked, state.UsableHolderCapacity);
                break;
            case "HolderLocks":
                AddHolderSlots(view, state, corners, -state.HolderSlotsLocked, 0);
                break;
            case "HiddenShooter":
                AddQueueItem(view, state, corners, static item => item.HasComponent<HiddenShooterComponent>());
                break;
            case "ConnectedShooters":
                foreach (var shooter in FindConnectedShooters(state))
                    AddToy(view, shooter.Id, corners);
                break;
            case "HiddenPixels":
                AddCells(view, state, corners, static cell => cell.HasComponent<HiddenPixelComponent>());
                break;
            default:
                if (!AddQueueItem(view, state, corners, item => IsDrawnAs(item, target)))
                    AddBlocker(view, state, layout, corners, target);
                break;
        }

        return AreaOf(corners, view.LevelCamera, target == "ConnectedShooters" && FindSlant(target) == null ? RoomForJoint : 0);
    }

    /// <summary>The same for one item of the queue.</summary>
    public Rect? FindToy(int id)
    {
        if (puzzle.LevelView is not { } view || !view.Exists())
            return null;
        var corners = new List<Vector3>();
        AddToy(view, id, corners);
        return AreaOf(corners, view.LevelCamera);
    }

    /// <summary>Whether the player sees an item of the queue, or will see it once the level has arrived.</summary>
    public bool IsInView(int id)
    {
        if (puzzle.LevelView is not { } view || !view.Exists())
            return false;
        var corners = new List<Vector3>();
        AddToy(view, id, corners);
        return AreaOf([.. corners.Select(corner => corner + view.EyeOffset)], view.LevelCamera) != null;
    }

    /// <summary>Of two joined shooters one may stand a row behind the other; an upright box would hold their neighbours too.</summary>
    public (Vector2 Size, float Angle)? FindSlant(string? target)
    {
        if (target != "ConnectedShooters" || puzzle is not { CurrentLevelState: { } state } || FindConnectedShooters(state) is not [var one, var other]
            || FindToy(one.Id) is not { } first || FindToy(other.Id) is not { } second || MathF.Abs(first.Center.Y - second.Center.Y) < first.Height / 2)
            return null;
        var (way, width) = (second.Center - first.Center, MathF.Min(first.Width, first.Height));
        return (new(way.Length() + width, width), MathF.Atan2(way.Y, way.X));
    }

    private static bool IsFree(Entity item) => item.HasComponent<ShooterComponent>() && !item.HasComponent<LockedComponent>();

    private static bool IsDrawnAs(Entity entity, string viewType) =>
        entity.TryGetComponent<ViewComponent>(out var view) && view.ViewTypeId == viewType
        || entity.TryGetComponent<ExtraLayerViewComponent>(out var extra) && extra.ViewTypeId == viewType;

    // The nearer to the head, the better it is seen.
    private static bool AddQueueItem(VedevIvuveLevelView view, VedevIvuveLevelState state, List<Vector3> corners, Func<Entity, bool> isWanted)
    {
        var depth = state.MachineQueue.Select(column => column.Count).DefaultIfEmpty().Max();
        for (var row = 0; row < depth; row++)
        {
            foreach (var column in state.MachineQueue)
            {
                if (row >= column.Count || state.World.GetEntity(column[row]) is not { } item || !isWanted(item))
                    continue;
                AddToy(view, item.Id, corners);
                return true;
            }
        }

        return false;
    }

    private static List<Entity> FindConnectedShooters(VedevIvuveLevelState state)
    {
        var glued = state.World.GetEntitiesWithComponent<ShooterComponent>()
            .Where(static shooter => shooter.HasComponent<GroupComponent>())
            .GroupBy(static shooter => shooter.GetComponent<GroupComponent>().GroupId)
            .Where(static group => group.Count() > 1)
            .MinBy(group => group.Max(shooter => RowOf(state, shooter.Id)));
        return [.. glued ?? Enumerable.Empty<Entity>()];
    }

    // Shooters that have left the queue count as standing before all its rows.
    private static int RowOf(VedevIvuveLevelState state, int id) => state.MachineQueue.Select(column => column.IndexOf(id)).DefaultIfEmpty(-1).Max();

    private static void AddToy(VedevIvuveLevelView view, int id, List<Vector3> corners)
    {
        if (view.MachinesView.GetView(id) is { } toy)
            AddBox(corners, toy.Owner.WorldPosition, ToyLow, ToyHigh);
    }

    private static void AddHolderSlots(VedevIvuveLevelView view, VedevIvuveLevelState state, List<Vector3> corners, int first, int end)
    {
        for (var slot = first; slot < end; slot++)
            AddBox(corners, view.HolderView.GetSlotWorldPosition(slot), new(-0.9f, 0, -0.9f), new(0.9f, state.MachineHolder.Count > 0 ? 1.6f : 0.3f, 0.9f));
    }

    private static void AddCells(VedevIvuveLevelView view, VedevIvuveLevelState state, List<Vector3> corners, Func<Entity, bool> isWanted)
    {
        foreach (var cell in state.World.GetEntitiesWithComponent<PositionComponent>())
            if (isWanted(cell) && cell.GetComponent<PositionComponent>() is var place && !cell.HasComponent<QueueItemComponent>())
                AddCell(view, place.X, place.Y, corners);
    }

    // Of several the first; one that covers an area has its extent only in the layout.
    private static void AddBlocker(VedevIvuveLevelView view, VedevIvuveLevelState state, VedevIvuveLevelLayout layout, List<Vector3> corners, string viewType)
    {
        var found = state.World.GetEntitiesWithComponent<ViewComponent>().FirstOrDefault(entity => IsDrawnAs(entity, viewType) && entity.HasComponent<PositionComponent>());
        if (found == null)
            return;
        if (!found.TryGetComponent<GroupComponent>(out var group))
        {
            AddCells(view, state, corners, cell => cell == found);
            return;
        }

        foreach (var element in layout.Entities.Where(element => element.Position != null && element.HasGroupId(group.GroupId) && !LevelLayoutPlacing.IsQueueItem(element)))
        {
            AddCell(view, element.Position!.X, element.Position.Y, corners);
            AddCell(view, element.Position.X + element.SizeX - 1, element.Position.Y + element.SizeY - 1, corners);
        }
    }

    private static void AddCell(VedevIvuveLevelView view, int x, int y, List<Vector3> corners)
    {
        var half = view.GridView.CalculatedCellSize / 2;
        AddBox(corners, view.GridView.GetCellWorldPosition(x, y), new(-half, 0, -half), new(half, half, half));
    }

    private static void AddBox(List<Vector3> corners, Vector3 place, Vector3 low, Vector3 high)
    {
        for (var i = 0; i < 8; i++)
            corners.Add(place + new Vector3((i & 1) == 0 ? low.X : high.X, (i & 2) == 0 ? low.Y : high.Y, (i & 4) == 0 ? low.Z : high.Z));
    }

    private Rect? AreaOf(List<Vector3> corners, Camera camera, float roomBelow = 0)
    {
        if (corners.Count == 0)
            return null;
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in corners)
        {
            var seen = camera.WorldToScreen(corner);
            (low, high) = (Vector2.Min(low, new(seen.X, seen.Y)), Vector2.Max(high, new(seen.X, seen.Y)));
        }

        var area = Rect.Between(low.X, low.Y - roomBelow, high.X, high.Y);
        if (!area.Overlaps(new(0, 0, Display.Size.X, Display.Size.Y)))
            return null;
        area = area with { X = area.X - Display.Size.X / 2, Y = area.Y - Display.Size.Y / 2 };
        if (area.Bottom >= Floor)
            return area;
        return area.Top < Floor + LeastSeen ? null : Rect.Between(area.Left, Floor, area.Right, area.Top);
    }
}

using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A straight blocker: its length and width in cells, and the turn in degrees from z to where its last cells lie.</summary>
public readonly record struct GroupLine(int Length, int Width, float Turn)
{
    public static GroupLine Of(List<Entity> members, CellArea area)
    {
        var first = members.MinBy(SequenceIndex)!.GetComponent<PositionComponent>();
        var last = members.MaxBy(SequenceIndex)!.GetComponent<PositionComponent>();
        var (x, y) = (last.X - first.X, last.Y - first.Y);
        return area.Height > area.Width
            ? new(area.Height, area.Width, y >= 0 ? 0 : 180)
            : new(area.Width, area.Height, x >= 0 ? 90 : 270);
    }

    private static int SequenceIndex(Entity member) => member.GetComponent<GroupComponent>().SequenceIndex;
}

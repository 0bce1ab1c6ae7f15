namespace Oravine.Game.Teams.Service.Chat;

/// <summary>The arithmetic of a chat that builds only the rows in view.</summary>
public static class TeamsChatScrollLayout
{
    /// <summary>The row in which a height lies. The last offset is the bottom of the content, and is never the answer.</summary>
    public static int FirstVisible(IReadOnlyList<float> offsets, float top)
    {
        var (low, high) = (0, offsets.Count - 2);
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (offsets[middle] <= top)
                low = middle;
            else
                high = middle - 1;
        }

        return low;
    }

    /// <summary>The first row to build: one above the first visible one, unless the rows would run out below.</summary>
    public static int WindowStart(int firstVisible, int count, int capacity) =>
        Math.Max(0, Math.Min(firstVisible - 1, count - Math.Min(count, Math.Max(0, capacity))));

    public static float RestoreAnchor(float scrollOffset, float previousDistance, float currentDistance) =>
        Math.Max(0, scrollOffset + currentDistance - previousDistance);
}

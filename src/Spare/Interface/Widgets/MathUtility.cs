namespace Oravine.Game.Interface.Widgets;

public static class MathUtility
{
    /// <summary>How much of the whole is done when one item of several is done so far.</summary>
    public static float GetPercentage(float percentage, int currentIndex, int total) => (currentIndex + percentage) / total;

    /// <summary>The number rounded down to a multiple of another.</summary>
    public static int BaseNumber(int number, int baseNumber) => (int)MathF.Floor((float)number / baseNumber) * baseNumber;

    /// <summary>The same angle from 0 up to, not including, 360.</summary>
    public static float NormalizeAngle(float angle)
    {
        while (angle < 0)
            angle += 360;
        while (angle >= 360)
            angle -= 360;
        return angle;
    }

    /// <summary>Whether an angle lies on the way from <paramref name="min"/> down to <paramref name="max"/>, through 0 if that is shorter.</summary>
    public static bool IsAngleBetween(float angle, float min, float max) => max - min > 180
        ? IsAngleBetween(angle, 360, max) || IsAngleBetween(angle, min, 0)
        : max <= angle && angle <= min;

    /// <summary>Whether an item on the ground lies in one of the sectors between the angles, each running down to the next.</summary>
    public static bool IsItemInCorner(Vector3 center, Vector3 item, IReadOnlyList<float>? cornerAngles)
    {
        if (cornerAngles is not { Count: >= 2 })
            return false;
        var angle = NormalizeAngle(MathF.Atan2(item.Z - center.Z, item.X - center.X) * (180 / MathF.PI));
        return Enumerable.Range(0, cornerAngles.Count)
            .Any(i => IsAngleBetween(angle, cornerAngles[i], cornerAngles[(i + 1) % cornerAngles.Count]));
    }
}

public static class HashGenerator
{
    /// <summary>One step of a hash over several values; it may overflow.</summary>
    public static void HashMultiply(int currentHash, int multiplyPrime, int value, out int finalHash) =>
        finalHash = unchecked(currentHash * multiplyPrime + value);
}

/*
 * Looks up a colour by scanning the keys from the front, so they must come sorted by rising At;
 * beyond either end the nearest key's colour holds.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Motion;

/// <summary>Colours that flow into each other from 0 to 1.</summary>
public sealed class Gradient(params (float At, Color Color)[] keys)
{
    public static implicit operator Gradient(Color color) => new((0f, color));

    public Color At(float part)
    {
        var next = 0;
        while (next < keys.Length && keys[next].At <= part)
            next++;
        if (next == 0)
            return keys.Length == 0 ? Color.White : keys[0].Color;
        if (next == keys.Length)
            return keys[^1].Color;
        // The scan leaves from.At <= part < to.At, so the divisor is above zero even where keys
        // share a place.
        var (from, to) = (keys[next - 1], keys[next]);
        return Color.Lerp(from.Color, to.Color, (part - from.At) / (to.At - from.At));
    }
}

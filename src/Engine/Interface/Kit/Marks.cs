using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Signs for the upper right corner of a tile or a card.</summary>
public static class Marks
{
    /// <summary>Claimed, done or chosen.</summary>
    public static Picture Tick(float size = 104) => new("icons/tick", "Tick") { Anchor = Side.TopRight, Offset = new(-size / 5), Size = new(size) };

    public static Plate Lock(float size = 72) => new(Moulds.Pill, "Lock")
    {
        Anchor = Side.TopRight, Offset = new(-size / 4), Size = new(size), Content = [new Picture("icons/lock") { Size = new(size * 0.72f), Offset = new(0, 2) }],
    };

    /// <summary>A star of light on something precious.</summary>
    public static Picture Sparkle(float x, float y, float size) => new("icons/sparkle") { Offset = new(x, y), Size = new(size), Color = Color.White };
}

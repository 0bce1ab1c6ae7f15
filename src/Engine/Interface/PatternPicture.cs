using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>One small picture repeated in staggered rows, which can drift. The copies fade towards the sides, so nothing needs clipping.</summary>
public sealed class PatternPicture(Sprite motif) : Picture(motif)
{
    public required float MotifSize { get; init; }

    /// <summary>From one copy to the next.</summary>
    public required float Pitch { get; init; }

    /// <summary>How far the pattern has drifted, in steps of <see cref="Pitch"/>; it repeats after one, and upwards after two.</summary>
    public Vector2 UvOffset { get; set => Change(ref field, new(value.X - MathF.Floor(value.X), value.Y - 2 * MathF.Floor(value.Y / 2))); }

    protected override void Build(PictureMesh mesh, Rect area)
    {
        var corner = area.Center - area.Size / 2;
        for (var row = -2; row * Pitch < area.Height; row++)
        {
            for (var column = -2; column * Pitch < area.Width; column++)
            {
                var place = new Vector2(column + (row & 1) / 2f + UvOffset.X, row + UvOffset.Y) * Pitch;
                var toEdge = Vector2.Min(place, area.Size - place - new Vector2(MotifSize));
                var alpha = Math.Clamp(MathF.Min(toEdge.X, toEdge.Y) / MotifSize, 0, 1);
                if (alpha > 0)
                    mesh.Sprite(Sprite!, new(corner.X + place.X, corner.Y + place.Y, MotifSize, MotifSize), Color.WithAlpha(Color.A * alpha), SpriteFit.Simple);
            }
        }
    }
}

/*
 * Builds one quad per particle from the painter's screen axes, so the pictures face the viewer
 * however the owner is turned. The corners are worked out in world space, so the painter's
 * transform is set to identity and stays so afterwards.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Motion;

/// <summary>Draws the particles of a system as small pictures that face the player.</summary>
internal static class ParticlePainting
{
    private static readonly Sprite Spot = new(Texture.Spot);

    public static void Draw(Painter painter, ParticleSystem system, Sprite? sprite)
    {
        sprite ??= Spot;
        var place = system.IsLocal ? system.Owner.LocalToWorld : Matrix4x4.Identity;
        // Only X counts, also for particles that aren't local.
        var scale = system.Owner.WorldScale.X;
        var (right, up) = (painter.ScreenRight, painter.ScreenUp);
        var uv = sprite.Outer;
        // The longer side becomes 1: a 64 by 32 sprite gives 1 by 0.5.
        var shape = sprite.Size / MathF.Max(sprite.Size.X, sprite.Size.Y);
        painter.Transform = Matrix4x4.Identity;
        foreach (ref readonly var particle in system.Particles)
        {
            var middle = Vector3.Transform(particle.Position, place);
            var (sin, cos) = MathF.SinCos(particle.Turn * MathF.PI / 180);
            // Half the width along the turned axis; y is the same for the height.
            var x = (right * cos + up * sin) * (particle.Size * scale * shape.X / 2);
            var y = (up * cos - right * sin) * (particle.Size * scale * shape.Y / 2);
            painter.Quad(sprite.Texture,
                new Vertex2D(middle - x - y, new(uv.X, uv.W), particle.Color),
                new Vertex2D(middle - x + y, new(uv.X, uv.Y), particle.Color),
                new Vertex2D(middle + x + y, new(uv.Z, uv.Y), particle.Color),
                new Vertex2D(middle + x - y, new(uv.Z, uv.W), particle.Color));
        }
    }
}

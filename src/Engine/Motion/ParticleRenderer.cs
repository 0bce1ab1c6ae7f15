using Oravine.Engine.Graphics;

namespace Oravine.Engine.Motion;

/// <summary>Draws the particle system of its object in the world.</summary>
public sealed class ParticleRenderer : Renderer
{
    private ParticleSystem? _system;

    /// <summary>What each particle looks like; a soft spot without it.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Whether the particles are light, added to what is behind them.</summary>
    public bool Glows { get; set; }

    public override void Draw(Painter painter)
    {
        if ((_system ??= Get<ParticleSystem>()) is not { } system || system.Particles.IsEmpty)
            return;
        painter.Glows = Glows;
        ParticlePainting.Draw(painter, system, Sprite);
        painter.Glows = false;
    }
}

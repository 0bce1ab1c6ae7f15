using Oravine.Engine.Graphics;
using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface;

/// <summary>A particle system that is drawn on a canvas, in its place among the other elements.</summary>
public sealed class ParticleElement : Element
{
    public ParticleElement(ParticleSystem system, string name = "Particles") : base(name)
    {
        Source = system;
        Add(system);
    }

    public ParticleSystem Source { get; }

    /// <summary>What each particle looks like; a soft spot without it.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Whether the particles are light, added to what is behind them.</summary>
    public bool Glows { get; set; }

    protected internal override void Draw(Painter painter)
    {
        painter.Glows = Glows;
        ParticlePainting.Draw(painter, Source, Sprite);
        painter.Glows = false;
    }
}

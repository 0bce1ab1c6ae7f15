using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Play.SceneHelpers.Particles;

/// <summary>The colours of the particles that go with an icon of each colour: plain, and the two of its shine.</summary>
public sealed class ParticleColorSo
{
    public required Color WhiteParticle { get; init; }

    public required ParticleColorSet Plain { get; init; }

    public required ParticleColorSet Shine { get; init; }

    public required ParticleColorSet ShineSecondary { get; init; }

    public Gradient GetWhite() => WhiteParticle;

    public Gradient SelectParticleColor(IconColors color) => Plain.Find(color) ?? GetWhite();

    public Gradient SelectParticleColorForShine(IconColors color) => Shine.Find(color) ?? GetWhite();

    public Gradient SelectParticleSecondaryColorForShine(IconColors color) => ShineSecondary.Find(color) ?? GetWhite();
}

/// <summary>A colour for each icon colour. A mixed icon has them all, one flowing into the next.</summary>
public sealed class ParticleColorSet
{
    public required Dictionary<IconColors, Color> Colors { get; init; }

    public Gradient? Find(IconColors color)
    {
        if (color == IconColors.Mix)
            return new([.. Colors.Values.Select((step, index) => ((float)index / Math.Max(1, Colors.Count - 1), step))]);
        return Colors.TryGetValue(color, out var plain) ? (Gradient)plain : null;
    }
}

/// <summary>When the particles of a merge appear, for how many seconds they shine, and where.</summary>
public sealed class ParticleAnimationSo
{
    public required float MergeParticlesDelayDuration { get; init; }

    public required float MergeParticlesShineDuration { get; init; }

    public required float MergeEndParticlesDelayDuration { get; init; }

    public required float MergeChargerParticlesShineDuration { get; init; }

    public required float OffsetY { get; init; }

    public required float MagnetParticleOffsetY { get; init; }
}

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>A key on its way to the chain that it opens.</summary>
public sealed class VedevIvuveChainBlockerAnimationsConfiguration
{
    public required Flight KeyToChain { get; init; }
}

/// <summary>A key on its way to its wall: a curved flight to a point before the holder, then straight up and through the wall.</summary>
public sealed class VedevIvuveRemovableWallAnimationsConfiguration
{
    public required Flight CurvedFlight { get; init; }

    /// <summary>How far before the holder the key turns, along z.</summary>
    public required float MiddleWaypointHeightAboveHolder { get; init; }

    public required float RemovableWallKeyYPosition { get; init; }

    /// <summary>How far the key flies on after it has hit the wall.</summary>
    public required float MovementBeyondBlockerDistance { get; init; }
}

/// <summary>The UFO that fetches the cow from a holder slot.</summary>
public sealed class VedevIvuveBlockedHolderSlotAnimationsConfiguration
{
    public required Flight UfoMoveToCow { get; init; }
    public required Vector3 UfoScaleAtCow { get; init; }
    public required Curve UfoScaleCurve { get; init; }

    /// <summary>How long it stands over the cow before it takes it along.</summary>
    public required float UfoArrivalDelay { get; init; }
}

/// <summary>The flight of a firework.</summary>
public sealed class VedevIvuveFireworkAnimationsConfiguration
{
    /// <summary>How long the firework waits before it leaves the queue.</summary>
    public required float QueueUnlockDuration { get; init; }

    public required float LaunchDuration { get; init; }

    /// <summary>The heights of the arc's middle and of its end.</summary>
    public required float ArcPeakHeight { get; init; }

    public required float ExplosionHeight { get; init; }
    public required Curve LaunchAnimationCurve { get; init; }
}

/// <summary>How a cupcake tray grows with the cells that it covers.</summary>
public sealed class VedevIvuveCupcakeTrayBlockerConfiguration
{
    /// <summary>The cells of a tray that has the least scale, and of one that has the greatest.</summary>
    public required int MinReferenceCupcakeSize { get; init; }

    public required int MaxReferenceCupcakeSize { get; init; }
    public required float MinScaleValue { get; init; }
    public required float MaxScaleValue { get; init; }
    public required float CupcakeAppearDelay { get; init; }
    public required float CupcakesScale { get; init; }
}

/// <summary>The accordion: its look, and how it hurries when hits come close together.</summary>
public sealed class VedevIvuveAccordionBlockerConfiguration
{
    public required float MinVisualLength { get; init; }

    /// <summary>The padding at both ends, and the length over which it goes as the accordion shrinks.</summary>
    public required float EndPadding { get; init; }

    public required float PaddingRemovalLength { get; init; }

    /// <summary>The time of one move at few hits a second, and the shorter one at many.</summary>
    public required float MinAnimationDuration { get; init; }

    public required float MaxAnimationDuration { get; init; }
    public required float MinDensityReference { get; init; }
    public required float MaxDensityReference { get; init; }
    public required Curve DensityToSpeedCurve { get; init; }
}

/// <summary>The colour-changing snake: its body's mesh, its movement and its colours.</summary>
public sealed class VedevIvuveColorChangingBlockerConfiguration
{
    /// <summary>How high the tube lies, and how much higher its nozzle.</summary>
    public required float BodyPositionY { get; init; }

    public required float NozzlePositionY { get; init; }

    /// <summary>Whether the nozzle begins at the snake's first cell instead of its last one.</summary>
    public required bool ReverseDirection { get; init; }

    /// <summary>How fast the paint flows to the nozzle, in cells a second; 0 lets it stand still.</summary>
    public required float TextureOffsetMultiplier { get; init; }

    /// <summary>The width of the dark bands along its sides, in cells.</summary>
    public required float OutlineWidth { get; init; }

    public required float BodyInset { get; init; }
    public required float ChamferAngle { get; init; }
    public required float ChamferSize { get; init; }
    public required int ChamferSegments { get; init; }

    public required float ColorLerpDuration { get; init; }

    /// <summary>How fast the tube gets shorter as it spends one of its colours, in cells a second.</summary>
    public required Curve ProgressDurationCurve { get; init; }

    /// <summary>The room that the head takes beyond the path's end.</summary>
    public required float HeadOffset { get; init; }

    /// <summary>How far along the path each ring is moved, in cells.</summary>
    public required float RingOffset { get; init; }

    public required Color DefaultColor { get; init; }
    public required IReadOnlyDictionary<string, Color> Colors { get; init; }

    /// <summary>The snake's colour for a colour id; one without its own has the default.</summary>
    public Color GetColor(string colorId) => Colors.TryGetValue(colorId, out var color) ? color : DefaultColor;
}

/// <summary>The two tones in which blockers are drawn, and the colour of their particles.</summary>
public sealed class ToneMapColorDefinition
{
    public static readonly ToneMapColorDefinition Default = new()
    {
        Color1 = Color.Black, Color2 = Color.White, ParticlesColor = Color.White,
    };

    public required Color Color1 { get; init; }
    public required Color Color2 { get; init; }
    public required Color ParticlesColor { get; init; }
}

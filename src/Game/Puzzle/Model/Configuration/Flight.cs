using System.ComponentModel.DataAnnotations;

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>A move from one place to another, bent by a control point: a point of the straight line, moved by an offset.</summary>
public sealed class Flight
{
    /// <summary>Seconds before the move begins.</summary>
    public float PrepareDelay { get; init; }

    [Range(0.01, 10)]
    public required float Duration { get; init; }

    /// <summary>Where on the straight line the control point stands, from 0 to 1.</summary>
    [Range(0, 1)]
    public float ControlPointStep { get; init; } = 0.5f;

    /// <summary>The control point's offset from the line; zero for a straight flight.</summary>
    public Vector3 ControlPoint { get; init; }

    public required Curve Curve { get; init; }
}

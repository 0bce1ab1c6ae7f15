using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View;

/// <summary>How a tall board moves to its next rows. A curve with fewer than two keys counts as none.</summary>
public sealed class BoardScrollVisualsConfig
{
    private const int Samples = 64;

    public Curve? AnimationCurve { get; set; } = Curve.EaseInOut();

    /// <summary>Seconds for one row.</summary>
    public float RowDuration { get; set; } = 0.4f;

    /// <summary>The longest delay between the items of neighbouring columns that fly into the queue.</summary>
    public float FlightStaggerPerColumn { get; set; } = 0.05f;

    public Vector3 SweptFlightStartScale { get; set; } = Vector3.One;

    public bool OverrideSweptFlight { get; set; }

    public GenericAtoBConfig? SweptFlightAToBConfig { get; set; }

    /// <summary>From the time of a scroll over several rows to the part of the way, both from 0 to 1.</summary>
    public Curve FullScrollCurve { get; set; } = new();

    /// <summary>How many rows the board hangs too low while it comes to rest.</summary>
    public Curve ScrollEndCurve { get; set; } = new();

    public float ScrollEndDuration { get; set; } = 0.3f;

    public bool HasFullScrollCurve => FullScrollCurve is { Keys.Count: > 1 };

    public bool HasScrollEndCurve => ScrollEndCurve is { Keys.Count: > 1 };

    /// <summary>The part of the full curve that one of several rows takes.</summary>
    public BoardScrollSegment CreateSegment(int index, int count) => !HasFullScrollCurve || count <= 0
        ? new(index, count, 0, 1)
        : new(index, count,
            index == 0 ? 0 : GetFullScrollTime((float)index / count),
            index + 1 == count ? 1 : GetFullScrollTime((index + 1f) / count));

    /// <summary>When the full curve has covered this part of the way.</summary>
    public float GetFullScrollTime(float distance)
    {
        var (previous, previousTime) = (FullScrollCurve.Evaluate(0), 0f);
        for (var sample = 1; sample <= Samples; sample++)
        {
            var time = (float)sample / Samples;
            var covered = FullScrollCurve.Evaluate(time);
            if (covered >= distance)
            {
                return covered <= previous
                    ? time
                    : previousTime + (time - previousTime) * Math.Clamp((distance - previous) / (covered - previous), 0, 1);
            }

            (previous, previousTime) = (covered, time);
        }

        return 1;
    }

    /// <summary>The items of a row leave one after the other, all within the time that the row takes.</summary>
    public float GetFlightDelay(int column, int columns, float rowDuration) =>
        columns < 1 ? 0 : MathF.Min(FlightStaggerPerColumn, rowDuration / columns) * column;

    public GenericAtoBConfig? GetSweptFlightAToBConfig() => OverrideSweptFlight ? SweptFlightAToBConfig : null;
}

/// <summary>One row of a scroll over several, with its part of the full curve's time.</summary>
public readonly record struct BoardScrollSegment(int Index, int Count, float StartTime, float EndTime)
{
    public bool IsFirst => Index == 0;

    public bool IsLast => Count == Index + 1;
}

/// <summary>What the rules report of a scrolled row, with its part of the scroll.</summary>
public readonly record struct BoardScrollAnimationData(BoardScrollData ScrollData, BoardScrollSegment Segment);

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>The player has moved the map.</summary>
public sealed class ScrollEventData(DateTime actionStartTime, Vector2 startPosition)
{
    /// <summary>A gesture that follows within this time belongs to the same action.</summary>
    public const int MaxMergeTimeMilliseconds = 1000;

    public DateTime ActionStartTime => actionStartTime;

    public Vector2 StartPosition => startPosition;

    public DateTime ActionEndTime { get; private set; }

    public Vector2 EndPosition { get; private set; }

    public void AppendActionEnd(DateTime time, Vector2 position) => (ActionEndTime, EndPosition) = (time, position);
}

/// <summary>The player has zoomed the map.</summary>
public sealed class ZoomEventData(DateTime actionStartTime, float startZoomValue)
{
    /// <summary>A gesture that follows within this time belongs to the same action.</summary>
    public const int MaxMergeTimeMilliseconds = 1000;

    public DateTime ActionStartTime => actionStartTime;

    public float StartZoomValue => startZoomValue;

    public DateTime ActionEndTime { get; private set; }

    public float EndZoomValue { get; private set; }

    public void AppendActionEnd(DateTime time, float value) => (ActionEndTime, EndZoomValue) = (time, value);
}

/// <summary>How far the camera was pushed past a soft limit.</summary>
public abstract class LimitEventData<TEscape>(DateTime time, TEscape escape, float escapeNormalized)
{
    public TEscape Escape { get; private set; } = escape;

    public float EscapeNormalized { get; private set; } = escapeNormalized;

    public float PreviousEscapeNormalized { get; private set; } = escapeNormalized;

    public DateTime LastUpdateTime { get; private set; } = time;

    /// <summary>The push has turned into a return, or the other way round.</summary>
    public bool CheckForDirectionChange(float newEscapeNormalized) =>
        newEscapeNormalized - EscapeNormalized >= 0 != EscapeNormalized - PreviousEscapeNormalized >= 0;

    public void UpdateLimitData(DateTime time, TEscape escape, float escapeNormalized) =>
        (PreviousEscapeNormalized, Escape, EscapeNormalized, LastUpdateTime) = (EscapeNormalized, escape, escapeNormalized, time);
}

public sealed class ScrollLimitEventData(DateTime time, Vector2 escape, float escapeNormalized) : LimitEventData<Vector2>(time, escape, escapeNormalized);

public sealed class ZoomLimitEventData(DateTime time, float escape, float escapeNormalized) : LimitEventData<float>(time, escape, escapeNormalized);

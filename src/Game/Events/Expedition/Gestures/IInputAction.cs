namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>Watches the fingers for one kind of gesture.</summary>
public interface IInputAction
{
    bool Enabled { get; set; }

    /// <summary>Looks at the fingers, once a frame.</summary>
    void Tick();
}

/// <summary>A gesture that goes on for a while.</summary>
public interface IUpdatableAction<TUpdateData>
{
    event Action<TUpdateData>? Started;

    event Action<TUpdateData>? Updated;

    event Action<TUpdateData>? Ended;
}

/// <summary>In seconds of real time.</summary>
public interface IActionTimeInfo
{
    float StartTime { get; }

    float LastUpdateDeltaTime { get; }

    float CurrentUpdateTime { get; }
}

/// <summary>How far a gesture has come.</summary>
internal enum GestureState { Idle = 1, Initialized = 2, Started = 4 }

public static class TouchExtensions
{
    public static bool IsAlive(this Touch touch) => touch.Phase != TouchPhase.Ended;

    public static bool AllTouchesNotAlive(this IReadOnlyList<Touch> touches)
    {
        for (var i = 0; i < touches.Count; i++)
        {
            if (touches[i].IsAlive())
                return false;
        }

        return true;
    }

    internal static Vector2 CenterPosition(this IReadOnlyList<Touch> touches)
    {
        var sum = Vector2.Zero;
        for (var i = 0; i < touches.Count; i++)
            sum += touches[i].Position;
        return sum / touches.Count;
    }

    /// <summary>Fingers that rest slow the others down.</summary>
    internal static Vector2 MeanMovement(this IReadOnlyList<Touch> touches)
    {
        var sum = Vector2.Zero;
        for (var i = 0; i < touches.Count; i++)
        {
            if (touches[i].Phase == TouchPhase.Moved)
                sum += touches[i].Delta;
        }

        return sum / touches.Count;
    }
}

namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>How the two handles of a node depend on each other.</summary>
public enum HandleMode
{
    Free = 0,

    /// <summary>Both handles lie on one line, each with its own length.</summary>
    Aligned = 1,

    Mirrored = 2,
}

/// <summary>A node of a curve, with handles that are offsets from its position.</summary>
public sealed class BezierPathNode
{
    private Vector3 _handleIn;
    private Vector3 _handleOut;
    private HandleMode _handleMode;

    public BezierPathNode(Vector3 position) =>
        (Position, _handleIn, _handleOut, _handleMode) = (position, -Vector3.UnitX, Vector3.UnitX, HandleMode.Aligned);

    public BezierPathNode(Vector3 position, Vector3 handleIn, Vector3 handleOut) =>
        (Position, _handleIn, _handleOut) = (position, handleIn, handleOut);

    public Vector3 Position { get; set; }

    public Vector3 HandleIn
    {
        get => _handleIn;
        set
        {
            _handleIn = value;
            _handleOut = Follow(_handleOut, value);
        }
    }

    public Vector3 HandleOut
    {
        get => _handleOut;
        set
        {
            _handleOut = value;
            _handleIn = Follow(_handleIn, value);
        }
    }

    public HandleMode Mode
    {
        get => _handleMode;
        set
        {
            _handleMode = value;
            _handleOut = Follow(_handleOut, _handleIn);
        }
    }

    public Vector3 GetWorldHandleIn(Vector3 worldPosition) => worldPosition + _handleIn;

    public Vector3 GetWorldHandleOut(Vector3 worldPosition) => worldPosition + _handleOut;

    private Vector3 Follow(Vector3 handle, Vector3 other) => _handleMode switch
    {
        HandleMode.Mirrored => -other,
        HandleMode.Aligned => other.Length() > 0.00001f ? -Vector3.Normalize(other) * handle.Length() : Vector3.Zero,
        _ => handle,
    };
}

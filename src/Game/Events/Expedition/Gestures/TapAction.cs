/*
 * Recognises a tap from frames with exactly one touch. When the touch begins, its time and place
 * are stored and Initialized is raised; when it ends, both are compared with the settings, and
 * Performed follows only if neither limit is exceeded. Frames with no touch or several are passed
 * over.
 */
namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>One finger, put down and soon lifted at the same place.</summary>
public sealed class TapAction(ITapSettings settings) : IInputAction
{
    private ITapSettings _settings = settings;
    private double _currentTapStartTime;
    private Vector2 _currentTapStartPosition;

    /// <summary>The finger came down; it may still become something else.</summary>
    public event Action<Vector2>? Initialized;

    public event Action<Vector2>? Performed;

    public bool Enabled { get; set; } = true;

    public void UpdateSettings(ITapSettings newSettings) => _settings = newSettings;

    public void Tick()
    {
        if (Pointer.Touches is not [var touch])
            return;
        if (touch.Phase == TouchPhase.Began)
            InitializeTap(touch.Position);
        else if (touch.Phase == TouchPhase.Ended)
            TryInvokeTap(touch.Position);
    }

    private void InitializeTap(Vector2 position)
    {
        (_currentTapStartTime, _currentTapStartPosition) = (Stage.Clock.UnscaledTime, position);
        Initialized?.Invoke(position);
    }

    private void TryInvokeTap(Vector2 position)
    {
        var isQuick = Stage.Clock.UnscaledTime - _currentTapStartTime <= _settings.MaxTapTime;
        // Squares are compared to spare the root, and the limit itself still counts: with an
        // offset of 5, a slip of (3, 4) gives 25 against 25 and is a tap.
        if (isQuick && Vector2.DistanceSquared(_currentTapStartPosition, position) <= _settings.MaxTapOffset * _settings.MaxTapOffset)
            Performed?.Invoke(position);
    }
}

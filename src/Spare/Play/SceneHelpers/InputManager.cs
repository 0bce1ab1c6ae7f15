namespace Oravine.Game.Play.SceneHelpers;

/// <summary>Tells of presses and releases anywhere on the screen, with the pointer's position.</summary>
public sealed class InputManager : Component, IFixedUpdate
{
    /// <summary>A press that the interface did not take.</summary>
    public event Action<Vector2>? UserButtonDown;

    public event Action<Vector2>? UserButtonDownAll;

    public event Action<Vector2>? UserButtonUp;

    public event Action<Vector2>? UserButtonUpAll;

    public double LastClickTime { get; private set; }

    public Vector2 LastButtonPosition { get; private set; }

    public float GetLastClickDuration() => (float)(Stage.Clock.Time - LastClickTime);

    /// <summary>None when nothing of that sight lies under the pointer.</summary>
    public static SceneObject? GetGameObjectUnderMouse(CameraController camera, string sight = SceneObject.DefaultSight) =>
        Picking.Nearest(camera.Camera.ScreenToRay(Pointer.Position), sight);

    public void FixedUpdate()
    {
        if (Pointer.Touches.Count > 0)
            LastButtonPosition = Pointer.Position;
    }

    protected override void OnEnable()
    {
        Pointer.Pressed += OnPressed;
        Pointer.Released += OnReleased;
    }

    protected override void OnDisable()
    {
        Pointer.Pressed -= OnPressed;
        Pointer.Released -= OnReleased;
    }

    private void OnPressed(PointerEvent press)
    {
        UserButtonDownAll?.Invoke(press.Position);
        if (Pointer.IsOverInterface(press.Id))
            return;
        UserButtonDown?.Invoke(press.Position);
        (LastClickTime, LastButtonPosition) = (Stage.Clock.Time, press.Position);
    }

    private void OnReleased(PointerEvent release)
    {
        UserButtonUpAll?.Invoke(release.Position);
        UserButtonUp?.Invoke(release.Position);
        LastButtonPosition = release.Position;
    }
}

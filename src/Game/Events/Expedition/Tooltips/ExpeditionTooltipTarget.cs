using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>Keeps a part of the interface over a thing in the world, and a pointer turned to it.</summary>
public sealed class ExpeditionTooltipTarget : Component, ILateUpdate
{
    // Below this the pointer would turn by rounding errors.
    private const float SmallestOffset = 1e-5f;

    private Element? _canvas;

    /// <summary>The part that is moved.</summary>
    public required Element Moved { get; init; }

    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? HideScenario { get; init; }

    /// <summary>Follows its target in every frame.</summary>
    public bool UseContinuousTracking { get; init; }

    /// <summary>Keeps the part inside this area of the canvas.</summary>
    public Rect? PositionLimits { get; init; }

    /// <summary>The same by another element, which then counts alone.</summary>
    public Element? PositionLimitsArea { get; init; }

    /// <summary>In units of the target's world.</summary>
    public Vector2 TargetPositionOffset { get; init; }

    /// <summary>Where the part counts as inside; anywhere when there are none.</summary>
    public IReadOnlyList<Element> TooltipBoundaries { get; init; } = [];

    public SceneObject? TargetPointer { get; init; }

    /// <summary>In degrees.</summary>
    public float PointerRotationOffset { get; init; } = 90;

    public bool IsActive => Owner.Active;

    private Camera? TargetCamera { get => field.Exists() ? field : null; set; }

    private SceneObject? Target { get => field.Exists() ? field : null; set; }

    public Task ShowTooltipAsync() => ShowScenario.ExecuteCommandsSafe();

    public Task HideTooltipAsync() => IsActive ? HideScenario.ExecuteCommandsSafe() : Task.CompletedTask;

    public void UpdateCamera(Camera? camera) => TargetCamera = camera;

    public void UpdateTarget(SceneObject? target) => Target = target;

    public void UpdateMainCanvas(Element? canvas) => _canvas = canvas ?? _canvas;

    public void UpdatePosition()
    {
        if (!_canvas.Exists() || TargetCamera == null || Target == null)
            return;

        var place = PlaceOf(Target.WorldPosition + new Vector3(TargetPositionOffset, 0));
        if (PositionLimitsArea is { } area)
            place = Clamp(place, area.WorldRect);
        else if (PositionLimits is { } limits && _canvas.ToLocal(new(place, 0)) is var local)
            place = ToFlat(_canvas.ToWorld(new(Clamp(ToFlat(local), limits), 0)));
        Moved.WorldPosition = new(place, Moved.WorldPosition.Z);
    }

    public bool IsWithinTooltipBoundaries() =>
        TooltipBoundaries.Count == 0 || TooltipBoundaries.Any(area => area.Exists() && Holds(area.WorldRect, ToFlat(Moved.WorldPosition)));

    /// <summary>The display's edges count as in view.</summary>
    public bool IsTargetInCameraView() =>
        TargetCamera != null && Target != null && TargetCamera.WorldToViewport(Target.WorldPosition) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    public void LateUpdate()
    {
        if (!UseContinuousTracking || Target == null)
            return;
        UpdatePosition();
        TurnPointer();
    }

    protected override void OnCreate()
    {
        for (SceneObject? above = Moved; above != null; above = above.Parent)
            _canvas = above as Element ?? _canvas;
    }

    private void TurnPointer()
    {
        if (!_canvas.Exists() || !TargetPointer.Exists() || TargetCamera == null || TargetPositionOffset.Length() < SmallestOffset)
            return;

        var way = PlaceOf(Target!.WorldPosition) - ToFlat(TargetPointer.WorldPosition);
        TargetPointer.EulerAngles = TargetPointer.EulerAngles with { Z = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + PointerRotationOffset };
    }

    /// <summary>Where the interface covers a point of the target's world.</summary>
    private Vector2 PlaceOf(Vector3 point)
    {
        var seen = TargetCamera!.WorldToScreen(point);
        return ToFlat(Drawing.Main.ScreenToWorld(new(seen.X, seen.Y, 0)));
    }

    private static Vector2 ToFlat(Vector3 point) => new(point.X, point.Y);

    private static Vector2 Clamp(Vector2 point, Rect area) => new(Math.Clamp(point.X, area.Left, area.Right), Math.Clamp(point.Y, area.Bottom, area.Top));

    private static bool Holds(Rect area, Vector2 point) =>
        point.X >= area.Left && point.X <= area.Right && point.Y >= area.Bottom && point.Y <= area.Top;
}

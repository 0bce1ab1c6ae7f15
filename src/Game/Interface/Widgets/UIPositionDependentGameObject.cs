namespace Oravine.Game.Interface.Widgets;

/// <summary>Keeps its object of the world under an element of the interface; it moves only when it is told to.</summary>
public sealed class UIPositionDependentGameObject(Element refRectTransform, Vector3 offsetVector = default) : Component
{
    /// <summary>The point of the flat world under a point of the screen.</summary>
    public static Vector3 RectPosToWorldPos(Vector3 position) => Drawing.Main.ScreenToWorld(position) with { Z = 0 };

    // Interface and flat world share one space, so nothing has to be projected.
    public void MoveToDesiredPos() => Owner.WorldPosition = refRectTransform.WorldCorners.Center + offsetVector;

    public void MoveToDesiredPosForce() => MoveToDesiredPos();
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Tutorials.Steps;

/// <summary>An object whose place counts, or whose children's places do.</summary>
public sealed record TargetSettings(SceneObject? Transform, bool TraverseChildren = false, bool IncludeSelf = false)
{
    public List<Vector3> GetCalculatedPositions()
    {
        if (!Transform.Exists())
            return [];
        List<Vector3> positions = !TraverseChildren || IncludeSelf ? [Transform.WorldPosition] : [];
        if (TraverseChildren)
            positions.AddRange(Transform.Children.Select(child => child.WorldPosition));
        return positions;
    }
}

/// <summary>Puts its object in the middle of several others.</summary>
public sealed class ItemAveragePositionerTutorialComponent(params TargetSettings?[] targets) : Component
{
    public void SetPosition()
    {
        var positions = targets.SelectMany(target => target?.GetCalculatedPositions() ?? []).ToList();
        if (positions.Count > 0)
            Owner.WorldPosition = positions.Aggregate(Vector3.Add) / positions.Count;
    }
}

/// <summary>The place of a tile on a board.</summary>
public sealed record TileCoordinateData(int Layer, (int X, int Y) Coordinates);

/// <summary>Checks the move that a step's scenario is going to play.</summary>
public sealed class DoTweenMoveCommandTutorialComponent(TweenMoveCommandConfiguration? configuration) : Component
{
    public TileCoordinateData? TargetTileToMove { get; init; }

    public void Init()
    {
        if (configuration == null)
            CoreLogger.LogError("_configuration field is null! Attach a DoTweenMoveCommandConfiguration component to it.", "Tutorial");
        else if (configuration.Start == null)
            CoreLogger.LogError("Start field is null! Attach a Transform object to it.", "Tutorial");
    }
}

/// <summary>Lets a step set a figure's animations back to their beginning.</summary>
public sealed class AnimatorRebinder(Animator? animator) : Component
{
    public void Rebind() => animator?.Rebind();
}

/// <summary>Finds the order of what is to stand above a tutorial's background.</summary>
public static class TutorialSortOrderCalculator
{
    public static int GetSortOrder(Canvas backgroundTutorialCanvas, int sortOrderAddition) => backgroundTutorialCanvas.Order + sortOrderAddition;
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Ftue.Views;

/// <summary>Lets a step's pop-up tell that the player has done what it asks for.</summary>
/// <param name="step">The step of the pop-up.</param>
/// <param name="optionalSteps">Others that show the same pop-up.</param>
public sealed class ExpeditionFtueStepCompletedComponent(FtueStep step, params IReadOnlyList<FtueStep> optionalSteps) : Component
{
    public void InvokeStepCompleted() => SignalBus.Get<ExpeditionFtueStepCompletedSignal>().Invoke(step, optionalSteps);
}

/// <summary>Clouds that only the introduction needs.</summary>
public sealed class ExpeditionFtueIntroFogView : Component
{
    protected override void OnCreate()
    {
        if (!QiroApplication.RootContainer.Resolve<IExpeditionFtueController>().IsIntroFogEnabled())
            Owner.Active = false;
    }
}

/// <summary>Draws some things of the chapter once more, over all that dims the picture.</summary>
public sealed class ExpeditionFtueHighlightSprite : Component, ILateUpdate
{
    private Camera? _highlightCamera;
    private bool _isHighlighted;

    public required ExpeditionChapterHolder ChapterHolder { get; init; }

    public IReadOnlyList<SceneObject> ObjectsToHighlight { get; init; } = [];

    public string HighlightSight { get; init; } = "ExpeditionHighlight";

    /// <summary>None for that of the object above.</summary>
    public string? OriginalSight { get; init; }

    /// <summary>Higher ones draw later.</summary>
    public int HighlightCameraDepth { get; init; } = 10;

    /// <summary>Moves with the chapter's camera.</summary>
    public bool TrackExpeditionCamera { get; init; }

    public void HighlightSprite()
    {
        if (_isHighlighted || ObjectsToHighlight.Count == 0 || ChapterHolder.Camera is not { } world)
            return;
        Show(HighlightSight);
        _highlightCamera = new()
        {
            Depth = HighlightCameraDepth, Clears = ClearFlags.Depth, Sees = [HighlightSight], IsPerspective = world.IsPerspective, Height = world.Height,
            FieldOfView = world.FieldOfView, Near = world.Near, Far = world.Far,
        };
        var place = new SceneObject($"{world.Owner.Name}_Highlight") { Position = world.Owner.Position, Rotation = world.Owner.Rotation };
        place.Add(_highlightCamera);
        (world.Owner.Parent ?? world.Owner).Add(place);
        _isHighlighted = true;
    }

    public void DehighlightSprite()
    {
        if (!_isHighlighted)
            return;
        Show(OriginalSight);
        if (_highlightCamera.Exists())
            _highlightCamera.Owner.Destroy();
        (_highlightCamera, _isHighlighted) = (null, false);
    }

    public void LateUpdate()
    {
        if (!TrackExpeditionCamera || !_isHighlighted || !_highlightCamera.Exists() || ChapterHolder.Camera is not { } world)
            return;
        (_highlightCamera.Owner.WorldPosition, _highlightCamera.Owner.WorldRotation) = (world.Owner.WorldPosition, world.Owner.WorldRotation);
        _highlightCamera.Height = world.Height;
    }

    protected override void OnDestroy() => DehighlightSprite();

    private void Show(string? sight)
    {
        foreach (var shown in ObjectsToHighlight.Where(shown => shown.Exists()))
            shown.Sight = sight;
    }
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Interface.Tutorials.Canvases;

/// <summary>The root of a lobby tutorial: a background below the controls that it lifts, its content, and a hand above them.</summary>
public sealed class LobbyTutorialCanvas(Canvas backgroundCanvas, Canvas tutorialCanvas, Canvas handAndOtherStuffCanvas, TutorialView tutorialView) : Component
{
    private static readonly List<Element> Hits = [];

    private TutorialController? _controller;
    private bool _tutorialAlreadyFinished;

    /// <summary>Raised once: when the view has closed, or else when the canvas is destroyed.</summary>
    public event Action? OnTutorialFinishedEvent;

    public event Action? OnTutorialSaveEvent;

    public int HandSortingOrder { get; init; } = 2;

    /// <summary>The id of the control that the first step points at, if it points at one.</summary>
    public string? FirstTarget { get; init; }

    /// <summary>A pop-up lies over the control that the canvas points at, so the player could neither read nor follow it.</summary>
    public bool IsCovered
    {
        get
        {
            if (FirstTarget == null || QiroApplication.RootContainer.Resolve<TutorialInjector>().GetTutorialObjectById(FirstTarget) is not { IsInSight: true } target)
                return false;
            Pointer.RaycastAll(target.Place.Center + Display.Size / 2, Hits);
            return Hits is [var top, ..] && (IsOver(top.GetAbove<PopUp>()) || IsOver(top.GetAbove<PopupViewBase>()));

            bool IsOver(Component? popUp) => popUp != null && !target.Owner.IsBelow(popUp.Owner);
        }
    }

    /// <summary>The player has done all steps; false for a canvas that went before that.</summary>
    public bool AreStepsCompleted => _controller is { IsCompleted: true };

    public void ShowTutorialCanvas()
    {
        SetShown(true);
        (backgroundCanvas.OverrideSorting, backgroundCanvas.Layer) = (true, SortingLayers.Tutorial);
        new CanvasSettings(SortingLayers.Tutorial, OverrideSorting: true, HandSortingOrder).ApplyTo(handAndOtherStuffCanvas);
    }

    public void HideTutorialCanvas() => SetShown(false);

    /// <summary>Called by the content at the point from which the tutorial counts as seen.</summary>
    public void SaveTutorial() => OnTutorialSaveEvent?.Invoke();

    /// <summary>Puts the lifted controls back at once; a destroyed canvas does so only at the end of the frame.</summary>
    public void RevertHighlights()
    {
        foreach (var highlight in GetAllBelow<TutorialHighlightObjectComponent>(inactive: true))
            highlight.RevertHighlight();
    }

    protected override void OnCreate()
    {
        _controller = Get<TutorialController>();
        tutorialView.OnClosed += OnTutorialFinished;
    }

    protected override void OnDestroy() => OnTutorialFinished();

    private void SetShown(bool isShown) => Owner.Active = backgroundCanvas.Enabled = tutorialCanvas.Enabled = ((Element)Owner).CatchesTaps = isShown;

    private void OnTutorialFinished()
    {
        if (_tutorialAlreadyFinished)
            return;
        _tutorialAlreadyFinished = true;
        tutorialView.OnClosed -= OnTutorialFinished;
        OnTutorialFinishedEvent?.Invoke();
    }
}

/// <summary>Where a canvas stands in the order of all that is drawn.</summary>
public readonly record struct CanvasSettings(string SortingLayerName, bool OverrideSorting, int OverrideSortingOrder)
{
    public static CanvasSettings Of(Canvas canvas) => new(canvas.Layer, canvas.OverrideSorting, canvas.Order);

    public void ApplyTo(Canvas canvas) => (canvas.Layer, canvas.OverrideSorting, canvas.Order) = this;
}

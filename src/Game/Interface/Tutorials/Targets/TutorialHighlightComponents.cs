using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>Lifts a real control above the tutorial's background, and puts it back at the latest when the canvas goes.</summary>
public sealed class TutorialHighlightObjectComponent : TutorialComponentBase
{
    public const string TUTORIAL_LAYER_NAME = SortingLayers.Tutorial;

    private Canvas? _canvas;
    private CanvasSettings _defaultSettings;
    private bool _hadCanvas;
    private bool _caughtTaps;
    private bool _ignoredParentGroups;

    /// <summary>Whether the lifted control takes taps.</summary>
    public bool Interactable { get; init; } = true;

    public bool OverrideSortingOrder { get; init; }

    public int SortingOrder { get; init; }

    public static void SetCanvasSettings(Canvas canvas, bool overrideSorting, string sortingLayerName, int? sortingOrder = null) =>
        new CanvasSettings(sortingLayerName, overrideSorting, sortingOrder ?? canvas.Order).ApplyTo(canvas);

    public void Highlight()
    {
        if (_canvas != null || LivingTarget() is not { } target)
            return;

        // Looked for only now: an earlier step may have lent the target a canvas, and taken it back.
        _canvas = target.Owner.GetAll<Canvas>().FirstOrDefault(canvas => !canvas.IsDestroyed);
        _hadCanvas = _canvas != null;
        _canvas ??= target.Owner.Add<Canvas>();
        (_defaultSettings, _caughtTaps) = (CanvasSettings.Of(_canvas), _canvas.CatchesTaps);
        SetCanvasSettings(_canvas, overrideSorting: true, TUTORIAL_LAYER_NAME, OverrideSortingOrder ? SortingOrder : null);
        _canvas.CatchesTaps &= Interactable;
        if (target.Owner is not Element control)
            return;

        // The lobby's chains hold its pages back until they are over, and the lesson is one of their steps.
        _ignoredParentGroups = control.IgnoresParentGroups;
        control.IgnoresParentGroups |= Interactable;
    }

    public void RevertHighlight()
    {
        (var canvas, _canvas) = (_canvas, null);
        if (!canvas.Exists())
            return;
        _defaultSettings.ApplyTo(canvas);
        canvas.CatchesTaps = _caughtTaps;
        if (canvas.Owner is Element control)
            control.IgnoresParentGroups = _ignoredParentGroups;
        if (!_hadCanvas)
            canvas.Destroy();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ResolvedTarget();
    }

    protected override void OnDestroy() => RevertHighlight();
}

/// <summary>Lifts an animated figure whose parts are sorted each by itself. Whoever lifts it puts it back.</summary>
public sealed class TutorialHighlightSpineComponent : TutorialComponentBase
{
    private readonly Dictionary<Renderer, string> _formerLayers = [];

    public void Highlight()
    {
        foreach (var part in LivingTarget()?.GetAllBelow<Renderer>() ?? [])
        {
            // A second call must not take the tutorial's layer for the part's own.
            _formerLayers.TryAdd(part, part.Layer);
            part.Layer = SortingLayers.Tutorial;
        }
    }

    public void RevertHighlight()
    {
        foreach (var (part, layer) in _formerLayers)
            part.Layer = layer;
        _formerLayers.Clear();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ResolvedTarget();
    }
}

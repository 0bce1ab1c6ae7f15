using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>
/// A small sheet with an arrow that points at what it explains. It stands above its target, or below it where that is
/// wanted or there is no room above, and moves sideways to stay on the display.
/// </summary>
/// <remarks>
/// The view's element stands with its pivot on the target; the content hangs on its lower edge. Gaps are parts of half
/// the display's height.
/// </remarks>
public abstract class TooltipView<T> : PopupViewBase, IPopupDataInitializable<ITooltipData>, ILateUpdate where T : ITooltipData
{
    private IUIContainerService _uiContainerService = null!;
    private IExpeditionCameraProvider? _expeditionCameraProvider;
    private Camera? _targetCam;
    private SceneObject _targetTransform = null!;
    private Element _popupRect = null!;
    private float _screenBoundariesOffsetPercentage;
    private bool _isInitialized;
    private bool _isWorldSpace;
    private bool _shouldOverrideTooltipScale;
    private bool _canvasEnabledAfterInitialization;
    private Vector3 _newTooltipScale = Vector3.One;

    public override bool IsWindow => false;

    public required Picture ArrowReference { get; init; }

    public required Element ContentView { get; init; }

    public Button? CloseButton { get; init; }

    /// <summary>Keeps the canvas off until the tooltip has its place.</summary>
    public bool HideUntilInitialized { get; init; }

    public string NormalOrientationArrow { get; init; } = "tooltips/arrow-down";

    public string FlippedOrientationArrow { get; init; } = "tooltips/arrow-up";

    /// <summary>The gap between the target and the arrow above it.</summary>
    public float ArrowUpperHeightOffset { get => field * GapScale; init; } = 0.1f;

    /// <summary>The gap between the target and the arrow below it.</summary>
    public float ArrowLowerHeightOffset { get => field * GapScale; init; } = 0.1f;

    /// <summary>How far the arrow keeps from the display's margin, as a part of the content's width.</summary>
    public float ArrowHorizontalBoundaryLimit { get; init; } = 0.05f;

    /// <summary>To what it points.</summary>
    public SceneObject Target => _targetTransform;

    /// <summary>How far the foot of a target in another world lies below the tooltip's arrow.</summary>
    public float TargetHeight => _isWorldSpace && _targetTransform is { Parent: { } foot } ? PlaceOf(_targetTransform.WorldPosition).Y - PlaceOf(foot.WorldPosition).Y : 0;

    private Element View => (Element)Owner;

    private float GapScale => _shouldOverrideTooltipScale ? _newTooltipScale.Y : 1;

    private Canvas? OwnCanvas => Get<Canvas>();

    [Inject]
    public void Inject(IUIContainerService uiContainerService, IExpeditionCameraProvider? expeditionCameraProvider = null) =>
        (_uiContainerService, _expeditionCameraProvider) = (uiContainerService, expeditionCameraProvider);

    /// <summary>What a thing of the target's world covers of the display.</summary>
    public Rect AreaOf(HitBox thing)
    {
        var (center, half) = (thing.Owner.ToWorld(thing.Center), Vector3.Abs(thing.Size * thing.Owner.WorldScale) / 2);
        var (low, high) = (PlaceOf(center - half), PlaceOf(center + half));
        return Rect.Between(low.X, low.Y, high.X, high.Y);
    }

    public void Initialize(ITooltipData data)
    {
        _screenBoundariesOffsetPercentage = data.ScreenBoundariesOffsetPercentage;
        _targetCam = _expeditionCameraProvider?.Camera;
        _targetTransform = data.Target;
        _popupRect = _uiContainerService.ScreenRectTransform;
        (_shouldOverrideTooltipScale, _newTooltipScale) = (data.ShouldOverrideTooltipScale, data.NewTooltipScale);
        InitializeTooltip((T)data);
        if (_isWorldSpace)
            Reposition();
        else
            UpdateTooltipPosition((Element)data.Target);
        if (HideUntilInitialized && OwnCanvas is { } canvas)
            canvas.Enabled = _canvasEnabledAfterInitialization;
    }

    public override void Close()
    {
        if (CloseButton != null)
            CloseButton.Clicked -= Close;
        base.Close();
    }

    /// <summary>A tooltip for a target in another world lies among the screens, below all pop-ups.</summary>
    public override void SetCanvasOrder(int sortingOrder)
    {
        if (_isWorldSpace && OwnCanvas is { } canvas)
            (canvas.OverrideSorting, canvas.Layer) = (true, SortingLayers.Screens);
        else
            base.SetCanvasOrder(sortingOrder);
    }

    public override bool PressedWithinBounds(Vector2 position)
    {
        var world = Drawing.Main.ScreenToWorld(new(position, 0));
        return ContentView.Contains(new(world.X, world.Y));
    }

    public void LateUpdate()
    {
        if (!_isInitialized || !_isWorldSpace)
            return;
        _isInitialized = _targetTransform.Exists();
        if (_isInitialized)
            Reposition();
    }

    /// <summary>Fills the view; it is placed when this has returned.</summary>
    protected virtual void InitializeTooltip(T data) => (_isWorldSpace, _isInitialized) = (data.IsWorldSpace, true);

    protected override void OnCreate()
    {
        if (HideUntilInitialized && OwnCanvas is { } canvas)
            (_canvasEnabledAfterInitialization, canvas.Enabled) = (canvas.Enabled, false);
        if (CloseButton != null)
            CloseButton.Clicked += Close;
    }

    /// <summary>The pivot lies on the target, so the tooltip grows out of it.</summary>
    protected override Task PopIn()
    {
        var scale = View.Scale;
        View.Scale = Vector3.Zero;
        return View.ScaleTo(scale, 0.2f).Ease(Ease.OutBack).Unscaled().Finished();
    }

    protected override Task PopOut() => View.FadeTo(0, 0.1f).Unscaled().Finished();

    private void UpdateTooltipPosition(Element target)
    {
        if (_shouldOverrideTooltipScale)
            ContentView.Scale = ArrowReference.Scale = _newTooltipScale;
        Layout.Rebuild(ContentView);

        // The camera looks at the middle of the world, so half its view is the distance to each edge.
        var halfHeight = Drawing.Main.Height / 2;
        var halfWidth = halfHeight * Display.Size.X / Display.Size.Y;
        var reach = 1 - _screenBoundariesOffsetPercentage;

        var targetArea = target.WorldRect;
        var (content, arrow) = (ContentView.WorldRect, ArrowReference.WorldRect);
        var upperGap = arrow.Height + halfHeight * ArrowUpperHeightOffset;
        var lowerGap = arrow.Height + halfHeight * ArrowLowerHeightOffset;

        var isBelow = targetArea.Top + upperGap + content.Height >= halfHeight * reach;
        var anchor = new Vector2(targetArea.Center.X, isBelow ? targetArea.Bottom : targetArea.Top);
        var gap = isBelow ? -lowerGap : upperGap;
        ArrowReference.Art = isBelow ? FlippedOrientationArrow : NormalOrientationArrow;
        (ContentView.Anchor, ContentView.Pivot, ContentView.Offset) = (Side.Bottom, isBelow ? Side.Top : Side.Bottom, Vector2.Zero);

        var left = anchor.X + content.Left - View.WorldPosition.X;
        var shift = Beyond(left, left + content.Width, halfWidth * reach);
        View.Pivot = new(0.5f + shift / View.WorldRect.Width, -gap / View.WorldRect.Height);
        View.WorldPosition = new(anchor, 0);

        // The arrow touches the content; its pivot reaches over the gap to the target.
        var arrowLimit = halfWidth * reach - content.Width * ArrowHorizontalBoundaryLimit;
        var arrowShift = Beyond(anchor.X - arrow.Width / 2, anchor.X + arrow.Width / 2, arrowLimit);
        ArrowReference.Pivot = new(0.5f, isBelow ? lowerGap / arrow.Height : 1 - upperGap / arrow.Height);
        ArrowReference.WorldPosition = new(anchor.X - arrowShift, anchor.Y, 0);
    }

    /// <summary>How far a line reaches beyond a limit on either side.</summary>
    private static float Beyond(float low, float high, float limit) => MathF.Min(low + limit, 0) + MathF.Max(high - limit, 0);

    private void Reposition()
    {
        View.Offset = PlaceOf(_targetTransform.WorldPosition);
        if (_shouldOverrideTooltipScale)
            View.Scale = _newTooltipScale;
    }

    /// <summary>Where the display shows a point of the target's world, from the middle.</summary>
    private Vector2 PlaceOf(Vector3 point)
    {
        if (!_targetCam.Exists())
            return Vector2.Zero;
        var seen = _targetCam.WorldToViewport(point);
        return _popupRect.Rect.Size * new Vector2(seen.X - 0.5f, seen.Y - 0.5f);
    }
}

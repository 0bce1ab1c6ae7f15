namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// Spares a list the work that nobody sees: the figures of a row stand still while the list moves, and what lies outside
/// of the visible band is switched off.
/// </summary>
public sealed class DisableSkinOnScrolling(ScrollArea scrollRect, Element band, Element element) : Component
{
    private const int WaitFramesBeforeDisableUpdate = 2;

    private CancellationTokenSource? _waitForEndScroll;
    private bool _isActive = true;
    private bool _isScrolling;

    public IReadOnlyList<ClipSkeleton> SkinComponents { get; init; } = [];

    public IReadOnlyList<SceneObject> Objects { get; init; } = [];

    protected override void OnCreate()
    {
        scrollRect.DragBegan += OnBeginDrag;
        scrollRect.DragEnded += OnEndDrag;
        scrollRect.Moved += OnMoved;
    }

    protected override void OnDestroy()
    {
        scrollRect.DragBegan -= OnBeginDrag;
        scrollRect.DragEnded -= OnEndDrag;
        scrollRect.Moved -= OnMoved;
    }

    private void OnBeginDrag()
    {
        _waitForEndScroll?.Cancel();
        _isScrolling = true;
        SetAlwaysUpdate(false);
    }

    private void OnEndDrag() => WaitForEndScroll().Forget();

    private async Task WaitForEndScroll()
    {
        _waitForEndScroll = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        await Wait.Until(() => scrollRect.Velocity == Vector2.Zero, _waitForEndScroll.Token);
        _isScrolling = false;
        SetAlwaysUpdate(true);
    }

    private void OnMoved()
    {
        var (visible, own) = (band.WorldRect, element.WorldRect);
        var isVisible = own.Bottom < visible.Top && own.Top > visible.Bottom;
        if (isVisible == _isActive)
            return;
        _isActive = isVisible;
        foreach (var shown in Objects)
            shown.Active = isVisible;
        if (isVisible)
            PoseOnce().Forget();
    }

    // A figure that was switched off has to take its pose before it may stand still.
    private async Task PoseOnce()
    {
        SetAlwaysUpdate(true);
        for (var i = 0; i < WaitFramesBeforeDisableUpdate; i++)
            await Wait.EndOfFrame(DestroyToken);
        if (_isScrolling)
            SetAlwaysUpdate(false);
    }

    private void SetAlwaysUpdate(bool value)
    {
        foreach (var skin in SkinComponents)
            skin.Enabled = value;
    }
}

namespace Oravine.Game.Interface.Widgets;

/// <summary>What made a pager move.</summary>
public enum SnapSource
{
    Swipe = 0,
    OpeningButton = 1,
}

/// <summary>Makes a pager of the horizontal scroll area it is on: a swipe of any length moves one page.</summary>
public sealed class ScrollSnap(Element content, float itemWidth) : Component, IBeginDrag, IDrag, IEndDrag, IWheel
{
    private ScrollArea? _scrollRect;
    private Vector2 _targetPosition;
    private Vector2 _touchStartPos;
    private int _currentPageIndex;
    private float _totalPagesNumber;
    private float _itemWidth = itemWidth;

    /// <summary>Called with the page at the beginning of each snap.</summary>
    public event Action<int, SnapSource>? OnSnap;

    public float SnapDuration { get; set; } = 0.3f;

    public void SnapToPage(int pageIndex, SnapSource snapSource)
    {
        if (_totalPagesNumber <= 0)
            return;
        _targetPosition = new(-pageIndex * _itemWidth, content.Offset.Y);
        SmoothScroll().Forget();
        _currentPageIndex = pageIndex;
        OnSnap?.Invoke(pageIndex, snapSource);
    }

    /// <summary>To be called when pages were added or removed.</summary>
    public void OnContentSizeUpdate() => RecountAfterLayout().Forget();

    public void UpdateItemWidth(int newWidth) => _itemWidth = newWidth;

    public void OnBeginDrag(PointerEvent e)
    {
        _scrollRect?.StopMovement();
        _touchStartPos = e.Position;
    }

    public void OnDrag(PointerEvent e)
    {
        _scrollRect?.StopMovement();
        var x = Math.Clamp(content.Offset.X, -(_currentPageIndex + 1) * _itemWidth, -(_currentPageIndex - 1) * _itemWidth);
        content.Offset = content.Offset with { X = x };
    }

    public void OnEndDrag(PointerEvent e)
    {
        _scrollRect?.StopMovement();
        var way = e.Position.X - _touchStartPos.X;
        var page = _currentPageIndex;
        if (way > 0 && page > 0)
            page--;
        else if (way < 0 && page < _totalPagesNumber - 1)
            page++;
        SnapToPage(page, SnapSource.Swipe);
    }

    public void OnWheel(PointerEvent e)
    {
        if (_scrollRect is { Enabled: true })
            SnapToPage(Math.Clamp(_currentPageIndex - MathF.Sign(e.Steps), 0, Math.Max(0, (int)_totalPagesNumber - 1)), SnapSource.Swipe);
    }

    protected override void OnEnable() => ResetSnapper(SnapSource.OpeningButton);

    protected override void OnStart()
    {
        _scrollRect = Get<ScrollArea>();
        _targetPosition = content.Offset;
        ResetSnapper(SnapSource.OpeningButton);
    }

    private void ResetSnapper(SnapSource source)
    {
        _currentPageIndex = 0;
        CountPages();
        content.Offset = content.Offset with { X = 0 };
        OnSnap?.Invoke(0, source);
    }

    private void CountPages() => _totalPagesNumber = MathF.Round(content.Rect.Width / _itemWidth);

    private async Task RecountAfterLayout()
    {
        await Wait.LateUpdate(DestroyToken);
        Layout.Rebuild(content);
        CountPages();
    }

    private async Task SmoothScroll()
    {
        if (_scrollRect is not { } area)
            return;
        area.Enabled = false;
        var start = content.Offset;
        for (var t = 0f; t < 1; t += Stage.Clock.Delta / SnapDuration)
        {
            // The target is read anew each time: a later snap takes this one along.
            content.Offset = Vector2.Lerp(start, _targetPosition, t * t * (3 - 2 * t));
            await Wait.NextFrame(DestroyToken);
        }

        content.Offset = _targetPosition;
        area.StopMovement();
        area.Enabled = true;
    }
}

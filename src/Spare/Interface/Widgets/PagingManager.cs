namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// A row of pages that follows the finger. Let go, it moves to the neighbour if it was pulled far or quickly, and back
/// otherwise. Only the pages in view are drawn.
/// </summary>
public sealed class PagingManager(float pageWidth)
{
    private const float MoveDuration = 0.5f;
    private const float LongSwipe = 0.5f;
    private const float FastSwipe = 0.07f;
    private const float FastSwipeThreshold = 0.3f;

    private readonly List<PageItem> _pageItems = [];
    private readonly List<Tween> _tweens = [];
    private (int Left, int Right) _visible = (-1, -1);
    private float _firstDragX;
    private double _beginDragTime;

    public event Action<int>? PageChanged;

    /// <summary>Whether fingers move the pages.</summary>
    public bool IsEnabled { get; set; } = true;

    public void AddPageItem(PageItem item)
    {
        item.Join(this, _pageItems.Count);
        _pageItems.Add(item);
    }

    public void OpenPage(int pageIndex)
    {
        Place(pageIndex, shift: 0);
        ShowPagesAt(pageIndex);
        PageChanged?.Invoke(pageIndex);
    }

    public void OpenPageSlowly(int lastPageIndex, int pageIndex) => MoveTo(pageIndex, lastPageIndex);

    public void OnBeginDrag(float x, int pageIndex)
    {
        if (!IsEnabled)
            return;
        StopMoving();
        (_firstDragX, _beginDragTime) = (x, Stage.Clock.UnscaledTime);
    }

    public void OnDrag(float x, int pageIndex)
    {
        if (!IsEnabled)
            return;
        Place(pageIndex, x - _firstDragX);
        ShowPagesAt(PositionOf(pageIndex, x - _firstDragX));
    }

    /// <summary>Returns the page that is shown from now on.</summary>
    public int OnEndDrag(float x, int pageIndex)
    {
        if (!IsEnabled)
            return pageIndex;
        var way = x - _firstDragX;
        var part = MathF.Abs(way) / pageWidth;
        var isFast = part > FastSwipe && Stage.Clock.UnscaledTime - _beginDragTime < FastSwipeThreshold;
        var target = pageIndex;
        if (part > LongSwipe || isFast)
            target = Math.Clamp(way > 0 ? pageIndex - 1 : pageIndex + 1, 0, _pageItems.Count - 1);
        Place(pageIndex, way);
        MoveTo(target, PositionOf(pageIndex, way));
        return target;
    }

    // Slower than the finger, so that a drag never shows more than the page itself and its neighbour.
    private float PositionOf(int pageIndex, float way) => pageIndex - way / (pageWidth * _pageItems.Count);

    private void MoveTo(int pageIndex, float from)
    {
        StopMoving();
        foreach (var item in _pageItems)
        {
            var page = item.Page;
            _tweens.Add(Tween.To(page.Offset.X, pageWidth * (item.PageIndex - pageIndex), MoveDuration, x => page.Offset = new(x, 0)).Ease(Ease.OutCubic).Unscaled().Of(page));
        }

        _tweens.Add(Tween.To(from, pageIndex, MoveDuration, ShowPagesAt).Unscaled().LinkTo(_pageItems.FirstOrDefault()));
        PageChanged?.Invoke(pageIndex);
    }

    private void StopMoving()
    {
        _tweens.ForEach(static tween => tween.Kill());
        _tweens.Clear();
    }

    private void Place(int pageIndex, float shift)
    {
        foreach (var item in _pageItems)
            item.Page.Offset = new(pageWidth * (item.PageIndex - pageIndex) + shift, 0);
    }

    private void ShowPagesAt(float position)
    {
        var visible = ((int)position, (int)MathF.Ceiling(position));
        if (visible == _visible)
            return;
        _visible = visible;
        foreach (var item in _pageItems)
            item.Page.Alpha = item.PageIndex == visible.Item1 || item.PageIndex == visible.Item2 ? 1 : 0;
    }
}

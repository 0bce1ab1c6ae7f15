using Oravine.Game.Interface.Widgets.Paging;

namespace Oravine.Game.Home.Banners.Views;

/// <summary>The cells of a carousel: how one is made, and how large it is.</summary>
public sealed record BannerScrollerParams(Func<Vector2, BannerItemView> ItemPrefab, Vector2 ItemSize)
{
    /// <summary>Room for a wide card of the store, with the label on its edge and its shadow.</summary>
    public static readonly BannerScrollerParams Default = new(size => new(size), new(1045, 450));
}

/// <summary>Shows one banner at a time. It snaps to a banner after a swipe, and tells on which one it has come to rest.</summary>
public sealed class BannerScrollerView : Component, IUpdate
{
    private const int ScrollSettleDebounceMs = 150;
    private const float SnapSeconds = 0.25f;
    private const float DotsHeight = 36;

    // A swipe of this part of a banner turns to the next.
    private const float SwipeShare = 0.12f;

    private readonly RecyclingList _list;
    private IReadOnlyList<BannerViewData> _data = [];
    private IReadOnlyList<BannerViewData>? _pendingBanners;
    private int _lastSettledIndex = -1;
    private float? _secondsUntilSettled;
    private float _dragStart;
    private Tween? _snap;
    private bool _isInitialized;

    public BannerScrollerView(BannerScrollerParams parameters)
    {
        var size = parameters.ItemSize;
        var dots = new Row(14, "Dots") { Dock = Side.Bottom, Size = new(size.X, DotsHeight) };
        _list = new(() => parameters.ItemPrefab(size), UpdateCell, Axis.Horizontal, "Banner list") { Dock = Side.Top, Size = size, RowLength = size.X, Spacing = 0 };
        _list.Add(new PaginationDotsView(dots));
        _list.RowRecycled += static (cell, _) => ((BannerItemView)cell).Deinitialize();
        _list.Moved += OnScrollPositionChanged;
        _list.DragBegan += OnDragBegan;
        _list.DragEnded += OnDragEnded;
        Carousel = new Slot("Carousel") { Size = size with { Y = size.Y + DotsHeight }, Content = [_list, dots, this] };
    }

    public event Action<int>? OnBannerSettled;

    public event Action<int>? OnBannerClicked;

    public Element Carousel { get; }

    private float Position => _data.Count > 1 ? _list.NormalizedPosition.X * (_data.Count - 1) : 0;

    private int CurrentItemIndex => Math.Clamp((int)MathF.Round(Position), 0, Math.Max(_data.Count - 1, 0));

    /// <summary>Shows these from the first on, which counts as seen. Before the carousel's first frame only the latest list is kept.</summary>
    public void SetBanners(IReadOnlyList<BannerViewData> banners)
    {
        (_lastSettledIndex, _pendingBanners) = (-1, [.. banners]);
        if (_isInitialized)
            ApplyPendingBanners();
    }

    public void Update()
    {
        if (_secondsUntilSettled == null || (_secondsUntilSettled -= Stage.Clock.UnscaledDelta) > 0)
            return;
        _secondsUntilSettled = null;
        var index = CurrentItemIndex;
        // The wheel leaves the list anywhere.
        if (!_list.IsDragged && MathF.Abs(Position - index) > 0.001f)
            SnapTo(index);
        Settle(index);
    }

    protected override void OnStart()
    {
        _isInitialized = true;
        ApplyPendingBanners();
    }

    private void ApplyPendingBanners()
    {
        if (_pendingBanners == null)
            return;
        (_data, _pendingBanners) = (_pendingBanners, null);
        _snap?.Kill();
        _list.Show(_data.Count);
        Settle(0);
    }

    private void Settle(int index)
    {
        if (_data.Count == 0 || index == _lastSettledIndex)
            return;
        _lastSettledIndex = index;
        OnBannerSettled?.Invoke(index);
    }

    private void UpdateCell(Element cell, int index) => ((BannerItemView)cell).Initialize(_data[index].Visual, () => OnBannerClicked?.Invoke(index));

    private void OnScrollPositionChanged() => _secondsUntilSettled = ScrollSettleDebounceMs / 1000f;

    private void OnDragBegan()
    {
        _snap?.Kill();
        _dragStart = Position;
    }

    private void OnDragEnded() => SnapTo((Position - _dragStart) switch
    {
        > SwipeShare => (int)MathF.Ceiling(Position - SwipeShare),
        < -SwipeShare => (int)MathF.Floor(Position + SwipeShare),
        _ => CurrentItemIndex,
    });

    private void SnapTo(int index)
    {
        _snap?.Kill();
        _snap = _list.ScrollTo(index, SnapSeconds);
    }
}

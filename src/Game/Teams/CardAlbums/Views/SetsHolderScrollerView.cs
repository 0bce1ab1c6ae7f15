using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The carousel of sets. It turns one page at a time and goes round; three pages take turns in showing all sets.</summary>
public sealed class SetsHolderScrollerView : Element, IBeginDrag, IDrag, IEndDrag
{
    private const float InitialScrollDuration = 0.15f;
    private const float MinScrollVelocity = 6000;
    private const int ElementsInScreen = 3;

    private readonly SetPopupViewHolder[] _holders = [.. Enumerable.Range(0, ElementsInScreen).Select(_ => new SetPopupViewHolder())];
    private List<SetViewData> _sets = [];
    private Tween? _movement;

    // In pages, and never wrapped: item 6 of six sets shows the first one.
    private float _scroll;
    private int _settledItem;
    private int _targetItem;
    private float _lastStep;
    private bool _isDragging;

    public SetsHolderScrollerView() : base("Carousel")
    {
        (Inset, Tappable) = (default, true);
        Content = [.. _holders];
    }

    /// <summary>The set with this position is in the middle now.</summary>
    public event Action<int>? SetScreenChanged;

    /// <summary>The carousel has left the set with this position.</summary>
    public event Action<int>? SetScreenSnapped;

    public bool CanDrag { get; set; } = true;

    public SetPopupView MidPage => HolderOf(MidItemIndex).Page;

    private static float ItemSize => MathF.Max(Display.Size.X, Display.Width);

    private int MidItemIndex => (int)MathF.Round(_scroll);

    public void Initialize(SetsHolderViewData data)
    {
        _sets = data.Sets;
        _scroll = _settledItem = _targetItem = Math.Max(0, _sets.FindIndex(set => set.Position == data.CurrentSetPosition));
        MoveTo(_scroll);
    }

    public void ScrollRight() => Turn(ClickedArrow.Right, 1);

    public void ScrollLeft() => Turn(ClickedArrow.Left, -1);

    public void ReturnCards() => Array.ForEach(_holders, holder => holder.Page.ReturnCards());

    public void OnBeginDrag(PointerEvent e) => (_isDragging, _lastStep) = (CanDrag && _movement is not { IsActive: true }, 0);

    public void OnDrag(PointerEvent e)
    {
        if (!_isDragging)
            return;

        var scroll = _settledItem + Math.Clamp((e.PressPosition.X - e.Position.X) / ItemSize, -1, 1);
        _lastStep = scroll == _scroll ? _lastStep : scroll - _scroll;
        MoveTo(scroll);
    }

    /// <summary>However short the swipe, it goes on to the next page in the direction of its last move.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        if (!_isDragging)
            return;

        _isDragging = false;
        SignalBus.Get<SetNavigationClickedSignal>().Invoke(ClickedArrow.None, SetAt(_settledItem));
        var item = (int)(_lastStep > 0 ? MathF.Ceiling(_scroll) : MathF.Floor(_scroll));
        Glide(item, MathF.Max(InitialScrollDuration, MathF.Abs(item - _scroll) * ItemSize / MinScrollVelocity));
    }

    private static int GetWrappedIndex(int index, int count) => (index % count + count) % count;

    private SetViewData SetAt(int item) => _sets[GetWrappedIndex(item, _sets.Count)];

    private SetPopupViewHolder HolderOf(int item) => _holders[GetWrappedIndex(item, _holders.Length)];

    // A tap during a turn counts: the turn ends at once, and the next begins.
    private void Turn(ClickedArrow arrow, int step)
    {
        if (_isDragging)
            return;

        _movement?.Kill();
        OnSetScreenSnapped();
        SignalBus.Get<SetNavigationClickedSignal>().Invoke(arrow, SetAt(_settledItem));
        Glide(_settledItem + step, InitialScrollDuration);
    }

    private void Glide(int item, float seconds)
    {
        _targetItem = item;
        _movement = Tween.To(_scroll, item, seconds, MoveTo).Ease(Ease.OutQuad).Unscaled().LinkTo(this).OnComplete(OnSetScreenSnapped);
    }

    private void MoveTo(float scroll)
    {
        var before = MidItemIndex;
        _scroll = scroll;
        for (var item = MidItemIndex - 1; item <= MidItemIndex + 1; item++)
        {
            var holder = HolderOf(item);
            (holder.Offset, holder.Active) = (new((item - scroll) * ItemSize, 0), MathF.Abs(item - scroll) < 1);
            if (holder.Active)
                holder.UpdateView(SetAt(item));
        }

        if (MidItemIndex != before)
            SetScreenChanged?.Invoke(SetAt(MidItemIndex).Position);
    }

    private void OnSetScreenSnapped()
    {
        MoveTo(_targetItem);
        if (_targetItem == _settledItem)
            return;

        SetScreenSnapped?.Invoke(SetAt(_settledItem).Position);
        _settledItem = _targetItem;
        SignalBus.Get<SetFocusedSignal>().Invoke("set_page", SetAt(_settledItem));
    }

    private sealed class SetPopupViewHolder : Element
    {
        public SetPopupViewHolder() : base("Holder") => Add(Page.Panel);

        public SetPopupView Page { get; } = new();

        public void UpdateView(SetViewData data)
        {
            Page.Initialize(data);
            Page.UpdateCards().Forget();
        }
    }
}

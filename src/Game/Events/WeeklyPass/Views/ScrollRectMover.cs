using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>
/// A list that grows from the foot of its window upwards, and brings any of its elements to the middle: at once or with
/// a slide. An index beyond the last element begins anew at the first.
/// </summary>
public sealed class ScrollRectMover : ScrollArea
{
    private ScrollRectMoverAnimationOptions _scrollRectMoverAnimationOptions = new();
    private IReadOnlyList<Element> _childTransforms = [];
    private bool _isInitialized;
    private Tween? _movementTween;

    public ScrollRectMover(Element content) : base(Axis.Vertical, "Steps")
    {
        content.Dock = Side.Bottom;
        Add(content);
        Add(new Listener(this));
    }

    /// <summary>During a slide the player's finger moves nothing.</summary>
    public bool IsAnimating { get; private set; }

    /// <param name="elements">In the order of their indexes.</param>
    public void Initialize(ScrollRectMoverAnimationOptions options, IReadOnlyList<Element> elements) =>
        (_scrollRectMoverAnimationOptions, _childTransforms, _isInitialized) = (options, elements, true);

    /// <summary>The next activation takes its elements anew.</summary>
    public void Reset() => _isInitialized = false;

    public void Activate(ScrollRectMoverAnimationOptions options, IReadOnlyList<Element> elements)
    {
        if (!_isInitialized)
            Initialize(options, elements);
        (IsAnimating, Active) = (false, true);
    }

    public void Deactivate()
    {
        _movementTween?.Kill();
        (IsAnimating, Active) = (false, false);
    }

    /// <summary>The content's offset with which the element stands in the middle, as far as the content reaches.</summary>
    public Vector2 GetAnchorPositionForTargetElement(Element selection)
    {
        var (view, content) = (Rect.Height, Scrolled!.Rect);
        var middle = selection.Position.Y + selection.Rect.Center.Y - content.Bottom - view / 2;
        return new(0, middle < 0 ? 0 : -MathF.Min(middle, content.Height - view));
    }

    public void SetToNthElement(int index)
    {
        if (!IsVertical || _childTransforms.Count == 0)
            return;
        Settle();
        MoveTo(GetAnchorPositionForTargetElement(ElementAt(index)));
    }

    /// <returns>The seconds that the slide takes.</returns>
    public float MoveToNthElement(int prev, int current)
    {
        if (_childTransforms.Count == 0)
            return 0;
        Settle();
        var (from, to) = (GetAnchorPositionForTargetElement(ElementAt(prev)), GetAnchorPositionForTargetElement(ElementAt(current)));
        var seconds = _scrollRectMoverAnimationOptions.moveAnimationDuration;
        IsAnimating = true;
        _movementTween = Tween.To(from.Y, to.Y, seconds, y => MoveTo(to with { Y = y })).OnComplete(() => IsAnimating = false).Of(this);
        return seconds;
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        if (!IsAnimating)
            base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (!IsAnimating)
            base.OnEndDrag(e);
    }

    private Element ElementAt(int index) => _childTransforms[index % _childTransforms.Count];

    private void Settle()
    {
        _movementTween?.Kill();
        IsAnimating = false;
        StopMovement();
        Layout.Rebuild(Scrolled!);
    }

    /// <summary>The rows of a pop-up that has closed are gone.</summary>
    private sealed class Listener(ScrollRectMover mover) : Component
    {
        protected override void OnCreate() => Subscriptions.Of(this).On(SignalBus.Get<OnQiroPassCompleteSignal>(), mover.Reset);
    }
}

using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads;

/// <summary>A banner has come or gone.</summary>
public sealed class BannerSpaceChangedSignal : Signal;

/// <summary>Lifts its element by as much as a banner takes at the foot of the display, so that the banner covers no control.</summary>
/// <remarks>It moves the pivot, which leaves the element's offset to its own animations.</remarks>
public sealed class BannerSpace : Component
{
    private readonly Subscriptions _subscriptions = new();
    private Vector2 _restingPivot;

    /// <summary>0 without a banner.</summary>
    public static float Height
    {
        get;
        set
        {
            field = value;
            SignalBus.Get<BannerSpaceChangedSignal>().Invoke();
        }
    }

    private Element Element => (Element)Owner;

    protected override void OnCreate() => _restingPivot = Element.Pivot;

    protected override void OnEnable()
    {
        _subscriptions.On<BannerSpaceChangedSignal>(Lift);
        Lift();
    }

    protected override void OnDisable() => _subscriptions.Clear();

    private void Lift() => Element.Pivot = _restingPivot - new Vector2(0, Height / Element.Size.Y);
}

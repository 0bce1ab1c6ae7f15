namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>"+100", floating for a moment where a gift starts.</summary>
public sealed class AmountAnimation : Element
{
    private const float WayToTarget = 1f / 30;

    private readonly Label _text = new() { Inset = default, Style = Lettering.On(Palette.Umber, 96) };
    private Sequence? _sequence;

    public AmountAnimation() : base("Earned amount")
    {
        Size = new(600, 120);
        Add(_text);
        // In front of the pieces that start where it stands.
        Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.Rewards, Order = 1, CatchesTaps = false });
    }

    private static CollectibleAnimationOptions Options => CollectibleAnimationOptions.Shipped;

    public void SetPosition(Vector3 point) => (WorldPosition, Scale) = (new(point.X, point.Y, 0), Vector3.One);

    /// <returns>How long it shows.</returns>
    public float StartAnimation(Vector3 target, int index, int amount, float delay) =>
        Play(target, amount.ToString(), Options.DelayPerCoin * (index + 1) + delay);

    public void StartAnimation(Vector3 target, string amountText) => Play(target, amountText, delay: 0.3f);

    private float Play(Vector3 target, string amount, float delay)
    {
        _sequence?.Kill();
        (_text.Text, Scale, Alpha) = ($"+{amount}", Vector3.Zero, 0);
        var end = Vector3.Lerp(WorldPosition, target with { Z = WorldPosition.Z }, WayToTarget);
        _sequence = new Sequence()
            .Append(this.ScaleTo(1, Options.ScaleDuration))
            .Append(this.FadeTo(1, Options.ScaleDuration))
            .Insert(0.02f, this.MoveToWorld(end, Options.MoveDuration).Ease(Options.AnimationCurve));
        _sequence.Insert(_sequence.Duration - 0.35f, this.ScaleTo(0, 0.2f))
            .Delay(delay).OnComplete(() => CollectibleAnimationManager.Instance.AmountPool.DestroyObject(this)).Unscaled().Of(this);
        return _sequence.Duration;
    }
}

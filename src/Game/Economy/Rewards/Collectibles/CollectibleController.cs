using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>A gift that is neither coins, lives nor an event currency has reached its place.</summary>
public sealed class CollectibleArrivedSignal : Signal<GiftData>;

/// <summary>The picture of a gift on its way to where the player will find it.</summary>
public class CollectibleController : Element
{
    public const float OwnSize = 160;

    private const float MoveStart = 0.02f;

    private readonly Label _amountText = new("", "Amount")
    {
        Anchor = Side.Bottom, Size = new(260, 64), Style = Lettering.On(Palette.Deep, 52),
    };

    private Sequence? _sequence;

    public CollectibleController() : base("Collectible")
    {
        Size = new(OwnSize);
        Content = [Picture, _amountText];
    }

    public CollectibleParams Params { get; private set; } = null!;

    public bool IsFlying => _sequence is { IsActive: true };

    protected Picture Picture { get; } = new(name: "Picture") { Inset = default, KeepShape = true, Shadow = 8 };

    protected CollectibleAnimationOptions Options { get; private set; } = null!;

    protected virtual float FlightSeconds => LobbyAnimationConfigData.DefaultReward.animationDuration / Options.CoinsAnimationsSpeedMultiplier;

    /// <summary>How long each piece of a gift waits after the one before it.</summary>
    protected virtual float SecondsBetweenPieces => 0;

    protected virtual float LastScale => Options.LastScale;

    public virtual void Initialize(CollectibleParams collectibleParams, CollectibleAnimationOptions options)
    {
        (Params, Options, Scale) = (collectibleParams, options, Vector3.One);
        Show(collectibleParams.giftData);
    }

    public virtual void CloseAmountText() => _amountText.Active = false;

    /// <returns>How long it takes once the delay is over.</returns>
    public virtual float StartAnimation(float delay)
    {
        var scale = Params.useLocalSize ? Scale.X : Params.targetWorldSize.X / Size.X;
        var from = Params.screenPositionStart with { Z = Params.targetZPosition } + new Vector3(1.5f * Scatter(), Scatter(), 0);
        var start = delay + SecondsBetweenPieces * (Params.order + 1);
        var seconds = FlightSeconds;

        _sequence?.Kill();
        (WorldPosition, Scale, Alpha) = (from, new(Options.StartAnimationWithScale0 ? 0 : scale), 0);
        _sequence = new Sequence()
            .InsertCallback(start, () => Alpha = 1)
            .Insert(start, this.ScaleTo(scale, Options.ScaleDuration).Ease(Ease.OutBack))
            .InsertCallback(start + MoveStart, PlaySound)
            .Insert(start + MoveStart, Move(from, Params.screenPositionEnd with { Z = from.Z }, seconds).Ease(Options.AnimationCurve))
            .Insert(start + seconds / 2, this.ScaleTo(scale * LastScale, seconds / 2))
            .OnComplete(Arrive).Unscaled().Of(this);
        return _sequence.Duration - delay;
    }

    /// <summary>Arrives now, with all that follows from it.</summary>
    public void Complete()
    {
        if (IsFlying)
            _sequence!.Complete();
    }

    public Task WaitForAnimationAsync() => _sequence?.Finished() ?? Task.CompletedTask;

    protected virtual void Show(GiftData gift)
    {
        Picture.Art = GiftLook.IconOf(gift);
        SetAmountText(gift.giftType.IsTime() ? GiftLook.AmountOf(gift) : $"x{gift.amount}");
    }

    protected void SetAmountText(string text) => _amountText.Text = text;

    protected virtual void PlaySound() => SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusAppear);

    protected virtual Tween Move(Vector3 from, Vector3 to, float seconds) => this.MoveToWorld(to, seconds);

    protected virtual void Arrive()
    {
        Destroy();
        SignalBus.Get<CollectibleArrivedSignal>().Invoke(Params.giftData);
        EventManager.InvokeCollectibleArrived();
    }

    private float Scatter() => float.Lerp(Options.MinPositionDistance, Options.MaxPositionDistance, Dice.Apart.NextSingle());
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>One gift with its amount, that jumps out of a chest to its place.</summary>
public sealed class ClaimableObjectController : Element
{
    public const float Width = 270;
    public const float Height = 280;

    private const float FlightSeconds = 0.5f;
    private const float Jump = 120;

    public ClaimableObjectController(GiftData gift) : base("Gift")
    {
        (Size, Alpha) = (new(Width, Height), 0);
        Content =
        [
            new Picture(GiftLook.IconOf(gift)) { Dock = Side.Top, Size = new(196), Shadow = 10 },
            new Label(GiftLook.AmountOf(gift), "Amount") { Dock = Side.Bottom, Size = new(Width, 84), Style = Lettering.On(Palette.Deep, 68) },
        ];
    }

    /// <summary>Flies from somewhere in the world to where the gift stands now.</summary>
    public void ActivateWithAnimation(Vector3 from, float delay)
    {
        var last = WorldPosition;
        var peak = Vector3.Lerp(from, last, 0.6f) with { Y = MathF.Max(from.Y, last.Y) + Jump };
        (WorldPosition, Scale) = (from, new(0.3f));
        this.FadeTo(1, 0.12f).Delay(delay).Unscaled();
        this.ScaleTo(1, FlightSeconds).Ease(Ease.OutBack).Delay(delay).Unscaled();
        this.MoveAlong([peak, last], FlightSeconds).Ease(Ease.OutSine).Delay(delay).Unscaled()
            .OnStart(() => SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear));
    }
}

using System.Numerics;
using Oravine.Engine.Interface;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Interface.Screens.Winning;

/// <summary>Coins that jump out of one place and land in another, one after the other.</summary>
internal static class CoinFlight
{
    private const int Coins = 8;
    private const float Seconds = 0.55f;
    private const float Apart = 0.05f;

    /// <param name="layer">Holds the coins while they fly.</param>
    public static void Play(Element layer, Element from, Element to)
    {
        var (start, end) = (from.WorldPosition, to.WorldPosition);
        for (var i = 0; i < Coins; i++)
        {
            // They spread like a fan before they find their way.
            var angle = (i - (Coins - 1) / 2f) * 0.28f;
            var peak = start + new Vector3(MathF.Sin(angle) * 320, 180 + MathF.Cos(angle) * 170, 0);
            var coin = new Picture("icons/coin") { Size = new(96), Scale = default, Tappable = false };
            layer.Add(coin);
            coin.WorldPosition = start;
            coin.ScaleTo(1, 0.15f).Delay(i * Apart).Unscaled();
            coin.MoveAlong([peak, end], Seconds).Ease(Ease.InOutQuad).Delay(i * Apart).Unscaled().OnComplete(() =>
            {
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived);
                coin.Destroy();
            });
        }

        to.PunchScale(new(0.12f), Coins * Apart + 0.2f, swings: 6).Delay(Seconds).Unscaled();
    }
}

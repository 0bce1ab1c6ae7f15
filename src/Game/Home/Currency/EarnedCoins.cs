using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Home.Currency;

/// <summary>
/// Shows the coins that were earned as they fly to their counter. They are the player's already; the counter leaves out
/// those that have yet to land.
/// </summary>
internal sealed class EarnedCoins(CoinVisualizer counter) : Component
{
    private const int Most = 7;
    private const float SecondsBetween = 0.07f;
    private static readonly Vector3 AboveSource = new(0, 150, 0);

    private readonly MergeCoinParticleController _amount = new();
    private int _inFlight;

    /// <summary>Lets all coins fly that the player has not seen arrive.</summary>
    /// <param name="from">Where they were earned, in the world.</param>
    public void Fly(Vector3 from)
    {
        var earned = Base.PlayerData.PlayerData.Instance.model.coinQueue - _inFlight;
        if (earned <= 0)
            return;

        _inFlight += earned;
        _amount.StartAnimation(earned, from + AboveSource);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
        var pieces = Math.Min(Most, earned);
        for (var i = 0; i < pieces; i++)
        {
            // The last one brings what the others leave.
            var share = i < pieces - 1 ? earned / pieces : earned - earned / pieces * (pieces - 1);
            Tween.Call(i * SecondsBetween, () => Launch(from, share)).LinkTo(this);
        }
    }

    protected override void OnCreate() => Owner.Add(_amount);

    private void Launch(Vector3 from, int share) => RewardFlight.Launch(this, "icons/coin", from, counter.Pill.Icon, () =>
    {
        _inFlight -= share;
        Base.PlayerData.PlayerData.GetFromCoinQueue(share);
        EventManager.InvokeCoinArrived();
    });
}

/*
 * Runs the two reward shows of a step and the bubble with the coin amount. For coins it loads a
 * particle template, sends the coins to the win screen's counter and releases them after a fixed
 * time. For a gift it raises and fades the holder while a tick fades in. The holder and the tick
 * belong to whoever constructs this element and are changed in place, so InitializeForGift has to
 * restore the holder before it is used for another gift.
 */
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Plays the reward of one step: coins that fly to the win screen's counter, or a gift that rises and leaves a tick.</summary>
public sealed class WinStreakRewardAnimatorManager : Element
{
    private const float ShowSeconds = 1;

    private static readonly Vector2 RewardHoverCoordinate = new(0, 130);
    private static readonly AddressableAsset ParticleAssetNormalSequence = new(WinStreakCoinFlight.NormalTemplate);
    private static readonly AddressableAsset ParticleAssetQiroMaster = new(WinStreakCoinFlight.LeagueTemplate);

    private readonly Label _coinAmountText = new(name: "Amount bubble") { Size = new(260, 90), Style = Lettering.On(Tone.Yellow, 72), Alpha = 0 };
    private readonly WinStreakRewardHoverAnimationConfig _hoverAnimationConfig = new();
    private readonly Element _rewardContainer;
    private readonly Picture _tick;
    private IAssetManager _assetManager = null!;

    public WinStreakRewardAnimatorManager(Element rewardContainer, Picture tick) : base("Reward animation")
    {
        (_rewardContainer, _tick) = (rewardContainer, tick);
        Add(_coinAmountText);
    }

    [Inject]
    public void Inject(IAssetManager assetManager) => _assetManager = assetManager;

    public void InitializeForGift()
    {
        // The rise leaves the holder lifted and transparent. The holder and the tick have tweens
        // of their own, so both are stopped before the holder is put back. The tick's alpha is
        // left to whoever shows it next.
        Tweens.Kill(_rewardContainer);
        Tweens.Kill(_tick);
        (_rewardContainer.Offset, _rewardContainer.Alpha) = (default, 1);
    }

    public Task PlayCoinAnimation(WinScreenCoinCurrencyAnimationController counter) =>
        PlayCoinAnimationBasedOnGameSequence(PlayerData.QiroMasterJoined() ? ParticleAssetQiroMaster : ParticleAssetNormalSequence, counter);

    public async Task PlayCoinAnimationBasedOnGameSequence(AddressableAsset asset, WinScreenCoinCurrencyAnimationController counter)
    {
        // Without an instance the task ends at once, with no wait and no coins at the counter.
        if ((await _assetManager.InstantiateAsync(asset, new(nameof(WinStreakRewardAnimatorManager)), this)).Result is not { } coins)
            return;
        // Hooked up before Play, so that no callback raised during the flight is missed.
        coins.Get<AnimationCallBackModule>()?.CallBackAction += counter.PlayCoinEarnAnimation;
        (coins as WinStreakCoinFlight)?.Play(counter.Target);
        // The coins must outlive their flight, so the release waits; the wait ignores the time
        // scale.
        await Wait.UnscaledSeconds(ShowSeconds);
        _assetManager.Release(coins);
    }

    public Task PlayCoinAmountBubbleAnimation(float delay, int amount)
    {
        (_coinAmountText.Text, _coinAmountText.Offset) = ($"+{Localisation.Number(amount)}", default);
        // With a delay of 0.1 the bubble rises from 0.1 to 1.1 seconds and fades out from 0.85 to
        // 1.1. It ends at alpha 0, ready for the next call.
        return new Sequence()
            .Insert(delay, _coinAmountText.FadeTo(1, 0.15f))
            .Insert(delay, _coinAmountText.SlideTo(RewardHoverCoordinate, ShowSeconds).Ease(Ease.OutCubic))
            .Insert(delay + ShowSeconds - 0.25f, _coinAmountText.FadeTo(0, 0.25f))
            .Unscaled().Of(this).Finished();
    }

    public Task PlayRewardHoverAnimation()
    {
        var times = _hoverAnimationConfig;
        Tweens.Kill(_rewardContainer);
        // With the default times the holder rises from 0.1 to 0.6 seconds, rests until 0.8 and is
        // gone at 1.05. The tick starts at 0.1, waits 0.3 and is full at 0.65, while the gift is
        // still there.
        return new Sequence()
            .Interval(times.AnimationStartDelay)
            .Callback(PlayChangeTickAnimation)
            .Append(_rewardContainer.SlideTo(RewardHoverCoordinate, times.HoverDuration).Ease(Ease.OutBack))
            .Interval(times.RewardFadeOutDelayDuration)
            .Append(_rewardContainer.FadeTo(0, times.RewardFadeOutDuration))
            .Unscaled().Of(_rewardContainer).Finished();
    }

    public void PlayChangeTickAnimation()
    {
        Tweens.Kill(_tick);
        (_tick.Active, _tick.Alpha) = (true, 0);
        // The TickFadeOut times drive a fade in here: the tick goes from 0 to 1.
        _tick.FadeTo(1, _hoverAnimationConfig.TickFadeOutDuration).Delay(_hoverAnimationConfig.TickFadeOutDelayDuration).Unscaled();
    }
}

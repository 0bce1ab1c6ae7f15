using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Reviews;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.Winning;

/// <summary>
/// Celebrates a won level: what it brought, the chests that it filled, the streak, and the way on. It only shows; the
/// player has it all already. A tap brings in at once what is still to come.
/// </summary>
public sealed partial class WinScreen : Screen, IWinScreen
{
    public const string Name = "WinScreen";

    private const float FadeSeconds = 0.2f;

    // A streak event adds steps, so the sequence plays faster.
    private const float FastSpeed = 1 / 0.66f;

    private WinScreenArguments _screenArguments = null!;
    private Tween? _turning;
    private float _speed;
    private bool _isHurried;
    private bool _isLeaving;

    private static WinScreenLifeSystemAnimationsConfigSo Times => WinScreenLifeSystemAnimationsConfigSo.Default;

    private static bool IsRewardedAdsV2Enable => ServiceLocator.Get<IRewardedAdsService>() is { IsFeatureActive: true };

    /// <summary>Where there is no next level yet, the lobby says so.</summary>
    private bool LeadsToNextLevel =>
        _screenArguments.WinScreenAction == WinScreenAction.GoToNextLevel && PlayButtonLogic.State == LobbyButtonState.Normal;

    private IReadOnlyList<GiftData> ContentChestGifts => _screenArguments.ChestGift is { } gift ? [gift] : [];

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _screenArguments = (WinScreenArguments)screenArguments!;
        (_isLeaving, _isHurried) = (false, false);
        MusicManager.Instance?.StopGameMusic();
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        Prepare();
        Tell(9, "win_screen_prepare");
        CanvasGroup.Alpha = 0;
        Confetti.Play();
        _turning = Rays.TurnBy(new(0, 0, 360), 90).Ease(Ease.Linear).Loops(-1).Unscaled();
        ShowEarnings(Sequence!);
    }

    /// <summary>Brings everything in at once.</summary>
    public void Hurry()
    {
        if (Sequence is not { IsActive: true } || (!_isHurried && Sequence.Elapsed < Times.HurryDelay))
            return;
        _isHurried = true;
        Sequence.Complete();
    }

    public void FadeOutScreen() => Content.FadeTo(0, FadeSeconds).Unscaled();

    public void FadeInScreen() => Content.FadeTo(1, FadeSeconds * 2).Unscaled();

    public void OnContinueButtonDown()
    {
        if (!LeadsToNextLevel)
        {
            OnHomeButtonDown();
        }
        else if (TryLeave())
        {
            Tell(16, "win_screen_continue_button");
            Leave("ContinueWinScreen", new ContinueCommand(skipPreBoosterPopup: false, playFtueMoveInAnimation: false).Execute);
        }
    }

    public void OnHomeButtonDown()
    {
        if (!TryLeave())
            return;
        if (PlayerData.Progress == 2)
            SignalBus.Get<FtueStepCompletedAnalyticSignal>().Invoke(new("forced_return_to_lobby_meta_open", FtueEventType.DefaultEvent));
        Tell(16, "win_screen_home_button");
        Leave("HomeWinScreen", new ReturnToLobbyCommand(ButtonLocation.Other, LevelState.LevelWon).Execute);
    }

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown()
    {
        Tell(17, "win_screen_claim_button");
        Coins.AddCoinsSequentially(RewardedClaimButton.Grant(_screenArguments.CoinReward.Total), 1, Times.CurrencyCountDuration, Ease.Linear);
    }

    /// <summary>The coins of the newer offer are the player's already, too.</summary>
    public void OnRewardedAdsShown()
    {
        RewardedAds.Deactivate();
        Coins.AddCoinsSequentially(RewardedAds.CoinsAmount, 1, Times.CurrencyCountDuration, Ease.Linear);
    }

    protected override void OnClosing()
    {
        RewardedAds.Deactivate();
        ContinueButton.Deactivate();
        LevelChest.Deactivate();
        ContentChest.Deactivate();
        WinStreak.Deactivate();
        ServiceLocator.Get<IAdsManager>()?.ShowBanner();
        Confetti.Stop();
        _turning?.Kill();
    }

    // The first tap counts. A second one must not take the player past a level.
    private bool TryLeave() => !_isLeaving && (_isLeaving = true);

    /// <summary>What an event shows between two levels has its turn first.</summary>
    private void Leave(string source, Action leave)
    {
        var shown = ServiceLocator.Get<IBetweenLevelsEventsProvider>()?.ShowEvent(source) ?? -1;
        Interstitials.Leave(InterstitialAdTrigger.LevelWin, Go, shown);

        void Go()
        {
            leave();
            // Without lives the player may come back here.
            _isLeaving = false;
        }
    }

    private void Prepare()
    {
        Content.Alpha = 1;
        RewardedClaimButton.Deactivate();
        RewardedAds.Deactivate();
        ContinueButton.Prepare("CONTINUE", isVisible: true);
        foreach (var part in (Element[])[DifficultyText, Cup, HomeButton])
            (part.Alpha, part.CatchesTaps) = (0, false);
        HomeButton.Active = LeadsToNextLevel;
        DifficultyText.Text = DifficultyLook.NameOf(_screenArguments.Difficulty);
        Congrats.Prepare();
        Expert.Hide();
        Coins.Prepare();
        Cups.Prepare();
        Cups.Active = _screenArguments.CupReward.Total > 0;
        LevelChest.Prepare(_screenArguments.LevelChestProgress);
        ContentChest.Prepare(_screenArguments.ChestProgress);
        WinStreak.Prepare(this);
        PlaceParts();
        var isFast = WinStreak.Active && ServiceLocator.Get<IWinStreakService>()?.GetWinStreakKind() == WinStreakKind.Calendric;
        _speed = isFast ? FastSpeed : 1;
        Congrats.SetSpeed(letterPopUpTime: isFast ? 0.16f : 0.25f, letterChangeTime: isFast ? 0.04f : 0.05f);
    }

    private void ShowEarnings(Sequence sequence)
    {
        sequence.Speed = _speed;
        var at = Times.CongratsStartTime;
        sequence
            .Insert(0, CanvasGroup.FadeTo(1, FadeSeconds))
            .InsertCallback(at, () =>
            {
                Tell(12, "win_screen_congrats");
                Congrats.Activate(isSoundOn: true);
            })
            .InsertCallback(at + 0.2f, () => Cup.PopIn(0.5f))
            .InsertCallback(at + 0.3f, () => DifficultyText.PopIn());

        at += Times.CurrencyStartTime;
        var (coins, cups, extra) = (_screenArguments.CoinReward, _screenArguments.CupReward, _screenArguments.RemainingTilesGold.Total);
        if (coins.Total + extra > 0)
            Bring(Coins, coins.Amount + extra, 13, "win_screen_currency");
        if (_screenArguments.ExpertLevelReward is { } expertCoins)
            sequence.InsertCallback(at + 0.3f, () => Expert.Show(expertCoins.Total));
        if (cups.Total > 0)
            Bring(Cups, cups.Amount, 14, "win_screen_cup");
        if (coins is { Multiplier: > 1, Amount: > 0 } || cups is { Multiplier: > 1, Amount: > 0 })
        {
            at += Times.MultiplierDelay;
            Multiply(Coins, coins, extra, CoinMultiplication);
            Multiply(Cups, cups, 0, CupMultiplication);
            at += Times.MultiplierDuration;
        }

        at += Times.CurrencyAnimationDuration;
        var filled = at;
        Fill(LevelChest);
        Fill(ContentChest);
        at = filled;
        if (WinStreak.Active)
            sequence.InsertCallback(at, () => WinStreak.PopIn());
        GoOnAfter(sequence, () => LevelChest.ClaimRewards(this, _screenArguments.LevelChestGifts, Times.ChestOpenDelay, OnLevelChestDone));

        void Bring(WinScreenCurrencyContainer shown, int amount, int step, string name)
        {
            sequence.InsertCallback(at, () =>
            {
                Tell(step, name);
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
                shown.PopIn();
            });
            sequence.Insert(at, shown.Count(0, amount, Times.CurrencyCountDuration));
        }

        void Multiply(WinScreenCurrencyContainer shown, AmountReward reward, int more, MultiplicationAnimationController badge)
        {
            if (reward is not { Multiplier: > 1, Amount: > 0 })
                return;
            sequence.InsertCallback(at, badge.SpawnAnimation);
            sequence.Insert(at + Times.MultiplierDuration, shown.Count(reward.Amount + more, reward.Total + more, Times.CurrencyCountDuration));
        }

        void Fill(WinScreenProgressVisualizerController chest)
        {
            if (!chest.Active)
                return;
            sequence.InsertCallback(at, () => chest.PopIn());
            sequence.Insert(at + 0.15f, chest.StartAnimation(Times.GiftProgressDuration));
            filled = at + 0.15f + Times.GiftProgressDuration;
            at += 0.25f;
        }
    }

    private void OnLevelChestDone(bool isChestOpen) => ComeBack(isChestOpen, _screenArguments.LevelChestGifts, () =>
        ContentChest.ClaimRewards(this, ContentChestGifts, Times.ChestOpenDelay, OnContentChestDone));

    private void OnContentChestDone(bool isChestOpen) =>
        ComeBack(isChestOpen, ContentChestGifts, () => WinStreak.PlayAnimation(OnWinStreakDone, Times.ChestOpenDelay));

    private void OnWinStreakDone(bool isChestOpen) => ComeBack(isChestOpen, WinStreak.Gifts, ShowButtons);

    /// <summary>
    /// A chest has covered the screen; who comes back from it sees it again, with the coins that were in it, before it goes on.
    /// </summary>
    private void ComeBack(bool isChestOpen, IReadOnlyList<GiftData> gifts, Action next)
    {
        // The chest may have closed because everything does.
        if (!IsShown)
            return;
        if (!isChestOpen)
        {
            next();
            return;
        }

        FadeInScreen();
        if (gifts.Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount) is > 0 and var coins)
            Coins.AddCoinsSequentially(coins, 1, Times.CurrencyCountDuration, Ease.Linear);
        GoOnAfter(BeginSequence(complete: false).Interval(Times.ChestReturnAnimationsContinueDelay), next);
    }

    private void ShowButtons()
    {
        var sequence = BeginSequence(complete: false)
            .InsertCallback(0, ContinueButton.StartAnimation)
            .InsertCallback(0.1f, () =>
            {
                HomeButton.CatchesTaps = true;
                HomeButton.PopIn();
            })
            .InsertCallback(0.2f, OfferVideo)
            .OnComplete(() =>
            {
                Tell(15, "win_screen_buttons");
                if (IsShown)
                    ServiceLocator.Get<IReviewService>()?.TryShowRateUs();
                AppCycleAnalyticsService.Instance.SendWinScreenOpened(new(
                    _screenArguments.CoinReward.Amount, _screenArguments.CoinReward.Multiplier, Coins.CoinAmount, RewardedAds.CoinsAmount, "levelWon"));
            });
        if (_isHurried)
            sequence.Complete();
    }

    // What follows may begin another sequence, or wait for the player.
    private void GoOnAfter(Sequence sequence, Action next) => sequence.OnComplete(() =>
    {
        if (IsShown)
            next();
    });

    private void OfferVideo()
    {
        if (IsRewardedAdsV2Enable)
            RewardedAds.Activate(_screenArguments.CoinReward.Amount, _screenArguments.Difficulty);
        else
            RewardedClaimButton.Activate("CLAIM_X3");
    }

    private static void Tell(int step, string name) => SignalBus.Get<LevelWinStepSignal>().Invoke(step, name);
}

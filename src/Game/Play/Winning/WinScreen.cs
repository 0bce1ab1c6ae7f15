using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.WinStreak.Views;
using Oravine.Game.Play.Winning.Revamp;

namespace Oravine.Game.Play.Winning;

/// <summary>The older win screen: what the level brought, the chests that it filled, the streak, and the way on.</summary>
public sealed partial class WinScreen : Screen, IWinScreen
{
    public const string Name = "WinScreen";

    private const float CountSeconds = 0.5f;

    private IRewardedAdsService _rewardedAdsService = null!;
    private IGameProgressUtilService _gameProgressUtilService = null!;
    private ILevelChestService _levelChests = null!;
    private IReviewService _reviews = null!;
    private WinScreenExit _exit = null!;
    private WinScreenArguments _screenArguments = null!;

    public bool IsRewardedAdsV2Enable => _rewardedAdsService.IsFeatureActive;

    protected override float FadeAnimationCloseDuration => Times.ScreenCloseFadeAnimationDuration;

    private static WinScreenLifeSystemAnimationsConfigSo Times => WinScreenLifeSystemAnimationsConfigSo.Default;

    [Inject]
    public void Inject(IRewardedAdsService ads, IGameProgressUtilService progress, ILevelChestService levelChests, IReviewService reviews, WinScreenExit exit) =>
        (_rewardedAdsService, _gameProgressUtilService, _levelChests, _reviews, _exit) = (ads, progress, levelChests, reviews, exit);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _screenArguments = (WinScreenArguments)screenArguments!;
        new ChangeAnimationSpeedCommand(Times, _congrats.PopInText).Execute();
        _stage.Open();
        Prepare();
        Tell(9, "win_screen_prepare");
        ActivateAnimations();
    }

    public void FadeOutScreen()
    {
        _stage.FadeOut();
        _coinBox.StopParticle();
        _contentBox.StopParticle();
        _coins.DeactivateParticles();
    }

    public void FadeInScreen() => _stage.FadeIn();

    public void OnContinueButtonDown()
    {
        if (!_exit.IsLeaving)
            Tell(16, "win_screen_continue_button");
        _exit.Continue(_screenArguments, skipPreBooster: false);
    }

    public void OnHomeButtonDown()
    {
        if (_exit.IsLeaving)
            return;
        TrySendForceMetaOpenAnalytic();
        Tell(16, "win_screen_home_button");
        _exit.GoHomeAtOnce(_screenArguments);
    }

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown()
    {
        Tell(17, "win_screen_claim_button");
        _coins.AddCoinsSequentially(_rewardedClaimButton.Grant(_screenArguments.CoinReward.Total), 1, CountSeconds, Ease.Linear);
    }

    /// <summary>The coins of the newer offer are the player's already, too.</summary>
    public void OnRewardedAdsShown()
    {
        _rewardedAds.Deactivate();
        _coins.AddCoinsSequentially(_rewardedAds.CoinsAmount, 1, CountSeconds, Ease.Linear);
    }

    public void OnGiftBoxGiftSequenceDone(bool isChestOpen) =>
        _stage.ComeBack(isChestOpen, () => _contentBox.ClaimRewards(OnThemeBoxGiftSequenceDone, _screenArguments));

    public void OnThemeBoxGiftSequenceDone(bool isChestOpen) =>
        _stage.ComeBack(isChestOpen, () => _winStreak.PlayAnimation(OnWinStreakSequenceDone, Times.ChestOpenDelay));

    public void OnWinStreakSequenceDone(bool isChestOpen) => _stage.ComeBack(isChestOpen, ShowButtons);

    protected override void OnClosing()
    {
        // What is still to come must not play as the screen goes.
        BeginSequence(complete: false);
        _stage.Close();
        DeactivateModules();
    }

    private void DeactivateModules()
    {
        _rewardedClaimButton.Deactivate();
        _rewardedAds.Deactivate();
        _continueButton.Deactivate();
        _coins.DeactivateParticles();
        _coinBox.Deactivate();
        _contentBox.Deactivate();
        _winStreak.Deactivate();
        _streakChest.Deactivate();
    }

    /// <summary>The way home after the second level is a step of the new player's funnel.</summary>
    internal static void TrySendForceMetaOpenAnalytic()
    {
        if (PlayerData.Progress == 2)
            SignalBus.Get<FtueStepCompletedAnalyticSignal>().Invoke(new("forced_return_to_lobby_meta_open", FtueEventType.DefaultEvent));
    }

    private static void Tell(int step, string name) => SignalBus.Get<LevelWinStepSignal>().Invoke(step, name);

    private void Prepare()
    {
        _exit.Reset();
        _continueButton.Activate();
        _continueButton.Prepare("CONTINUE", _screenArguments.WinScreenAction == WinScreenAction.GoToNextLevel && _gameProgressUtilService.ShouldShowContinueButton());
        _coinBox.Activate(this);
        _coinBox.Prepare(_levelChests.GetCurrentProgressRatio(), Times.DurationMultiplier);
        _winStreak.Prepare(this);
        _contentBox = _winStreak.CalendricProgressVisualizer.Active ? _calendricContentBox : _oldContentBox;
        _oldContentBox.Active = _calendricContentBox.Active = false;
        _contentBox.Activate(this);
        _contentBox.Prepare(_screenArguments.ChestProgress, Times.DurationMultiplier);
        _rewardedClaimButton.Deactivate();
        _rewardedAds.Deactivate();
        _congrats.Prepare();
        _coins.Prepare();
        _cups.Prepare();
        (_trophy.Cup.Alpha, _homeButton.Scale) = (0, default);
        PlaceParts();
    }

    private void ActivateAnimations()
    {
        var (coins, cups, extra) = (_screenArguments.CoinReward, _screenArguments.CupReward, _screenArguments.RemainingTilesGold.Amount);
        var at = Times.CongratsStartTime;
        CanvasGroup.Alpha = 0;
        var sequence = Sequence!
            .Insert(0, CanvasGroup.FadeTo(1, Times.ScreenOpenFadeAnimationDuration))
            .InsertCallback(at, () =>
            {
                _congrats.Activate(isSoundOn: true);
                _trophy.Cup.PopIn(0.5f);
                Tell(12, "win_screen_congrats");
            });

        at += _congrats.GetAnimationDuration();
        if (coins.Total > 0)
            Bring(coins, 13, "win_screen_currency", () => _coins.Activate(coins.Amount + extra), _coinMultiplication);
        if (cups.Total > 0)
            Bring(cups, 14, "win_screen_cup", () => _cups.Activate(cups.Amount), _cupMultiplication);
        if (coins.Multiplier > 1 || cups is { Multiplier: > 1, Total: > 0 })
            at += Times.MultiplierDelay + Times.MultiplierDuration;
        sequence.InsertCallback(at, () =>
        {
            _coins.Activate(coins.Total + extra);
            _cups.Activate(cups.Total);
        });

        sequence
            .InsertCallback(at += Times.CurrencyAnimationDuration, () => _coinBox.StartAnimation())
            .InsertCallback(at += Times.GiftProgressDuration, () => _contentBox.StartAnimation())
            .InsertCallback(at + Times.ThemeProgressDuration, () => _coinBox.ClaimRewards(OnGiftBoxGiftSequenceDone, Times.ChestOpenDelay));

        void Bring(AmountReward reward, int step, string name, Action show, MultiplicationAnimationController badge)
        {
            sequence.InsertCallback(at, () =>
            {
                Tell(step, name);
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
                show();
            });
            if (reward.Multiplier > 1)
                sequence.InsertCallback(at + Times.MultiplierDelay, badge.SpawnAnimation);
        }
    }

    // Not the screen's own sequence: it goes on, and reports, when the player leaves before its end.
    private void ShowButtons()
    {
        var (sequence, at) = (new Sequence().Unscaled().LinkTo(this), 0f);
        if (_continueButton.Active)
        {
            _continueButton.StartAnimation();
            at = Times.PlayButtonDuration;
        }

        sequence
            .InsertCallback(at, OfferVideo)
            .Insert(at += Times.RewardedButtonDuration, _homeButton.ScaleTo(1, Times.HomeButtonScaleDuration).Ease(Ease.OutBack))
            .InsertCallback(at + Times.HomeButtonDuration, () =>
            {
                Tell(15, "win_screen_buttons");
                if (IsShown)
                    _reviews.TryShowRateUs();
                Tell(15, "win_screen_buttons");
            })
            .OnComplete(() => AppCycleAnalyticsService.Instance.SendWinScreenOpened(new(
                _screenArguments.CoinReward.Amount, _rewardedAds.MultiplyCoinsBy, _coins.CoinAmount, _rewardedAds.CoinsAmount, "levelWon")));
    }

    private void OfferVideo()
    {
        if (!IsShown)
            return;
        if (IsRewardedAdsV2Enable)
            _rewardedAds.Activate(_screenArguments.CoinReward.Amount, _screenArguments.Difficulty);
        else
            _rewardedClaimButton.Activate("CLAIM_X3");
    }
}

/*
 * Plays the win celebration of a round and offers the ways on. Activate resets and places the
 * parts, then lays out a timeline for the letters, the earnings, their multiplication and the
 * progress of the chests. From there callbacks take over: level chest, content chest and win
 * streak each lead to the next, and ShowButtons comes last. The buttons hand over to WinScreenExit
 * with the arguments stored in Activate, so Activate must have run before they are used. OnClosing
 * puts the parts to rest.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.WinStreak.Views;
using Oravine.Game.Play.Winning;
using Oravine.Game.Play.Winning.Revamp;

namespace Oravine.Game.Events.League.Winning;

/// <summary>The win screen of the rounds. Its crown tells them from the levels.</summary>
public sealed class QiroMasterWinScreen : Screen, IWinScreen
{
    public const string Name = "QiroMasterWinScreen";

    private const float CountSeconds = 0.5f;

    private readonly WinStage _stage = new(lightHeight: 260);
    private readonly WinTrophy _trophy = new();
    private readonly WinScreenCongratsLetters _congrats = new();
    private readonly QiroMasterWinScreenCurrencyContainer _earned = new();
    private readonly WinScreenCupContainer _cups = new();
    private readonly Picture _crown = new("icons/crown", "League") { Dock = Side.Top, Offset = new(0, -180), Size = new(170) };
    private readonly WinScreenProgressVisualizerControllerCoin _levelChest = new();
    private readonly WinScreenProgressVisualizerControllerContent _contentChest = new();
    private readonly WinStreakUIModuleSelector _winStreak = new();
    private readonly Row _chests = new(36, "Chests");
    private readonly Column _cards = new(56, "Cards") { Dock = Side.Top };
    private readonly WinScreenStreakQuest _streakQuest = new();
    private readonly Slot _body = new("Body") { Inset = default };
    private readonly WinScreenContinueButtonController _continueButton = new() { Dock = Side.Top, Offset = new(0, -1990) };
    private readonly WinScreenClaimButtonWithRewarded _rewardedClaimButton = new();
    private readonly LevelWonRewardedAdsViewController _rewardedAds = new();
    private readonly Slot _homeButton = new("Way home") { Dock = Side.TopLeft };
    private readonly SmallButton _smallHome;
    private readonly BigButton _bigHome;
    private readonly MultiplicationAnimationController _coinMultiplication, _cupMultiplication;
    /// <summary>
    /// Filled by Inject, which has to run before Activate, as Prepare already calls the exit,
    /// progress and chest services.
    /// </summary>
    private IRewardedAdsService _ads = null!;
    private IGameProgressUtilService _progress = null!;
    private ILevelChestService _levelChests = null!;
    private WinScreenExit _exit = null!;
    private WinScreenArguments _screenArguments = null!;

    private QiroMasterWinScreen()
    {
        (_coinMultiplication, _cupMultiplication) = (WinScreen.MultiplicationTo(_earned, _trophy.Cup), WinScreen.MultiplicationTo(_cups, _trophy.Cup));
        _trophy.Earnings.Content = [_earned, _cups];
        _chests.Content = [_levelChest, _contentChest];
        _cards.Content = [_chests, _winStreak];
        _smallHome = SmallButton.WithIcon("icons/home", OnHomeButtonDown, Tone.Blue);
        _bigHome = new(Text.Of("HOME"), OnHomeButtonDown, icon: "icons/home") { Size = _continueButton.Size };
        _smallHome.Name = _bigHome.Name = "Home";
        _homeButton.Content = [_smallHome, _bigHome];
        // Both offers stand on the same spot, which works because OfferVideo activates only one of
        // them and Prepare puts both away.
        foreach (var offer in (SmallButton[])[_rewardedClaimButton.Button, _rewardedAds.Button])
        {
            offer.At(Side.Top, 0, -2246);
            offer.Face.Scale = new(1.3f);
        }

        _rewardedClaimButton.SetWinScreen(this);
        _rewardedAds.AdsShown += OnRewardedAdsShown;
        _continueButton.Clicked += OnContinueButtonDown;
        _body.Content =
        [
            _crown, _congrats, _trophy, _cards, _continueButton, _rewardedClaimButton.Button, _rewardedAds.Button,
            new Slot("Multiplication") { Inset = default, Content = [_coinMultiplication, _cupMultiplication] },
        ];
        _stage.Parts.Content = [_body, _streakQuest, _homeButton];
    }

    protected override float FadeAnimationCloseDuration => Times.ScreenCloseFadeAnimationDuration;

    private static WinScreenLifeSystemAnimationsConfigSo Times => WinScreenLifeSystemAnimationsConfigSo.Default;

    [Inject]
    public void Inject(IRewardedAdsService ads, IGameProgressUtilService progress, ILevelChestService levelChests, WinScreenExit exit) =>
        (_ads, _progress, _levelChests, _exit) = (ads, progress, levelChests, exit);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Needs WinScreenArguments: another type fails at this cast, null at the first read in
        // Prepare.
        _screenArguments = (WinScreenArguments)screenArguments!;
        new ChangeAnimationSpeedCommand(Times, _congrats.PopInText).Execute();
        _stage.Open();
        // Must come before the animations: it sets the counters and chests back and settles which
        // parts show, and the timeline then starts from that state.
        Prepare();
        ActivateAnimations();
    }

    public void FadeOutScreen()
    {
        _stage.FadeOut();
        _levelChest.StopParticle();
        _contentChest.StopParticle();
        _earned.DeactivateParticles();
    }

    public void FadeInScreen() => _stage.FadeIn();

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown()
    {
        var more = _rewardedClaimButton.Grant(_screenArguments.CoinReward.Total);
        _earned.AddCoinsSequentially(more, 1, CountSeconds, Ease.Linear);
    }

    public void OnRewardedAdsShown()
    {
        _rewardedAds.Deactivate();
        _earned.AddCoinsSequentially(_rewardedAds.CoinsAmount, 1, CountSeconds, Ease.Linear);
    }

    public void OnHomeButtonDown() => _exit.GoHomeAtOnce(_screenArguments);

    public void OnContinueButtonDown() => _exit.Continue(_screenArguments, skipPreBooster: false);

    protected override void OnClosing()
    {
        BeginSequence(complete: false);
        _stage.Close();
        _rewardedClaimButton.Deactivate();
        _rewardedAds.Deactivate();
        _continueButton.Deactivate();
        _levelChest.Deactivate();
        _contentChest.Deactivate();
        _winStreak.Deactivate();
        _cups.Deactivate();
        _earned.Deactivate();
    }

    private void Prepare()
    {
        _exit.Reset();
        _continueButton.Activate();
        // Both conditions are needed for a way on; PlaceParts reads the outcome from Active and
        // gives home the large button otherwise.
        _continueButton.Prepare("CONTINUE", _screenArguments.WinScreenAction == WinScreenAction.GoToNextLevel && _progress.ShouldShowContinueButton());
        _congrats.Prepare();
        _levelChest.Activate(this);
        _levelChest.Prepare(_levelChests.IsImprovedLevelChestEnable() ? default : _levelChests.GetCurrentProgressRatio(), Times.DurationMultiplier);
        _contentChest.Activate(this);
        _contentChest.Prepare(_screenArguments.ChestProgress, Times.DurationMultiplier);
        _winStreak.Prepare(this);
        _rewardedClaimButton.Deactivate();
        _rewardedAds.Deactivate();
        _earned.Prepare();
        _cups.Prepare();
        // Scale zero hides home until ShowButtons scales it up to 1.
        _homeButton.Scale = default;
        _streakQuest.Prepare(_screenArguments);
        // Has to be last, since it reads which parts the steps above have left active.
        PlaceParts();
    }

    // The more there is to show, the closer it stands. Where there is no next round, home takes its button's place.
    private void PlaceParts()
    {
        var hasStreak = _winStreak.IsShowing;
        _trophy.Scale = new(hasStreak ? 0.72f : 1);
        // Coins and cups together need the room, so a cup total above 0 shrinks the earnings to
        // 0.62.
        _trophy.Earnings.Scale = new(_screenArguments.CupReward.Total > 0 ? 0.62f : 1);
        _cards.Offset = new(0, hasStreak ? -1330 : -1680);
        _chests.Active = _levelChest.Active || _contentChest.Active;
        // Two chests share the row at 510 each; a lone one is as wide as a win streak card.
        _levelChest.Size = _contentChest.Size = new(_levelChest.Active && _contentChest.Active ? 510 : WinStreakUIModuleSelector.CardSize.X, 208);
        // At 0.9 the body loses a tenth of the display's height, and the offset makes up for half
        // of that: 100 on a display 2000 high.
        var scale = _streakQuest.Active ? 0.9f : 1;
        (_body.Scale, _body.Offset) = (new(scale), new(0, (1 - scale) * Display.Height / 2));
        (_smallHome.Active, _bigHome.Active) = (_continueButton.Active, !_continueButton.Active);
        _homeButton.Pivot = Side.Center;
        // Home stands outside the body, so the body's scale is applied by hand to reach the middle
        // of the continue button's place. With that button at -1990, 200 high and a scale of 0.9,
        // Y is 0.9 * -2090 = -1881.
        _homeButton.Offset = _continueButton.Active ? new(92, -112) : new(Display.Width / 2f, scale * (_continueButton.Offset.Y - _continueButton.Size.Y / 2));
    }

    private void ActivateAnimations()
    {
        // The gold for remaining tiles is added to both the plain and the multiplied count, so it
        // isn't multiplied itself. For an amount of 50, a total of 100 and 5 extra, the container
        // gets 55 first and 105 later.
        var (coins, cups, extra) = (_screenArguments.CoinReward, _screenArguments.CupReward, _screenArguments.RemainingTilesGold.Amount);
        var at = Times.CongratsStartTime;
        var sequence = Sequence!.InsertCallback(at, () => _congrats.Activate(isSoundOn: true));
        // Adding to the time inside the call moves the clock on for this step and for the later
        // ones.
        sequence.InsertCallback(at += _congrats.GetAnimationDuration(), () =>
        {
            _cups.Activate(cups.Amount);
            _earned.Activate(coins.Amount + extra, crownAmount: 0);
        });
        // Without a multiplier its delay and duration are not added, so the chests start earlier.
        if (_screenArguments.Multiplier > 1)
        {
            at += Times.MultiplierDelay;
            if (coins.Multiplier > 1)
                sequence.InsertCallback(at, _coinMultiplication.SpawnAnimation);
            // Without any cups there is nothing to multiply, so the cup effect also asks for a
            // total above 0.
            if (cups is { Multiplier: > 1, Total: > 0 })
                sequence.InsertCallback(at, _cupMultiplication.SpawnAnimation);
            sequence.InsertCallback(at += Times.MultiplierDuration, () =>
            {
                _earned.Activate(coins.Total + extra, crownAmount: 0);
                _cups.Activate(cups.Total);
            });
        }

        sequence.InsertCallback(at += Times.CurrencyAnimationDuration, () =>
        {
            _levelChest.StartAnimation();
            _contentChest.StartAnimation();
        });
        // This starts the chain of callbacks. ClaimRewards must report back even when no chest
        // opens, or the buttons would never appear.
        sequence.InsertCallback(at + Times.GiftProgressDuration, () => _levelChest.ClaimRewards(OnGiftBoxGiftSequenceDone, Times.ChestOpenDelay));
    }

    private void OnGiftBoxGiftSequenceDone(bool isChestOpen) =>
        _stage.ComeBack(isChestOpen, () => _contentChest.ClaimRewards(OnContentChestDone, _screenArguments));

    private void OnContentChestDone(bool isChestOpen) =>
        _stage.ComeBack(isChestOpen, () => _winStreak.PlayAnimation(OnWinStreakSequenceDone, Times.ChestOpenDelay));

    private void OnWinStreakSequenceDone(bool isChestOpen) => _stage.ComeBack(isChestOpen, ShowButtons);

    private void ShowButtons()
    {
        // Stays 0 without a continue button, so the offer doesn't wait for an animation that isn't
        // played.
        var at = 0f;
        if (_continueButton.Active)
        {
            _continueButton.StartAnimation();
            at = Times.PlayButtonDuration;
        }

        _streakQuest.PlayAnimation(_screenArguments);

        // A sequence of its own, as the chests' callbacks end at a time the main timeline can't
        // know. The report waits for the end, when OfferVideo has had its turn and the ad's
        // multiplier and amount can be read.
        new Sequence().Unscaled().LinkTo(this)
            .InsertCallback(at, OfferVideo)
            .Insert(at + Times.RewardedButtonDuration, _homeButton.ScaleTo(1, Times.HomeButtonScaleDuration).Ease(Ease.OutBack))
            .OnComplete(() => AppCycleAnalyticsService.Instance.SendWinScreenOpened(new(
                _screenArguments.CoinReward.Amount, _rewardedAds.MultiplyCoinsBy, _earned.CoinAmount, _rewardedAds.CoinsAmount, "levelWon")));
    }

    private void OfferVideo()
    {
        // The screen may have closed between ShowButtons and this delayed call; an offer must not
        // appear then.
        if (!IsShown)
            return;
        if (_ads.IsFeatureActive)
            _rewardedAds.Activate(_screenArguments.CoinReward.Amount, _screenArguments.Difficulty);
        else
            _rewardedClaimButton.Activate("CLAIM_X3");
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.NORMALSEQUENCE)]
    private static SceneObject Build()
    {
        // The screen stands beside its stage rather than around it, so both have to be in the
        // slot: the visible parts belong to the stage.
        var screen = new QiroMasterWinScreen();
        return new Slot(Name) { Inset = default, Content = [screen._stage, screen] };
    }
}

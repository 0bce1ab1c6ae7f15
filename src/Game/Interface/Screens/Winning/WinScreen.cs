/*
 * Plays the celebration of a won level as one timeline, then lets the player go on, go home or
 * watch a video for more coins. Build wires the elements and buttons once; Activate stores the
 * arguments, resets the parts in Prepare and then fills the sequence in ActivateAnimations. A tap
 * on the backdrop completes that sequence through Hurry. Both exits pass TryLeave and Leave, which
 * share _isLeaving, while _shownCoins carries the displayed number from the timeline to the
 * count-up after a video.
 */
using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Reviews;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Interface.Screens.Leaving;
using Oravine.Game.Interface.Screens.Lobby;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Screens.Winning;

/// <summary>
/// Celebrates a won level: the coins, the progress of the chest, and the way on. It only shows; the player has it all
/// already. A tap brings in at once what is still to come.
/// </summary>
public sealed class WinScreen : Screen
{
    public const string Name = "WinScreen";

    private WinScreenArguments _screenArguments = null!;
    /// <summary>
    /// Runs outside the screen's sequence, so completing that does not end it; OnClosing has to
    /// kill it.
    /// </summary>
    private Tween? _turning;
    /// <summary>
    /// True from the first accepted tap on an exit until the command that leaves has run.
    /// </summary>
    private bool _isLeaving;
    /// <summary>
    /// The number ShowCoins wrote last. CountUp goes on from it, and analytics reports it.
    /// </summary>
    private int _shownCoins;

    public required Element Rays { get; init; }

    public required ConfettiRain Confetti { get; init; }

    public required Element Congrats { get; init; }

    public required TmpPopInEffect CongratsText { get; init; }

    /// <summary>Praises who has won a hard level.</summary>
    public required Label DifficultyText { get; init; }

    public required Element Cup { get; init; }

    public required Element CoinContainer { get; init; }

    public required Label CoinText { get; init; }

    /// <summary>Sends the badge of a doubled reward to the coins.</summary>
    public required MultiplicationAnimationController CoinMultiplication { get; init; }

    public required WinScreenProgressVisualizer ChestProgress { get; init; }

    public required Button ContinueButton { get; init; }

    /// <summary>The coins several times over, for a video.</summary>
    public required WinScreenClaimButtonWithRewarded RewardedClaimButton { get; init; }

    /// <summary>More coins for a video, as the configuration sets them. It takes the other button's place.</summary>
    public required LevelWonRewardedAdsViewController RewardedAds { get; init; }

    public required Button HomeButton { get; init; }

    /// <summary>
    /// A missing service counts as off, which leaves the older claim button as the offer.
    /// </summary>
    private static bool IsRewardedAdsV2Enable => ServiceLocator.Get<IRewardedAdsService>() is { IsFeatureActive: true };

    private static WinScreenAnimations Times => WinScreenAnimations.Default;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // The opener must pass WinScreenArguments: another type fails in this cast, and null fails
        // as soon as Prepare reads it.
        _screenArguments = (WinScreenArguments)screenArguments!;
        _isLeaving = false;
        MusicManager.Instance?.StopGameMusic();
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        Prepare();
        Tell(9, "win_screen_prepare");
        ActivateAnimations();
    }

    /// <summary>Brings everything in at once.</summary>
    public void Hurry()
    {
        // Taps earlier than HurryDelay do nothing, nor do those after the sequence has ended.
        if (Sequence is { IsActive: true } && Sequence.Elapsed >= Times.HurryDelay)
            Sequence.Complete();
    }

    public void OnContinueButtonDown()
    {
        // With any action but GoToNextLevel this button is the way home, and Prepare has switched
        // the separate home button off. The branch must come before TryLeave, because
        // OnHomeButtonDown takes the flag itself and would return at once if it were already set.
        if (_screenArguments.WinScreenAction != WinScreenAction.GoToNextLevel)
        {
            OnHomeButtonDown();
        }
        else if (TryLeave())
        {
            Tell(16, "win_screen_continue_button");
            Leave("ContinueWinScreen", new ContinueCommand().Execute);
        }
    }

    public void OnHomeButtonDown()
    {
        if (!TryLeave())
            return;
        Tell(16, "win_screen_home_button");
        Leave("HomeWinScreen", new ReturnToLobbyCommand(ButtonLocation.Other).Execute);
    }

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown()
    {
        Tell(17, "win_screen_claim_button");
        // Reckoned from the level's Total and not from the number on display, which may hold the
        // chest's coins as well.
        var more = TimedRewardedButtonsData.GetRewardAmount(_screenArguments.CoinReward.Total);
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Rewarded);
        payload.AddExtraInfo("multiplier_coeff", TimedRewardedButtonsData.GetRewardMultiplierRatio());
        ServiceLocator.Get<IGiftManager>()!.QueueGiftData(new(more, 0, GiftType.Coin), payload);
        TimedRewardedButtonsData.OnImpression();
        // Takes the offer away before the count begins, so that one win is not claimed twice.
        RewardedClaimButton.Deactivate();
        CountUp(more);
    }

    /// <summary>The coins of the newer offer are the player's already, too.</summary>
    public void OnRewardedAdsShown()
    {
        RewardedAds.Deactivate();
        // Read after Deactivate, so Deactivate must leave CoinsAmount as it is. No gift is queued
        // here, unlike in OnClaimButtonDown; only the display follows.
        CountUp(RewardedAds.CoinsAmount);
    }

    /// <summary>
    /// Ends what Activate began: the banner comes back, and the confetti and the endless turning of
    /// the rays stop. The game music that Activate stopped is not started again here.
    /// </summary>
    protected override void OnClosing()
    {
        RewardedAds.Deactivate();
        ServiceLocator.Get<IAdsManager>()?.ShowBanner();
        Confetti.Stop();
        _turning?.Kill();
    }

    // The first tap counts. A second one must not take the player past a level.
    private bool TryLeave() => !_isLeaving && (_isLeaving = true);

    /// <summary>What an event shows between two levels has its turn first.</summary>
    private void Leave(string source, Action leave)
    {
        // Becomes -1 when there is no provider. The event is asked for first, since its result is
        // passed on to the interstitial.
        var shown = ServiceLocator.Get<IBetweenLevelsEventsProvider>()?.ShowEvent(source) ?? -1;
        // Go is handed over and not called here, so the screen is left only when
        // Interstitials.Leave runs it. Until then _isLeaving stays set and refuses further taps on
        // both exits.
        Interstitials.Leave(InterstitialAdTrigger.LevelWin, Go, shown);

        void Go()
        {
            leave();
            // Without lives the player may come back here.
            _isLeaving = false;
        }
    }

    /// <summary>
    /// The screen is kept after it closes and opened again, so whatever the last celebration left
    /// visible must be reset here, before the new timeline is filled.
    /// </summary>
    private void Prepare()
    {
        CongratsText.Clear();
        RewardedClaimButton.Deactivate();
        RewardedAds.Deactivate();
        // Alpha and taps go together, so that a button can't be pressed before it is seen. BringIn
        // later gives taps back to the continue and home buttons.
        foreach (var part in (Element[])[Congrats, DifficultyText, Cup, CoinContainer, ChestProgress, ContinueButton, HomeButton])
            (part.Alpha, part.CatchesTaps) = (0, false);
        HomeButton.Active = _screenArguments.WinScreenAction == WinScreenAction.GoToNextLevel;
        DifficultyText.Text = DifficultyLook.NameOf(_screenArguments.Difficulty);
        ChestProgress.Prepare(_screenArguments.ChestProgress);
    }

    private void ActivateAnimations()
    {
        Confetti.Play();
        // Linear, because any other ease would change the speed within each turn of 90 seconds and
        // show where the loop begins again.
        _turning = Rays.TurnBy(new(0, 0, 360), 90).Ease(Ease.Linear).Loops(-1).Unscaled();
        CanvasGroup.Alpha = 0;
        var (reward, coins) = (_screenArguments.CoinReward, _screenArguments.CoinReward.Total);
        // The running time in seconds at which the next stage starts. Each stage adds its own
        // share, so a stage that is left out brings the later ones forward. Without multiplier and
        // chest gift, the continue button comes at CongratsStartTime + CurrencyStartTime +
        // CurrencyAnimationDuration + 0.15 + GiftProgressDuration.
        var at = Times.CongratsStartTime;
        Sequence!
            .Insert(0, CanvasGroup.FadeTo(1, 0.2f))
            .InsertCallback(at, () =>
            {
                Tell(12, "win_screen_congrats");
                SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
                Congrats.PopIn();
                CongratsText.StartWithString(PickCongratulation());
            })
            .InsertCallback(at + 0.2f, () => Cup.PopIn(0.5f))
            .InsertCallback(at + 0.3f, () => DifficultyText.PopIn());

        // CurrencyStartTime counts from the congratulation, not from the start of the sequence.
        at += Times.CurrencyStartTime;
        Sequence
            .InsertCallback(at, () =>
            {
                Tell(13, "win_screen_currency");
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
                CoinContainer.PopIn();
            })
            .Insert(at, Tween.To(0, reward.Amount, Times.CurrencyCountDuration, ShowCoins).Ease(Ease.OutCubic));
        // Both conditions are needed: a multiplier of 1 changes nothing, and with no coins there
        // is nothing to multiply. With an Amount of 40 and a multiplier of 2, the first count runs
        // from 0 to 40 and the second from 40 to Total.
        if (reward is { Multiplier: > 1, Amount: > 0 })
        {
            at += Times.MultiplierDelay;
            Sequence.InsertCallback(at, CoinMultiplication.SpawnAnimation);
            at += Times.MultiplierDuration;
            Sequence.Insert(at, Tween.To(reward.Amount, coins, Times.CurrencyCountDuration, ShowCoins).Ease(Ease.OutCubic));
        }

        // The wait runs from the start of the last count, so that count is over before the chest
        // appears only if CurrencyAnimationDuration is at least CurrencyCountDuration.
        at += Times.CurrencyAnimationDuration;
        Sequence.InsertCallback(at, () => ChestProgress.PopIn());
        Sequence.Insert(at + 0.15f, ChestProgress.Fill(Times.GiftProgressDuration));

        // Moves on to the end of the filling, which began 0.15 seconds after the chest came in.
        at += 0.15f + Times.GiftProgressDuration;
        // Without a gift the chest stays shut, and the buttons follow as soon as the filling ends.
        if (_screenArguments.ChestGift is { } gift)
        {
            Sequence.InsertCallback(at, ChestProgress.Shake);
            at += Times.ChestOpenDelay;
            Sequence.InsertCallback(at, ChestProgress.Open);
            // Coins from the chest join the number on display: with 80 shown and a gift of 50, it
            // counts from 80 to 130. Other gifts are shown at the chest and leave the number
            // alone.
            if (gift.giftType == GiftType.Coin)
            {
                Sequence.InsertCallback(at, () => CoinFlight.Play(CanvasGroup, ChestProgress.Chest, CoinContainer));
                // The first coin of the flight lands after 0.55 seconds, so the count starts just
                // before it arrives.
                at += 0.5f;
                Sequence.Insert(at, Tween.To(coins, coins + gift.amount, Times.CurrencyCountDuration, ShowCoins).Ease(Ease.OutCubic));
                at += Times.CurrencyCountDuration;
            }
            else
            {
                Sequence.InsertCallback(at, () => ChestProgress.Show(gift));
                at += Times.CurrencyCountDuration;
            }
        }

        Sequence.InsertCallback(at, () => BringIn(ContinueButton));
        Sequence.InsertCallback(at + 0.1f, () => BringIn(HomeButton));
        Sequence.InsertCallback(at + 0.2f, OfferVideo);
        Sequence.OnComplete(() =>
        {
            Tell(15, "win_screen_buttons");
            ServiceLocator.Get<IReviewService>()?.TryShowRateUs();
            // Sent at the end of the timeline, so that _shownCoins already includes the multiplier
            // and the coins from the chest.
            ServiceLocator.Get<IAppCycleAnalyticsService>()?.SendWinScreenOpened(
                _screenArguments.CoinReward.Amount, _screenArguments.CoinReward.Multiplier, _shownCoins, "levelWon");
        });
    }

    private void OfferVideo()
    {
        if (IsRewardedAdsV2Enable)
            RewardedAds.Activate(_screenArguments.CoinReward.Amount, _screenArguments.Difficulty);
        else
            RewardedClaimButton.Activate("CLAIM_X3");
    }

    /// <summary>
    /// Has a tween of its own, because the timeline is not there to carry coins that come after a
    /// video. Starting from the number on display keeps the chest's coins in it: with 130 shown and
    /// 80 more, it counts from 130 to 210.
    /// </summary>
    private void CountUp(int more) =>
        Tween.To(_shownCoins, _shownCoins + more, Times.CurrencyCountDuration, ShowCoins).Ease(Ease.OutCubic).Unscaled().LinkTo(this);

    /// <summary>
    /// Listeners get number and name as they are written at the call, so changing either changes
    /// what they receive. Both exits send 16 and differ only in the name.
    /// </summary>
    private static void Tell(int step, string name) => SignalBus.Get<LevelWinStepSignal>().Invoke(step, name);

    private void ShowCoins(int coins)
    {
        _shownCoins = coins;
        // N0 groups the digits by the current culture: 1250 reads +1,250 in an English one.
        CoinText.Text = $"+{coins:N0}";
    }

    private static string PickCongratulation()
    {
        // The text may hold several messages parted by '|', of which one is drawn: "Bravo | Super"
        // gives two, without the spaces. A text with no bar gives an array of one, so the draw
        // always has an entry to pick.
        var messages = Text.Of("CONGRATULATIONS", "Well done!").ToString().Split('|', StringSplitOptions.TrimEntries);
        return messages[Random.Shared.Next(messages.Length)];
    }

    private static void BringIn(Element button)
    {
        button.CatchesTaps = true;
        button.PopIn();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var glow = new WinGlow { Offset = new(0, 458) };
        var rays = new WinRays { Size = new(3300), Offset = new(0, 320) };
        var headline = new Headline("", textSize: 116) { Size = new(840, 224), Dock = Side.Top, Offset = new(0, -392) };
        var letters = new TmpPopInEffect { TextMesh = headline.Label, CurveScale = 0 };
        headline.Add(letters);
        var coinText = new Label("+0") { Style = Lettering.OneLine(100, FontWeight.Black) };
        var coins = new Plate(new(Palette.Deep) { Radius = 72 }, "Coins")
        {
            Size = new(600, 192), Dock = Side.Top, Offset = new(0, -1240),
            Content = [new Row(40) { Inset = default, Content = [new Picture("icons/coin") { Size = new(168), MinSize = new(168) }, coinText] }],
        };
        var cup = new Picture("icons/cup") { Size = new(440), Shadow = 16, Dock = Side.Top, Offset = new(0, -710) };
        // Does not play when enabled, so the coins don't glitter as soon as the screen opens. Its
        // source goes to the multiplication controller below.
        var glitter = new ParticleElement(new()
        {
            Bursts = [new(0, 40)], Shape = new CircleShape(60), Life = (0.4f, 0.9f), StartSpeed = (160, 420), StartSize = (16, 40), PlaysOnEnable = false,
            StartColor = Palette.Yellow, SizeOverLife = Curve.Linear(0, 1, 1, 0),
        });
        coins.Add(glitter);
        var multiplication = new MultiplicationAnimationController(MultiplicationAnimation.Template, cup, coins, glitter.Source);
        var screen = new WinScreen
        {
            Rays = rays, Confetti = new(), Congrats = headline, CongratsText = letters, CoinContainer = coins, CoinText = coinText,
            DifficultyText = new() { Dock = Side.Top, Offset = new(0, -630), Size = new(800, 80), Style = Lettering.On(Palette.Deep, 60), Color = Palette.Yellow },
            Cup = cup, CoinMultiplication = multiplication,
            ChestProgress = new() { Dock = Side.Top, Offset = new(0, -1520) },
            ContinueButton = new BigButton(Text.Of("CONTINUE")) { Size = new(680, 224), Dock = Side.Top, Offset = new(0, -1862) },
            RewardedClaimButton = new(), RewardedAds = new(),
            HomeButton = SmallButton.WithIcon("icons/home"),
        };
        screen.RewardedClaimButton.Button.At(Side.Top, 0, -2130);
        // The handlers are attached here and not in Activate, because the screen is opened again
        // and again, and each opening would add them once more.
        screen.RewardedClaimButton.Claimed += screen.OnClaimButtonDown;
        // The same place as the claim button above, which works because OfferVideo activates only
        // one of the two.
        screen.RewardedAds.Button.At(Side.Top, 0, -2130);
        screen.RewardedAds.AdsShown += screen.OnRewardedAdsShown;
        screen.HomeButton.At(Side.TopLeft, 48, -92);
        screen.ContinueButton.Clicked += screen.OnContinueButtonDown;
        screen.HomeButton.Clicked += screen.OnHomeButtonDown;
        // The Hurry button fills the whole display and comes first, as the backdrop with glow and
        // rays; its PressedScale of 1 keeps it from changing size under a tap. The screen itself
        // has to be among the content, because UILoader looks for it on the spawned template and
        // throws when it finds none.
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, Content = [glow, rays] },
                screen.Confetti, headline, screen.DifficultyText, screen.Cup, coins, screen.ChestProgress, screen.ContinueButton, screen.RewardedClaimButton.Button, screen.RewardedAds.Button, screen.HomeButton,
                new Slot("Multiplication") { Inset = default, Content = [multiplication] }, screen,
            ],
        };
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Store;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Buttons;
using PlayOnButtonController = Oravine.Game.Play.Boosters.PlayOn.PlayOnButtonController;

namespace Oravine.Game.Play.LevelScreen;

public sealed class PlayOnScreenArguments(LevelLostEventParams levelLostEventParams) : ScreenArguments
{
    public LevelLostEventParams LevelLostEventParams { get; } = levelLostEventParams;
}

/// <summary>Says over the darkened board why the attempt is lost, and offers to go on with it for coins.</summary>
public sealed class PlayOnScreenLifeSystem(CoinVisualizer coins) : Screen
{
    public const string Name = "PlayOnScreenLifeSystem";

    private const float BannerDrop = 1218;
    private static readonly Vector2 ShareOfRow = new(220, 0);

    private BoosterManager _boosters = null!;
    private BoosterRevives _revives = null!;
    private IGameStateManager _game = null!;
    private IAdsManager _ads = null!;
    private IVibrationManager _vibration = null!;
    private Vector2 _bannerHome, _gameEndHome, _playOnHome;

    /// <summary>Everything but the darkness and the coins.</summary>
    public required Element Offer { get; init; }

    public required PlayOnScreenDarkenerController Darkener { get; init; }

    /// <summary>The banner with the cause.</summary>
    public required Element OutOfSpaceRect { get; init; }

    public required Label OutOfSpaceText { get; init; }

    public required Label ReasonText { get; init; }

    public required Element TapToSeeText { get; init; }

    /// <summary>Holds the play-on button, or after a bomb the undo button.</summary>
    public required Element MainButtons { get; init; }

    public required PlayOnButtonController PlayOnButtonController { get; init; }

    public required UndoButtonController UndoButtonController { get; init; }

    /// <summary>The tag on the play-on button.</summary>
    public required Badge ReviveDefinitionText { get; init; }

    /// <summary>What playing on does.</summary>
    public required Label WayOnText { get; init; }

    /// <summary>The same for a video, now and then.</summary>
    public required PlayOnRewardedAdsViewController RewardedAds { get; init; }

    public required Button GameEndButton { get; init; }

    private static UiAnimationCurveData Times => UiAnimationCurveData.Default;

    [Inject]
    public void Inject(BoosterManager boosters, BoosterRevives revives, IGameStateManager game, IAdsManager ads, IVibrationManager vibration) =>
        (_boosters, _revives, _game, _ads, _vibration) = (boosters, revives, game, ads, vibration);

    public override string GetName() => Name;

    public override void OnLoad()
    {
        base.OnLoad();
        (_bannerHome, _gameEndHome, _playOnHome) = (OutOfSpaceRect.Offset, GameEndButton.Offset, MainButtons.Offset);
        Darkener.Held += OnHeld;
        UndoButtonController.SetScreen(Name);
        GameEndButton.Clicked += OnGameEndButtonDown;
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        var lost = (screenArguments as PlayOnScreenArguments)?.LevelLostEventParams ?? new(FailReason.STACKOVERSHOOT);
        coins.Activate();
        _ads.HideBanner();
        (OutOfSpaceText.Text, ReasonText.Text, WayOnText.Text) = Explain(lost.failReason);
        ReviveDefinitionText.Text = lost.failReason == FailReason.TIMESISUP ? Text.Of("ays_ads_out_of_time_button", "", _revives.MoreSeconds)
            : _boosters.GetPlayOnTotalUsage() > 0 ? "HINT"
            : "+2 SLOT";
        var isBomb = lost.failReason == FailReason.BOMB;
        PlayOnButtonController.Button.Active = !isBomb;
        PlayOnButtonController.Activate(lost);
        UndoButtonController.Deactivate();
        UndoButtonController.Activate();
        if (isBomb || PlayOnButtonController.IsRewarded)
            RewardedAds.Deactivate();
        else
            RewardedAds.Activate(lost.failReason);
        ActivateAnimations(lost.animationDelay);
    }

    /// <summary>Plays on for coins, whatever the button offers.</summary>
    public void OnReviveButtonDown()
    {
        if (_revives.TryPay(_revives.ContinuePrice, InventorySpendReason.Revive, OpenStoreReason.Revive, extras: null))
            _boosters.UseRevive();
    }

    /// <summary>The offer makes room for the fail screen, and is there again when the player thinks better of it.</summary>
    public void OnGameEndButtonDown()
    {
        Offer.FadeTo(0, 0.15f).Unscaled();
        UIContainer.Instance?.ScreenManager.OpenScreen(FailScreen.Name, new FailScreenArguments(_game.GameState) { OnCompleteAction = () => Offer.FadeTo(1, 0.2f).Unscaled() });
    }

    protected override void OnClosing()
    {
        coins.Deactivate();
        _ads.ShowBanner();
        RewardedAds.Deactivate();
        Darkener.IsTapToSeeEnabled = false;
    }

    private (Text Title, Text Reason, Text WayOn) Explain(FailReason reason) => reason switch
    {
        FailReason.TIMESISUP => (Text.Of("OUT_OF_TIME"), Text.Of("OVER_TIME_REASON"), Text.Of("PLAY_ON_GIVES_TIME", "", _revives.MoreSeconds)),
        FailReason.BOMB => (Text.Of("level_failed_bomb_exploded"), Text.Of("OVER_BOMB_REASON"), default),
        _ when LosingBlocker.Of(reason) != null => (Text.Of("OUT_OF_SPACE"), Text.Of("OVER_NO_MOVE_REASON"), Text.Of("PLAY_ON_CLEARS_THE_WAY")),
        _ => (Text.Of("OUT_OF_SPACE"), Text.Of("OVER_HOLDER_FULL_REASON"), Text.Of("PLAY_ON_MAKES_ROOM")),
    };

    private void ActivateAnimations(float animationDelay)
    {
        var width = Display.Size.X;
        Darkener.Deactivate();
        (TapToSeeText.Alpha, WayOnText.Alpha, OutOfSpaceRect.Alpha, Offer.Alpha) = (0, 0, 1, 1);
        OutOfSpaceRect.Offset = _bannerHome + new Vector2(0, BannerDrop);
        MainButtons.Offset = _playOnHome - new Vector2(width, 0);
        // The two lesser buttons share their row.
        var video = RewardedAds.Button;
        var (videoHome, gameEndHome) = video.Active ? (_gameEndHome - ShareOfRow, _gameEndHome + ShareOfRow) : (_gameEndHome, _gameEndHome);
        GameEndButton.Offset = gameEndHome + new Vector2(width, 0);
        video.Offset = videoHome - new Vector2(width, 0);
        MainButtons.CatchesTaps = GameEndButton.CatchesTaps = video.CatchesTaps = false;

        Sequence!.Delay(animationDelay)
            .InsertCallback(Times.DarkeningEnterTime, () => Darkener.Darken(Times.DarkeningDuration))
            .Insert(Times.OutOfSpaceEnterTime, OutOfSpaceRect.SlideTo(_bannerHome, Times.OutOfSpaceEnterDuration).Ease(Times.OutOfSpaceEnterEase))
            .Insert(Times.GiveUpButtonAppearTime, MainButtons.SlideTo(_playOnHome, Times.GiveUpButtonMoveDuration).Ease(Ease.OutBack))
            .Insert(Times.GiveUpButtonAppearTime, GameEndButton.SlideTo(gameEndHome, Times.GiveUpButtonMoveDuration).Ease(Ease.OutBack))
            .Insert(Times.GiveUpButtonAppearTime, video.SlideTo(videoHome, Times.GiveUpButtonMoveDuration).Ease(Ease.OutBack))
            .InsertCallback(Times.ActivateInteractionTimeForPlayOnEnterance, () => MainButtons.CatchesTaps = GameEndButton.CatchesTaps = video.CatchesTaps = true)
            .InsertCallback(Times.TapToSeeEnterTime, () => Darkener.IsTapToSeeEnabled = true)
            .Insert(Times.TapToSeeEnterTime, WayOnText.FadeTo(1, 0.2f))
            .Insert(Times.TapToSeeEnterTime, TapToSeeText.FadeTo(1, 0.2f));
    }

    private void OnHeld(bool isHeld)
    {
        var (alpha, seconds) = isHeld ? (0f, 0.32f) : (1f, 0.25f);
        if (isHeld)
            _vibration.VibrateRigid();
        else
            _vibration.VibrateLight();
        foreach (var faded in (Element[])[OutOfSpaceRect, TapToSeeText, WayOnText, MainButtons])
        {
            Tweens.Kill(faded);
            faded.FadeTo(alpha, seconds).Unscaled();
        }
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var coins = CoinVisualizer.InCorner();
        var reason = new Label { Inset = new(50, 50, 80, 30), Style = Lettering.Plain(54), Color = Palette.Plum };
        var banner = new Panel("-") { Name = "Banner", Dock = Side.Top, Offset = new(0, -470), Size = new(880, 300), Tappable = false, Content = [reason] };
        var title = banner.Headline!;
        title.Size = title.Size with { X = 740 };
        var hint = new Row(20, "Tap to see")
        {
            Dock = Side.Bottom, Offset = new(0, 720), Alpha = 0, Size = new(800, 100),
            Content = [new Picture("icons/hand") { Size = new(84) }, new Label(Text.Of("HOLD_TO_SEE")) { Style = Lettering.Plain(46), Color = Palette.Haze }],
        };
        var (playOn, undo) = (new PlayOnButtonController(), new UndoButtonController(new BigButton(Text.Of("UNDO")) { Size = new(800, 200) }));
        var tag = new Badge("-", Palette.Purple) { Anchor = Side.TopRight, Offset = new(-90, 0) };
        playOn.Button.Add(tag);
        // Over the board: the player may still be clicking on the holder and the front row.
        var mainButtons = new Slot("Main") { Size = new(800, 200), Offset = new(0, 70), Content = [playOn.Button, undo.View] };
        var wayOn = new Label { Offset = new(0, 250), Size = new(900, 70), Style = Lettering.Edged(50), Color = Palette.Cream };
        var giveUp = new SmallButton(Text.Of("GIVE_UP")) { Size = new(400, 144), Dock = Side.Bottom, Offset = new(0, 290) };
        var rewardedAds = new PlayOnRewardedAdsViewController();
        rewardedAds.Button.At(Side.Bottom, 0, 290);
        var darkener = new PlayOnScreenDarkenerController();
        var offer = new Slot("Offer") { Inset = default, Content = [banner, hint, wayOn, mainButtons, rewardedAds.Button, giveUp] };
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                darkener, coins.Pill, offer,
                new PlayOnScreenLifeSystem(coins)
                {
                    Darkener = darkener, Offer = offer, OutOfSpaceRect = banner, OutOfSpaceText = title.Label, ReasonText = reason, TapToSeeText = hint,
                    MainButtons = mainButtons, PlayOnButtonController = playOn, UndoButtonController = undo, ReviveDefinitionText = tag, WayOnText = wayOn,
                    GameEndButton = giveUp, RewardedAds = rewardedAds,
                },
            ],
        };
    }
}

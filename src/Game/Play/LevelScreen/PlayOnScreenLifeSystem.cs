using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.LevelScreen;

public sealed class PlayOnScreenArguments(LevelLostEventParams levelLostEventParams) : ScreenArguments
{
    public LevelLostEventParams LevelLostEventParams { get; } = levelLostEventParams;
}

/// <summary>Says over the darkened board why the attempt is lost, and offers to go on with it for coins.</summary>
public sealed class PlayOnScreenLifeSystem(CoinVisualizer coins) : Screen
{
    public const string Name = "PlayOnScreenLifeSystem";

    // Ignore taps that were meant for shooters just as the buttons appear.
    private const float ButtonGuardSeconds = 0.1f;
    private const float BannerDrop = 1218;
    private static readonly Vector2 ShareOfRow = new(220, 0);

    private PlayOnOffer _offer = null!;
    private IBombUndo? _undo;
    private bool _isForVideo;
    private Vector2 _bannerHome, _gameEndHome, _playOnHome;

    /// <summary>Everything but the darkness and the coins.</summary>
    public required Element Offer { get; init; }

    public required PlayOnScreenDarkenerController Darkener { get; init; }

    /// <summary>The banner with the cause.</summary>
    public required Element OutOfSpaceRect { get; init; }

    public required Label OutOfSpaceText { get; init; }

    public required Label ReasonText { get; init; }

    public required Element TapToSeeText { get; init; }

    /// <summary>After a bomb it takes back the last move instead, where that can be done.</summary>
    public required BigButton PlayOnButton { get; init; }

    public required Label RevivePriceText { get; init; }

    public required Picture RevivePriceCoin { get; init; }

    /// <summary>What playing on does.</summary>
    public required Label ReviveDefinitionText { get; init; }

    /// <summary>The same for a video, now and then.</summary>
    public required PlayOnRewardedAdsViewController RewardedAds { get; init; }

    public required Button GameEndButton { get; init; }

    private static UiAnimationCurveData Times => UiAnimationCurveData.Default;

    [Inject]
    public void Inject(PlayOnOffer offer) => _offer = offer;

    public override string GetName() => Name;

    public override void OnLoad()
    {
        base.OnLoad();
        (_bannerHome, _gameEndHome, _playOnHome) = (OutOfSpaceRect.Offset, GameEndButton.Offset, PlayOnButton.Offset);
        Darkener.Held += OnHeld;
        PlayOnButton.Clicked += OnReviveButtonDown;
        GameEndButton.Clicked += OnGameEndButtonDown;
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        var lost = (screenArguments as PlayOnScreenArguments)?.LevelLostEventParams ?? new(FailReason.STACKOVERSHOOT);
        coins.Activate();
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        _undo = lost.failReason == FailReason.BOMB ? ServiceLocator.Get<IBombUndo>() : null;
        PlayOnButton.Text = Text.Of(_undo != null ? "UNDO" : lost.failReason == FailReason.TIMESISUP ? "MORE_TIME" : "PLAY_ON");
        _isForVideo = _undo == null && _offer.IsRewarded;
        (PlayOnButton.Icon.Art, PlayOnButton.Icon.Active) = ("icons/video", _isForVideo);
        RevivePriceCoin.Active = RevivePriceText.Active = !_isForVideo && _undo is not { IsFree: true };
        RevivePriceText.Text = Localisation.Number(_undo?.Price ?? _offer.Price);
        (OutOfSpaceText.Text, ReasonText.Text, ReviveDefinitionText.Text) = Explain(lost.failReason);
        if (_isForVideo || lost.failReason == FailReason.BOMB)
            RewardedAds.Deactivate();
        else
            RewardedAds.Activate(lost.failReason, _offer);
        ActivateAnimations(lost.animationDelay);
    }

    public void OnReviveButtonDown()
    {
        if (_isForVideo)
            PlayOnForVideo().Forget();
        else if (_undo?.TryUse() ?? _offer.TryUse())
            Close();
    }

    /// <summary>The offer makes room for the fail screen, and is there again when the player thinks better of it.</summary>
    public void OnGameEndButtonDown()
    {
        Offer.FadeTo(0, 0.15f).Unscaled();
        UIContainer.Instance?.ScreenManager.OpenScreen(FailScreen.Name, new ScreenArguments(() => Offer.FadeTo(1, 0.2f).Unscaled()));
    }

    protected override void OnClosing()
    {
        coins.Deactivate();
        ServiceLocator.Get<IAdsManager>()?.ShowBanner();
        RewardedAds.Deactivate();
        Darkener.IsTapToSeeEnabled = false;
    }

    private static void Close() => UIContainer.Instance?.ScreenManager.CloseScreen(Name);

    private async Task PlayOnForVideo()
    {
        if (await _offer.TryUseVideo())
            Close();
    }

    private (Text Title, Text Reason, Text WayOn) Explain(FailReason reason) => reason switch
    {
        FailReason.TIMESISUP => (Text.Of("OUT_OF_TIME"), Text.Of("OVER_TIME_REASON"), Text.Of("PLAY_ON_GIVES_TIME", "", _offer.MoreSeconds)),
        FailReason.BOMB => (Text.Of("level_failed_bomb_exploded"), Text.Of("OVER_BOMB_REASON"), default),
        >= FailReason.ICE => (Text.Of("OVER_NO_MOVE"), Text.Of("OVER_NO_MOVE_REASON"), Text.Of("PLAY_ON_CLEARS_THE_WAY")),
        _ => (Text.Of("OUT_OF_SPACE"), Text.Of("OVER_HOLDER_FULL_REASON"), Text.Of("PLAY_ON_MAKES_ROOM")),
    };

    private void ActivateAnimations(float animationDelay)
    {
        var width = Display.Size.X;
        Darkener.Deactivate();
        (TapToSeeText.Alpha, ReviveDefinitionText.Alpha, OutOfSpaceRect.Alpha, Offer.Alpha) = (0, 0, 1, 1);
        OutOfSpaceRect.Offset = _bannerHome + new Vector2(0, BannerDrop);
        PlayOnButton.Offset = _playOnHome - new Vector2(width, 0);
        // The two lesser buttons share their row.
        var video = RewardedAds.Button;
        var (videoHome, gameEndHome) = video.Active ? (_gameEndHome - ShareOfRow, _gameEndHome + ShareOfRow) : (_gameEndHome, _gameEndHome);
        GameEndButton.Offset = gameEndHome + new Vector2(width, 0);
        video.Offset = videoHome - new Vector2(width, 0);
        PlayOnButton.CatchesTaps = GameEndButton.CatchesTaps = video.CatchesTaps = false;

        var arrived = Times.GiveUpButtonAppearTime + Times.GiveUpButtonMoveDuration;
        Sequence!.Delay(animationDelay)
            .InsertCallback(Times.DarkeningEnterTime, () => Darkener.Darken(Times.DarkeningDuration))
            .Insert(Times.OutOfSpaceEnterTime, OutOfSpaceRect.SlideTo(_bannerHome, Times.OutOfSpaceEnterDuration).Ease(Times.OutOfSpaceEnterEase))
            .Insert(Times.GiveUpButtonAppearTime, PlayOnButton.SlideTo(_playOnHome, Times.GiveUpButtonMoveDuration).Ease(Ease.OutBack))
            .Insert(Times.GiveUpButtonAppearTime, GameEndButton.SlideTo(gameEndHome, Times.GiveUpButtonMoveDuration).Ease(Ease.OutBack))
            .Insert(Times.GiveUpButtonAppearTime, video.SlideTo(videoHome, Times.GiveUpButtonMoveDuration).Ease(Ease.OutBack))
            .InsertCallback(arrived + ButtonGuardSeconds, () => PlayOnButton.CatchesTaps = GameEndButton.CatchesTaps = video.CatchesTaps = true)
            .InsertCallback(Times.TapToSeeEnterTime, () => Darkener.IsTapToSeeEnabled = true)
            .Insert(Times.TapToSeeEnterTime, ReviveDefinitionText.FadeTo(1, 0.2f))
            .Insert(Times.TapToSeeEnterTime, TapToSeeText.FadeTo(1, 0.2f));
    }

    private void OnHeld(bool isHeld)
    {
        var (alpha, seconds) = isHeld ? (0f, 0.32f) : (1f, 0.25f);
        var vibration = ServiceLocator.Get<IVibrationManager>();
        if (isHeld)
            vibration?.VibrateRigid();
        else
            vibration?.VibrateLight();
        foreach (var faded in (Element[])[OutOfSpaceRect, TapToSeeText, ReviveDefinitionText, PlayOnButton])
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
        var price = new Label { Style = Lettering.On(Tone.Green, 80) };
        // Over the board: the player may still be clicking on the holder and the front row.
        var playOn = new BigButton(Text.Of("PLAY_ON")) { Size = new(800, 200), Offset = new(0, 70), Spends = true };
        var coin = new Picture("icons/coin") { Size = new(104), MinSize = new(104) };
        playOn.Face.Add(coin);
        playOn.Face.Add(price);
        var wayOn = new Label { Offset = new(0, 250), Size = new(900, 70), Style = Lettering.Edged(50), Color = Palette.Cream };
        var giveUp = new SmallButton(Text.Of("GIVE_UP")) { Size = new(400, 144), Dock = Side.Bottom, Offset = new(0, 290) };
        var rewardedAds = new PlayOnRewardedAdsViewController();
        rewardedAds.Button.At(Side.Bottom, 0, 290);
        rewardedAds.AdsShown += Close;
        var darkener = new PlayOnScreenDarkenerController();
        var offer = new Slot("Offer") { Inset = default, Content = [banner, hint, wayOn, playOn, rewardedAds.Button, giveUp] };
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                darkener, coins.Pill, offer,
                new PlayOnScreenLifeSystem(coins)
                {
                    Darkener = darkener, Offer = offer, OutOfSpaceRect = banner, OutOfSpaceText = title.Label, ReasonText = reason, TapToSeeText = hint,
                    PlayOnButton = playOn, RevivePriceText = price, RevivePriceCoin = coin, ReviveDefinitionText = wayOn, GameEndButton = giveUp, RewardedAds = rewardedAds,
                },
            ],
        };
    }
}

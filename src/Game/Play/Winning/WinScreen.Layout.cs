using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Play.Winning;

public sealed partial class WinScreen
{
    // From the upper edge of the place that a narrow window leaves.
    private const float CupHeight = -930;

    /// <summary>All but the light behind it.</summary>
    public required Element Content { get; init; }

    public required Element Rays { get; init; }

    public required ConfettiRain Confetti { get; init; }

    public required WinScreenCongratsLetters Congrats { get; init; }

    /// <summary>Praises who has won a hard level.</summary>
    public required Label DifficultyText { get; init; }

    public required Element Cup { get; init; }

    /// <summary>What stands between the cup and the buttons.</summary>
    public required Column Earned { get; init; }

    public required CurrencyContainer Coins { get; init; }

    /// <summary>Those of the season pass.</summary>
    public required CurrencyContainer Cups { get; init; }

    /// <summary>Sends the badge of a doubled reward to the coins.</summary>
    public required MultiplicationAnimationController CoinMultiplication { get; init; }

    public required MultiplicationAnimationController CupMultiplication { get; init; }

    public required WinScreenProgressVisualizerController LevelChest { get; init; }

    public required WinScreenProgressVisualizerController ContentChest { get; init; }

    public required WinStreakUIModuleSelector WinStreak { get; init; }

    public required WinScreenContinueButtonController ContinueButton { get; init; }

    /// <summary>The coins several times over, for a video.</summary>
    public required WinScreenClaimButtonWithRewarded RewardedClaimButton { get; init; }

    /// <summary>More coins for a video, as the configuration sets them. It takes the other button's place.</summary>
    public required LevelWonRewardedAdsViewController RewardedAds { get; init; }

    public required Button HomeButton { get; init; }

    /// <summary>The more there is to show, the closer it stands.</summary>
    private void PlaceParts()
    {
        var hasMore = WinStreak.Active;
        Cup.Size = new(hasMore ? 340 : 440);
        Earned.Spacing = hasMore ? 36 : 88;
        Earned.Offset = new(0, hasMore ? -1470 : -1478);
        Coins.Size = Cups.Size = new(Cups.Active ? 440 : 600, hasMore ? 168 : 192);
        LevelChest.Size = ContentChest.Size = new(LevelChest.Active && ContentChest.Active ? 450 : 840, 184);
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var glow = new WinGlow { Offset = new(0, Display.Height / 2 + CupHeight) };
        var rays = new WinRays { Size = new(3300), Offset = glow.Offset };
        var (coins, cups) = (new CurrencyContainer("icons/coin", "Coins"), new CurrencyContainer("icons/cup", "Cups"));
        var cup = new Picture("icons/cup") { Size = new(440), Shadow = 16, Anchor = Side.Top, Offset = new(0, CupHeight) };
        var (levelChest, contentChest) = (
            new WinScreenProgressVisualizerController(ChestType.CoinChest, Text.Of("LEVEL_CHEST")),
            new WinScreenProgressVisualizerController(ChestType.ContentChest, Text.Of("NEXT_CHEST")));
        var winStreak = new WinStreakUIModuleSelector();
        var earned = new Column(88, "Earned")
        {
            Anchor = Side.Top, Content = [new Row(32) { Content = [coins, cups] }, new Row(76) { Content = [levelChest, contentChest] }, winStreak],
        };
        var difficulty = new Label
        {
            Dock = Side.Top, Offset = new(0, -630), Size = new(800, 80), Style = Lettering.On(Palette.Deep, 60), Color = Palette.Yellow,
        };
        var (coinMultiplication, cupMultiplication) = (MultiplicationTo(coins, cup), MultiplicationTo(cups, cup));
        var content = new Slot("Content") { Size = new(Display.Width, Display.Height) };
        var screen = new WinScreen
        {
            Content = content, Rays = rays, Confetti = new(), Congrats = new(), DifficultyText = difficulty, Cup = cup, Earned = earned, Coins = coins, Cups = cups,
            CoinMultiplication = coinMultiplication, CupMultiplication = cupMultiplication, LevelChest = levelChest, ContentChest = contentChest, WinStreak = winStreak,
            ContinueButton = new() { Dock = Side.Top, Offset = new(0, -1862) },
            RewardedClaimButton = new(), RewardedAds = new(), HomeButton = SmallButton.WithIcon("icons/home"),
        };
        foreach (var offer in (SmallButton[])[screen.RewardedClaimButton.Button, screen.RewardedAds.Button])
        {
            offer.At(Side.Top, 0, -2130);
            offer.Face.Scale = new(1.3f);
        }

        screen.RewardedClaimButton.Claimed += screen.OnClaimButtonDown;
        screen.RewardedAds.AdsShown += screen.OnRewardedAdsShown;
        screen.HomeButton.At(Side.TopLeft, 48, -92);
        screen.ContinueButton.Clicked += screen.OnContinueButtonDown;
        screen.HomeButton.Clicked += screen.OnHomeButtonDown;
        content.Content =
        [
            screen.Congrats, difficulty, cup, earned, screen.ContinueButton, screen.RewardedClaimButton.Button, screen.RewardedAds.Button,
            new Slot("Multiplication") { Inset = default, Content = [coinMultiplication, cupMultiplication] },
        ];
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, Content = [glow, rays] },
                screen.Confetti, content, screen.HomeButton, screen,
            ],
        };
    }

    /// <summary>The badge flies from the cup and bursts over what it doubles.</summary>
    private static MultiplicationAnimationController MultiplicationTo(Element target, Element source)
    {
        var glitter = new ParticleElement(new()
        {
            Bursts = [new(0, 40)], Shape = new CircleShape(60), Life = (0.4f, 0.9f), StartSpeed = (160, 420), StartSize = (16, 40), PlaysOnEnable = false,
            StartColor = Palette.Yellow, SizeOverLife = Curve.Linear(0, 1, 1, 0),
        });
        target.Add(glitter);
        return new(MultiplicationAnimation.Template, source, target, glitter.Source);
    }
}

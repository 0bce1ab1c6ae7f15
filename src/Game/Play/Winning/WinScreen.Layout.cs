using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Play.Winning;

public sealed partial class WinScreen
{
    // From the upper edge of the place that a narrow window leaves.
    private const float TrophyTop = -600;

    /// <summary>All but the light behind it.</summary>
    public required Element Content { get; init; }

    public required Element Rays { get; init; }

    public required ConfettiRain Confetti { get; init; }

    public required WinScreenCongratsLetters Congrats { get; init; }

    /// <summary>Praises who has won a hard level.</summary>
    public required Label DifficultyText { get; init; }

    public required Element Cup { get; init; }

    /// <summary>The cup on its podium, on whose front the earnings are written.</summary>
    public required Element Trophy { get; init; }

    /// <summary>What stands between the podium and the buttons.</summary>
    public required Column Earned { get; init; }

    public required WinScreenCurrencyContainer Coins { get; init; }

    /// <summary>Those of the season pass.</summary>
    public required WinScreenCurrencyContainer Cups { get; init; }

    public required ExpertLevelWinScreenUI Expert { get; init; }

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
        Trophy.Scale = new(hasMore ? 0.78f : 1);
        Earned.Offset = new(0, hasMore ? -1400 : -1680);
        Coins.Parent!.Scale = new(Cups.Active ? 0.62f : 1);
        LevelChest.Size = ContentChest.Size = new(LevelChest.Active && ContentChest.Active ? 510 : 850, 208);
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var celebration = new Celebration(lightHeight: 260);
        var (coins, cups) = (new WinScreenCurrencyContainer("icons/coin", "Coins"), new WinScreenCurrencyContainer("icons/cup", "Cups"));
        var cup = new Picture("icons/cup-grand")
        {
            Size = new(680), Dock = Side.Top, Content = [Marks.Sparkle(-210, 270, 84), Marks.Sparkle(230, 310, 56), Marks.Sparkle(210, -130, 60), Marks.Sparkle(-250, -110, 44)],
        };
        var trophy = new Slot("Trophy")
        {
            Dock = Side.Top, Offset = new(0, TrophyTop), Size = new(680, 960),
            Content =
            [
                new Picture("celebration/podium") { Dock = Side.Top, Offset = new(0, -562), Size = new(600, 370) }, cup,
                new Row(0, "Earnings") { Anchor = Side.Top, Offset = new(0, -806), Content = [coins, cups] },
            ],
        };
        var (levelChest, contentChest) = (
            new WinScreenProgressVisualizerController(ChestType.CoinChest, Text.Of("LEVEL_CHEST")),
            new WinScreenProgressVisualizerController(ChestType.ContentChest, Text.Of("NEXT_CHEST")));
        var winStreak = new WinStreakUIModuleSelector();
        var earned = new Column(56, "Earned") { Dock = Side.Top, Content = [new Row(36) { Content = [levelChest, contentChest] }, winStreak] };
        var difficulty = new Label
        {
            Dock = Side.Top, Offset = new(0, -520), Size = new(800, 80), Style = Lettering.On(Palette.Deep, 60), Color = Palette.Yellow,
        };
        var (coinMultiplication, cupMultiplication) = (MultiplicationTo(coins, cup), MultiplicationTo(cups, cup));
        var content = new Slot("Content") { Size = new(Display.Width, Display.Height) };
        var screen = new WinScreen
        {
            Content = content, Rays = celebration.Rays, Confetti = new(), Congrats = new(), DifficultyText = difficulty, Cup = cup,
            Trophy = trophy, Earned = earned, Coins = coins, Cups = cups, Expert = new() { Anchor = Side.Top, Offset = new(360, -1130) },
            CoinMultiplication = coinMultiplication, CupMultiplication = cupMultiplication, LevelChest = levelChest, ContentChest = contentChest, WinStreak = winStreak,
            ContinueButton = new() { Dock = Side.Top, Offset = new(0, -1990) },
            RewardedClaimButton = new(), RewardedAds = new(), HomeButton = SmallButton.WithIcon("icons/home", tone: Tone.Blue),
        };
        foreach (var offer in (SmallButton[])[screen.RewardedClaimButton.Button, screen.RewardedAds.Button])
        {
            offer.At(Side.Top, 0, -2246);
            offer.Face.Scale = new(1.3f);
        }

        screen.RewardedClaimButton.Claimed += screen.OnClaimButtonDown;
        screen.RewardedAds.AdsShown += screen.OnRewardedAdsShown;
        screen.HomeButton.At(Side.TopLeft, 44, -64);
        screen.ContinueButton.Clicked += screen.OnContinueButtonDown;
        screen.HomeButton.Clicked += screen.OnHomeButtonDown;
        content.Content =
        [
            screen.Congrats, difficulty, trophy, screen.Expert, earned, screen.ContinueButton, screen.RewardedClaimButton.Button, screen.RewardedAds.Button,
            new Slot("Multiplication") { Inset = default, Content = [coinMultiplication, cupMultiplication] },
        ];
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, AnswersHover = false, Content = [celebration] },
                screen.Confetti, content, new PlayArea { screen.HomeButton }, screen,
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

using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Play.Winning;

public sealed partial class WinScreen
{
    private readonly WinStage _stage = new(lightHeight: 260);
    private readonly WinTrophy _trophy = new();
    private readonly WinScreenCongratsLetters _congrats = new();
    private readonly WinScreenCurrencyContainer _coins = new("icons/coin", "Coins");
    private readonly WinScreenCupContainer _cups = new();
    private readonly WinScreenProgressVisualizerControllerCoin _coinBox = new();
    private readonly WinScreenProgressVisualizerControllerContent _oldContentBox = new();
    private readonly WinScreenProgressVisualizerControllerContent _calendricContentBox = new();
    private readonly WinStreakUIModuleSelector _winStreak = new();
    private readonly Column _earned = new(56, "Earned") { Dock = Side.Top };
    private readonly WinScreenContinueButtonController _continueButton = new() { Dock = Side.Top, Offset = new(0, WinStage.ButtonTop) };
    private readonly WinScreenClaimButtonWithRewarded _rewardedClaimButton = new();
    private readonly LevelWonRewardedAdsViewController _rewardedAds = new();
    private readonly Slot _homeButton = new("Home") { Dock = Side.TopLeft };
    private readonly SmallButton _smallHome;
    private readonly BigButton _bigHome;
    private readonly MultiplicationAnimationController _coinMultiplication;
    private readonly MultiplicationAnimationController _cupMultiplication;
    private readonly ProgressBarChestRewardAnimationManager _streakChest;
    private WinScreenProgressVisualizerControllerContent _contentBox;

    private WinScreen()
    {
        (_coinMultiplication, _cupMultiplication) = (MultiplicationTo(_coins, _trophy.Cup), MultiplicationTo(_cups, _trophy.Cup));
        var streakRewards = _winStreak.CalendricProgressVisualizer.RewardView;
        streakRewards.ChestRewardAnimationManager = _streakChest = new(streakRewards, new(FadeInScreen, FadeOutScreen));
        streakRewards.CurrencyAnimationController = new(_coins);
        _contentBox = _oldContentBox;
        _trophy.Earnings.Content = [_coins, _cups];
        _earned.Content = [new Row(36) { Content = [_coinBox, _oldContentBox, _calendricContentBox] }, _winStreak];
        _smallHome = SmallButton.WithIcon("icons/home", OnHomeButtonDown, Tone.Blue);
        _bigHome = new(Text.Of("HOME"), OnHomeButtonDown, icon: "icons/home") { Size = _continueButton.Size };
        _homeButton.Content = [_smallHome, _bigHome];
        foreach (var offer in (SmallButton[])[_rewardedClaimButton.Button, _rewardedAds.Button])
        {
            offer.At(Side.Top, 0, WinStage.OfferTop);
            offer.Face.Scale = new(1.3f);
        }

        _rewardedClaimButton.SetWinScreen(this);
        _rewardedAds.AdsShown += OnRewardedAdsShown;
        _continueButton.Clicked += OnContinueButtonDown;
        _stage.Parts.Content =
        [
            _congrats, _trophy, _earned, _continueButton, _homeButton, _rewardedClaimButton.Button, _rewardedAds.Button,
            new Slot("Multiplication") { Inset = default, Content = [_coinMultiplication, _cupMultiplication] },
        ];
    }

    /// <summary>The more there is to show, the closer it stands. Where there is no next level, home takes its button's place.</summary>
    private void PlaceParts()
    {
        var hasStreak = _winStreak.IsShowing;
        _trophy.Scale = new(hasStreak ? 0.72f : 1);
        _earned.Offset = new(0, hasStreak ? -1275 : -1625);
        _trophy.Earnings.Scale = new(_screenArguments.CupReward.Total > 0 ? 0.62f : 1);
        _coinBox.Size = _contentBox.Size = new(_coinBox.Active && _contentBox.Active ? 510 : WinStreakUIModuleSelector.CardSize.X, 208);
        _earned.Spacing = _contentBox == _calendricContentBox ? 32 : 56;
        (_smallHome.Active, _bigHome.Active) = (_continueButton.Active, !_continueButton.Active);
        _homeButton.Pivot = Side.Center;
        _homeButton.Offset = _continueButton.Active ? new(92, -112) : new(Display.Width / 2f, WinStage.ButtonTop - 112);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(Function = typeof(WinScreenFunction))]
    private static SceneObject Build()
    {
        var screen = new WinScreen();
        return new Slot(Name) { Inset = default, Content = [screen._stage, screen._streakChest, screen] };
    }

    /// <summary>The badge flies from the cup and bursts over what it doubles.</summary>
    internal static MultiplicationAnimationController MultiplicationTo(Element target, Element source)
    {
        var glitter = new ParticleElement(new()
        {
            Bursts = [new(0, 40)], Shape = new CircleShape(60), Life = (0.4f, 0.9f), StartSpeed = (160, 420), StartSize = (16, 40), PlaysOnEnable = false,
            StartColor = Palette.Yellow, SizeOverLife = Curve.Linear(0, 1, 1, 0),
        })
        { IgnoreLayout = true };
        target.Add(glitter);
        return new(MultiplicationAnimation.Template, source, target, glitter.Source);
    }
}

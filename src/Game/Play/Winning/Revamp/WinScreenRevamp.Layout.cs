/*
 * Lays out the win screen and prepares the movements that bring its parts in and out. The
 * constructor connects the parts that depend on each other and fills the scenarios, whose steps
 * wait until they are executed. Assemble then puts parts, scenarios and the screen itself under
 * one root, for either of two asset names. The layout scenarios read which cards are active, so
 * the cards need their data first. BringButtons comes with its own scenario and opens the way to a
 * tap.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Home.Profile.SocialProof;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.Winning.Unlocks;

namespace Oravine.Game.Play.Winning.Revamp;

public sealed partial class WinScreenRevamp
{
    private const float FadeSeconds = 0.2f;
    /// <summary>
    /// Measured downwards from the top: the lower edge of the lowest card. Each further card stands
    /// one CardPitch higher.
    /// </summary>
    private const float CardsBottom = -1845;
    private const float CardPitch = 250;
    private const float TrophyTop = -550;

    private readonly WinStage _stage = new(lightHeight: 260);
    private readonly WinTrophy _trophy = new();
    private readonly WinScreenCongratsLetters _headerText = new();
    private readonly Label _difficultyText = new(name: "Difficulty")
    {
        Dock = Side.Top, Offset = new(0, -512), Size = new(800, 80), Style = Lettering.On(Palette.Deep, 60), Color = Palette.Yellow, Alpha = 0,
    };

    private readonly Picture _leagueCrown = new("icons/crown", "League") { Dock = Side.Top, Offset = new(0, -180), Size = new(170) };
    private readonly TimerView _timeLeftView = new TimeLeftView();
    private readonly WinScreenRevampCurrencyController _currencyController = new();
    private readonly WinScreenMultiplierController _multiplierController;
    private readonly WinScreenFeatureProgressController _featureProgressController = new() { Alpha = 0 };
    private readonly WinScreenLevelChestController _levelChestController;
    private readonly WinScreenProgressVisualizerControllerContent _contentChest = new();
    private readonly StreakQuestPresentation _streakQuestPresentation = new() { Dock = Side.Bottom, Offset = new(0, 24), Alpha = 0 };
    private readonly ExpertLevelWinScreenUI _expertLevelUI = new() { Anchor = Side.Top, Offset = new(380, -520) };
    private readonly SocialProofWinScreenUI _socialProofWinScreenUI = new() { Dock = Side.Top, Offset = new(0, -200) };
    private readonly LevelWonRewardedAdsViewController _rewardedAds = new();
    private readonly WinScreenContinueButtonController _continueButton = new() { Dock = Side.Top, Offset = new(0, WinStage.ButtonTop) };
    private readonly Slot _offer = new("Offer") { Anchor = Side.Top, Offset = new(0, WinStage.OfferTop - 72), Active = false };
    private readonly Slot _body = new("Body") { Inset = default };
    private readonly Slot _decoration = new("Decoration") { Alpha = 0 };
    /// <summary>
    /// Filled by Burst while Assemble runs, and played by index in BringHeader.
    /// </summary>
    private readonly List<ParticleSystem> _confettiEffects = [];
    private readonly SmallButton _homeButton;
    private readonly Button _tapToContinueButton;
    private readonly Button _tapToContinueButtonRewardedAds;

    private readonly Scenario _headerAppear, _featureProgressAppear, _bottomButtonsAppear, _catAnimationScenario, _qiroMastersScenario;
    private readonly Scenario _showContinueScenario, _hideContinueScenario, _withBottomBannerLayoutScenario, _withoutBottomBannerLayoutScenario;
    private readonly Scenario _streakQuestShowScenario, _streakQuestAdvanceScenario;
    /// <summary>
    /// Selects the way out in PopOut: the curtain when it is set, a fade when it is not.
    /// </summary>
    private bool _isGoingHome;

    private WinScreenRevamp()
    {
        // Both controllers receive the same currency controller, so multiplied coins and coins
        // from the chest end in one counter. They are made here because a field initializer cannot
        // refer to other instance fields.
        _multiplierController = new(_currencyController, _trophy.Cup);
        _levelChestController = new(_currencyController);
        _homeButton = SmallButton.WithIcon("icons/home", OnHomeButtonDown, Tone.Blue);
        // Stays hidden until BringButtons, which shows it only where the next level is offered.
        _homeButton.At(Side.TopLeft, 44, -64).Active = false;
        _tapToContinueButton = TapArea("TapToContinue", bottom: 0);
        // A press that just misses the offer must not lead away from it.
        _tapToContinueButtonRewardedAds = TapArea("TapToContinueRewardedAds", bottom: 540);
        _rewardedAds.AdsShown += OnRewardedAdsShown;
        _rewardedAds.Button.Face.Scale = new(1.3f);
        _offer.Add(_rewardedAds.Button);

        // The empty call of 0.3 seconds is a pause that gives the header a head start on the
        // counters.
        _headerAppear = new() { _ => BringHeader(), _ => Tween.Call(0.3f).Unscaled(), _ => _currencyController.Appear() };
        _catAnimationScenario = new() { _ => SwayCup() };
        _qiroMastersScenario = new() { _ => { _leagueCrown.Active = _data.HasJoinedQiroMasters; } };
        // This scenario and the next prepare the same button and differ only in where a press
        // leads.
        _showContinueScenario = new() { _ => PrepareBigButton(OnContinueButtonDown) };
        _hideContinueScenario = new() { _ => PrepareBigButton(OnTapToContinueButtonClick) };
        // At 0.9 PlaceParts also lifts the body by a twentieth of the display's height. That makes
        // up for what shrinking takes off at the top, so the upper edge stays and the room is
        // gained at the bottom, where the banner is.
        _withBottomBannerLayoutScenario = new() { _ => PlaceParts(scale: 0.9f) };
        _withoutBottomBannerLayoutScenario = new() { _ => PlaceParts(scale: 1) };
        _featureProgressAppear = new() { _ => _featureProgressController.PopIn(0.25f) };
        _bottomButtonsAppear = new() { _ => BringButtons() };
        _streakQuestShowScenario = new() { _ => _streakQuestPresentation.PopIn() };
        _streakQuestAdvanceScenario = new() { _ => _streakQuestPresentation.PopIn(), _ => _streakQuestPresentation.Advance() };
    }

    protected override Task PopIn()
    {
        _stage.Open();
        // Set before the fade starts, so that the opened stage is not seen at full strength first.
        _stage.Alpha = 0;
        return _stage.FadeTo(1, FadeSeconds).Unscaled().Finished();
    }

    protected override async Task PopOut()
    {
        // The root made by Assemble, which holds the stage as well as this element, so fading it
        // takes the whole screen along.
        var root = (Element)Owner;
        // Comes first, so that a tap during the way out cannot set off a second action.
        root.CatchesTaps = false;
        if (_isGoingHome)
        {
            // On the way home the curtain hides the screen, so there is no fade.
            await WinStage.WaitForCurtain();
            return;
        }

        // The next level's play screen has opened above this one, and comes into sight with its board.
        if (root.Get<Canvas>() is { } canvas)
            canvas.Layer = SortingLayers.Popups;
        await root.FadeTo(0, FadeSeconds).Unscaled().Finished();
    }

    /// <summary>
    /// An invisible button over the screen that leaves a strip of the given height free at the
    /// bottom. It keeps its size when pressed and stays inactive until ChooseTapButton picks it.
    /// </summary>
    private Button TapArea(string name, float bottom) =>
        new(name, OnTapToContinueButtonClick) { Inset = new(0, 0, 0, bottom), PressedScale = 1, AnswersHover = false, Active = false, Content = [new SeenFirst { SecondsWhileTapping = 2 }] };

    /// <summary>
    /// Starts everything at once and waits for nothing; the pause that follows it belongs to the
    /// scenario.
    /// </summary>
    private void BringHeader()
    {
        _headerText.Activate(isSoundOn: true);
        _trophy.Cup.PopIn(0.5f);
        _decoration.PopIn(0.7f);
        _difficultyText.PopIn();
        for (var i = 0; i < _confettiEffects.Count; i++)
            PlayConfetti(i);
    }

    /// <summary>
    /// Runs until this element is gone. The angle makes one full turn in 3.2 seconds, and a sine
    /// has the same value at both ends of a turn, so the loop restarts without a jump.
    /// </summary>
    private void SwayCup() => Tween.To(0, MathF.Tau, 3.2f, turn =>
    {
        // The index shifts each thing by 1.7 radians, so neighbours do not swing together. The
        // first is upright at the start and reaches 14 degrees after 0.8 seconds.
        foreach (var (index, thing) in _decoration.Children.Index())
            thing.EulerAngles = new(0, 0, 14 * MathF.Sin(turn + index * 1.7f));
    }).Ease(Ease.Linear).Loops(-1).Unscaled().LinkTo(this);

    // There is one big button: to the next level where that is offered, and else wherever a tap leads.
    private void PrepareBigButton(Action onClick)
    {
        // The label is the same in both cases; only the handler tells them apart.
        _continueButton.Prepare("CONTINUE", true);
        _continueButton.Clicked += onClick;
    }

    /// <summary>The cards pile up from the button, and the trophy makes room for them.</summary>
    private void PlaceParts(float scale)
    {
        // The order of the array is the order from the bottom up. Inactive cards are left out
        // before counting, so they leave no gap.
        Element[] cards = [.. new Element[] { _contentChest, _levelChestController, _featureProgressController }.Where(card => card.Active)];
        // The offset is the card's centre, hence half its height. A level chest card 208 high lies
        // at -1741 when it is the lowest and at -1491 when it is the second.
        foreach (var (index, card) in cards.Index())
            (card.Anchor, card.Offset) = (Side.Top, new(0, CardsBottom + card.Size.Y / 2 + index * CardPitch));
        // The name of a hard level stands between the ribbon and the cup.
        var nameHeight = $"{_difficultyText.Text}" == "" ? 0 : 72;
        // Without a name the trophy stays at -550, with one it moves down to -622.
        _trophy.Offset = new(0, TrophyTop - nameHeight);
        // The trophy loses as much height as the name and the cards above the first take up: three
        // cards and a name cost 2 * 250 + 72 = 572. The lower limit of zero keeps a screen without
        // cards from enlarging the trophy.
        _trophy.Scale = new(1 - (nameHeight + Math.Max(0, cards.Length - 1) * CardPitch) / _trophy.Size.Y);
        (_body.Scale, _body.Offset) = (new(scale), new(0, (1 - scale) * Display.Height / 2));
    }

    private void BringButtons()
    {
        // The slot of the offer is always switched on here; whether anything is seen in it depends
        // on the ad button's own Active.
        _continueButton.StartAnimation();
        (_homeButton.Active, _offer.Active) = (_data.ShowContinueButton, true);
        _homeButton.PopIn();
        _offer.PopIn();
        // Comes after the parts are shown, since taps anywhere on the screen count from here on.
        ChooseTapButton();
    }

    /// <summary>
    /// Leaves exactly one of the two areas active. While the ad button is shown it is the shorter
    /// one, which ends 540 above the bottom.
    /// </summary>
    private void ChooseTapButton() => (_tapToContinueButtonRewardedAds.Active, _tapToContinueButton.Active) = (_rewardedAds.Button.Active, !_rewardedAds.Button.Active);

    /// <summary>
    /// Makes one burst of 22 pieces that does not play by itself but waits for BringHeader. The
    /// pieces keep their size for 70 percent of their life and then shrink to nothing, so they do
    /// not vanish at a stroke.
    /// </summary>
    private ParticleElement Burst(int colour, float x, float y)
    {
        var confetti = new ParticleSystem
        {
            Bursts = [new(0, 22)], Shape = new CircleShape(40), Life = (0.7f, 1.2f), StartSpeed = (260, 760), Drag = 2.4f, StartSize = (30, 54),
            StartTurn = (0, 360), TurnSpeed = (-240, 240), SizeOverLife = Curve.Through((0, 1), (0.7f, 1), (1, 0)), PlaysOnEnable = false,
        };
        // Registered in the order of the calls in Assemble, which is the order of the indices that
        // PlayConfetti receives.
        _confettiEffects.Add(confetti);
        return new(confetti) { Anchor = Side.Top, Offset = new(x, y), Sprite = Pictures.Get($"backgrounds/confetti-{colour}", 64) };
    }

    /// <summary>
    /// Both templates build the same screen; only the name of the root differs.
    /// </summary>
    [Template(Asset)]
    private static SceneObject Build() => new WinScreenRevamp().Assemble(Asset);

    [Template(HoleAsset)]
    private static SceneObject BuildForPuzzle() => new WinScreenRevamp().Assemble(HoleAsset);

    private Slot Assemble(string name)
    {
        // The order of these four also sets their phase in SwayCup.
        _decoration.Content =
        [
            Floating("icons/star", -380, 310, 120), Floating("icons/star", 382, 364, 136), Floating("icons/coin", -426, 90, 76), Floating("icons/coin", 426, 116, 84),
        ];
        // Transparent until BringHeader pops it in, as the difficulty text and the decoration are
        // from their own initializers.
        _trophy.Cup.Alpha = 0;
        // As children of the trophy, the counters and the decoration move and shrink with it in
        // PlaceParts.
        _trophy.Content = [_decoration, _currencyController, _expertLevelUI];
        _body.Content =
        [
            _leagueCrown, _headerText, _difficultyText, _socialProofWinScreenUI, TimeLeftView.Place(_timeLeftView), _trophy,
            Burst(2, -330, -760), Burst(4, 340, -900), Burst(1, 0, -620),
            _featureProgressController, _levelChestController, _contentChest, _continueButton, _offer, _multiplierController,
        ];
        // The shield fills the screen and is tappable even while both tap areas are inactive, so
        // early taps do not fall through to what lies below.
        _stage.Backdrop.Content = [new Slot("Shield") { Inset = default, Tappable = true }, _tapToContinueButton, _tapToContinueButtonRewardedAds];
        // The streak quest and the home button stand outside the body, so the banner layout
        // neither scales nor moves them.
        _stage.Parts.Content = [_body, _streakQuestPresentation, _homeButton];
        // The scenarios are placed in the tree beside the stage, and this element comes last under
        // the same root.
        return new(name)
        {
            Inset = default,
            Content =
            [
                _stage, _headerAppear, _catAnimationScenario, _qiroMastersScenario, _showContinueScenario, _hideContinueScenario, _withBottomBannerLayoutScenario,
                _withoutBottomBannerLayoutScenario, _featureProgressAppear, _bottomButtonsAppear, _streakQuestShowScenario, _streakQuestAdvanceScenario, this,
            ],
        };

        static Picture Floating(string art, float x, float y, float size) => new(art) { Offset = new(x, y), Size = new(size) };
    }

    /// <summary>The time that was left over; nothing to see when there was none.</summary>
    private sealed class TimeLeftView(Pill pill) : TimerView(pill.Label)
    {
        /// <summary>
        /// Hands one new pill to the primary constructor, so that the label the base writes to and
        /// the pill that is hidden belong together.
        /// </summary>
        public TimeLeftView() : this(Pill.Timer()) { }

        private Pill Pill => pill;

        /// <summary>
        /// Puts the view inside its own pill and returns the pill, which is what the layout has to
        /// place. The cast demands a TimeLeftView.
        /// </summary>
        public static Element Place(TimerView view)
        {
            var shown = ((TimeLeftView)view).Pill;
            shown.Add(view);
            return shown.At(Side.TopRight, -44, -80);
        }

        public override void UpdateText(TimeSpan value)
        {
            base.UpdateText(value);
            // Only the transparency changes, so the pill stays active, and with it the view that
            // lies inside. Zero and negative times both hide it.
            pill.Alpha = value > TimeSpan.Zero ? 1 : 0;
        }
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Profile.SocialProof;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.SuperBooster.InLevel;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>What lies over the board while it is played: the level's name, the player's coins, and why a tap was refused.</summary>
public sealed class VedevIvuvePlayScreen(string name, CoinVisualizer coins, DeniedTapHint hint, SocialProofInLevelBannerView banner) : PlayScreen
{
    public const string Name = "VedevIvuvePlayScreen";

    private SocialProofInLevelViewRegistry _banners = null!;
    private BoardDoor _board = null!;

    [Inject]
    public void InjectPuzzle(SocialProofInLevelViewRegistry banners, BoardDoor board)
    {
        (_banners = banners).BannerView = banner;
        _board = board;
    }

    public override string GetName() => name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        if (screenArguments is not VedevIvuvePlayScreenArguments arguments)
            return;
        SkipBoosterBarAppearAnimation = arguments.IsPlayingFtueTransition;
        base.Activate(arguments);
        TopUI!.SetLevelText(arguments.LevelState.LevelDifficulty);
        coins.Activate();
        hint.Level = arguments.LevelState;
        // Another mode's screen may have been built since.
        (_banners.BannerView, banner.Root.Active) = (banner, true);

        // Hide the settings button in the first level.
        SettingsButton!.Active = PlayerData.Progress != 0;
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Unsubscribe(Close);
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Subscribe(Close);
    }

    /// <summary>The player gives up a booster that still waits for the choice.</summary>
    public void PutBoosterAway() => _board.Enter(BoardInput.Regret);

    protected override void OnClosing()
    {
        coins.Deactivate();
        banner.Root.Active = false;
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Unsubscribe(Close);
        base.OnClosing();
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Unsubscribe(Close);
        base.OnDestroy();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build() => BuildAs(Name);

    [Template(UIData.TemplateFolder + PlainName)]
    private static SceneObject BuildPlain() => BuildAs(PlainName);

    /// <summary>Each mode has its play screen under a name of its own.</summary>
    internal static SceneObject BuildAs(string name)
    {
        var coins = CoinVisualizer.InCorner();
        var settings = SettingsScreenOpenButton.Build(SettingsLocation.NormalInGame);
        (settings.Name, settings.Dock, settings.Offset) = ("Settings", Side.TopRight, new(-44, -64));
        var boosters = new BoosterButtonsHolder();
        var (hint, banner) = (new DeniedTapHint(), new SocialProofInLevelBannerView());
        var superBooster = new SuperBoosterInLevelController();
        var (top, detector) = (new TopUISelectorInLevel(), new LevelRaycastDetector { Offset = new(0, 420) });
        var screen = new VedevIvuvePlayScreen(name, coins, hint, banner)
        {
            BoosterButtonsHolder = boosters, SettingsButton = settings, TopUI = top, RaycastDetector = detector, SuperBoosterInLevelController = superBooster,
        };
        var aboveBoard = new PlayArea("Above board") { coins.Pill, top, settings, banner.Root };
        return new Slot(name)
        {
            Inset = default,
            Content =
            [
                detector, aboveBoard, superBooster, boosters, hint, LevelWinStreakRewardAnimationController.Build(),
                new VedevIvuveBoosterUIHandler(screen, aboveBoard, superBooster), new BoosterTutorialController(boosters), new PlayScreenTapComponent(), screen,
            ],
        };
    }

    private void Close() => UIContainer.Instance?.ScreenManager.CloseScreen(name);
}

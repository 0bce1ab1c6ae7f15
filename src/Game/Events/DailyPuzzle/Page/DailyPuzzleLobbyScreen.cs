using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Tutorials;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>The lobby's page of the daily puzzles.</summary>
public sealed class DailyPuzzleLobbyScreen : Screen, IDailyPuzzleLobbyScreen
{
    /// <summary>The older page answers to the same name.</summary>
    public const string Name = "DailyQuestLobbyScreen";

    private readonly CoinVisualizer _coinsVisualizer = CoinVisualizer.InCorner();
    private readonly BlueLifeDisplayer _tickets = new();
    private readonly DailyPuzzleMonthModuleV2 _monthModule = new();
    private readonly DailyUnlocked _dailyUnlocked = new() { Inset = default };
    private readonly SmallButton _info = SmallButton.WithIcon("icons/about", static () => UIContainer.Instance!.ScreenManager.OpenScreen(DailyPuzzleInfoPopUp.Name), Tone.Blue);
    private IDailyPuzzleController _controller = null!;
    private IDailyPuzzleFtueDataProvider _ftue = null!;
    private LobbyNotificationManager _marks = null!;
    private bool _returnedFromLobby;

    private DailyPuzzleLobbyScreen()
    {
        (_tickets.Pill.Dock, _tickets.Pill.Offset) = (Side.TopRight, new(-44, CurrencyPanel.Corner.Y));
        (_info.Dock, _info.Offset) = (Side.Top, new(0, -64));
        TutorialObject.On(_info, DailyPuzzleTutorialFlowService.InfoTarget);
    }

    [Inject]
    public void Inject(IDailyPuzzleController controller, IDailyPuzzleFtueDataProvider ftue, LobbyNotificationManager marks) =>
        (_controller, _ftue, _marks) = (controller, ftue, marks);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        _returnedFromLobby = screenArguments is not (null or WinScreenArguments { WinScreenAction: not WinScreenAction.ReturnToLobby });
        base.Activate(screenArguments);
    }

    /// <summary>Shows what the player may see.</summary>
    public void Initialize()
    {
        var isUnlocked = _ftue.IsDailyPuzzleUnlocked();
        _dailyUnlocked.OpenDailyPuzzle(_ftue);
        _monthModule.View.Active = _tickets.Pill.Active = _info.Active = isUnlocked;
        _coinsVisualizer.Activate();
    }

    public override void OnPageSelected(string impressionSource)
    {
        Initialize();
        if (_controller.CurrentLiveOp == null)
            _controller.InitMonthModule();

        // All pages are opened on the way back from a level, also when the player lands on another one.
        SignalBus.Get<OnDailyPuzzleScreenSelectedSignal>().Invoke(_returnedFromLobby && impressionSource != MenuManager.NavigationBar);
        _returnedFromLobby = false;

        // A player who can't play yet needs no calendar.
        if (_ftue.IsDailyPuzzleUnlocked() && !_controller.ValidateDailyPuzzle())
        {
            _monthModule.View.Active = false;
            UIContainer.Instance!.ScreenManager.OpenScreen(
                "GeneralErrorPopUp",
                new GenericErrorPopUpArguments(static () => UIContainer.Instance!.MenuManager.OpenPageSlowly(MenuManager.MainScreenIndex), SomethingWentWrongPopUpType.DailyPuzzle));
            return;
        }

        SignalBus.Get<DailyPuzzleScreenViewOpenedSignal>().Invoke();
        QuestData.SetNotificationOpenTimeToNow();
        _marks.UpdateAll();
        GameStatsManager.Instance.GameStateEventsModule.OnDailyPuzzleScreenView(impressionSource);
    }

    public override void OnPageDeselected() => SignalBus.Get<OnDailyPuzzleScreenDeselectedSignal>().Invoke();

    public override void OnPageInvisible()
    {
        if (!IsPageSelected)
            Empty();
    }

    protected override void OnClosing() => Empty();

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        var screen = new DailyPuzzleLobbyScreen();
        screen.Empty();
        return new Slot(Name)
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Valley(),
                screen._monthModule.View, screen._dailyUnlocked, screen._coinsVisualizer.Pill, new PlayArea { screen._tickets.Pill }, screen._info, screen,
            ],
        };
    }

    // What nobody sees costs nothing.
    private void Empty()
    {
        _coinsVisualizer.Deactivate();
        _monthModule.View.Active = _dailyUnlocked.Active = _tickets.Pill.Active = _info.Active = false;
    }
}

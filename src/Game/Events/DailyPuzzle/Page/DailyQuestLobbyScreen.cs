using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Events.DailyPuzzle.Tutorials;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>The lobby's page of the daily puzzles: the calendar, and the button that plays the chosen day.</summary>
public sealed class DailyQuestLobbyScreen : Screen
{
    public const string Name = "DailyQuestLobbyScreen";

    private readonly Subscriptions _subscriptions = new();
    private readonly CoinVisualizer _coins = CoinVisualizer.InCorner();
    private readonly BlueLifeDisplayer _tickets = new();
    private readonly DailyQuestMonthModule _month = new() { Inset = new(0, 0, 320, 0) };
    private readonly DailyUnlocked _locked = new() { Inset = default };
    private readonly SmallButton _info = SmallButton.WithIcon("icons/about", static () => UIContainer.Instance!.ScreenManager.OpenScreen(DailyPuzzleInfoPopUp.Name), Tone.Blue);
    private readonly BigButton _play;
    private readonly Label _allDone = new() { Inset = new(48, 48, 0, 0), Style = Lettering.OneLine(48), Color = Color.White };
    private readonly Plate _allDonePlate;
    private readonly Slot _offers = new("Offers") { Anchor = Side.Bottom, Offset = new(0, -394), Content = [new DailyPuzzleAdsHolder()] };
    private IDailyPuzzleController _puzzles = null!;

    private DailyQuestLobbyScreen()
    {
        _play = new(Text.Of("PLAY_DAY"), Play, icon: "icons/video") { Size = new(820, 190) };
        _allDonePlate = new(Moulds.Pill, "All done") { Size = new(960, 120), Content = [_allDone] };
        _month.Sheet.Add(new Slot("Below") { Anchor = Side.Bottom, Offset = new(0, -194), Content = [_play, _allDonePlate] });
        _month.Sheet.Add(_offers);
        (_tickets.Pill.Dock, _tickets.Pill.Offset) = (Side.TopRight, new(-44, CurrencyPanel.Corner.Y));
        (_info.Dock, _info.Offset) = (Side.Top, new(0, -64));
        TutorialObject.On(_info, DailyPuzzleTutorialFlowService.InfoTarget);
        _month.Calendar.SelectionChanged += ShowChoice;
        _month.MonthShown += ShowChoice;
    }

    [Inject]
    public void Inject(IDailyPuzzleController puzzles) => _puzzles = puzzles;

    public override string GetName() => Name;

    public override void OnPageSelected(string impressionSource)
    {
        _coins.Activate();
        Refresh(_puzzles.Today);
        QuestData.SetNotificationOpenTimeToNow();
        GameStatsManager.Instance.GameStateEventsModule.OnDailyPuzzleScreenView(impressionSource);
        ServiceLocator.Get<LobbyNotificationManager>()?.UpdateAll();
    }

    public override void OnPageDeselected() => SignalBus.Get<OnDailyPuzzleScreenDeselectedSignal>().Invoke();

    public override void OnPageInvisible()
    {
        if (!IsPageSelected)
            Empty();
    }

    protected override void OnClosing() => Empty();

    protected override void OnCreate()
    {
        _subscriptions.On(SignalBus.Get<DailyPuzzleDayChangedSignal>(), Refresh);
        _subscriptions.On(SignalBus.Get<PlayCompleteLevelScenarioSignal>(), OnDayWon);
    }

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        var screen = new DailyQuestLobbyScreen();
        screen.Empty();
        return new Slot(Name)
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Valley(),
                screen._month, screen._locked, screen._coins.Pill, new PlayArea { screen._tickets.Pill }, screen._info, screen,
            ],
        };
    }

    // What nobody sees costs nothing.
    private void Empty()
    {
        _coins.Deactivate();
        _month.Active = _locked.Active = _tickets.Pill.Active = _info.Active = false;
    }

    private void Refresh(DateTime today)
    {
        if (!IsPageSelected)
            return;
        var isUnlocked = _puzzles.IsUnlocked;
        (_month.Active, _info.Active, _locked.Active) = (isUnlocked, isUnlocked, !isUnlocked);
        _tickets.Pill.Active = isUnlocked && _puzzles.CostsTickets;
        if (isUnlocked)
            _month.Initialize(_puzzles);
        else
            _locked.Open(_puzzles.UnlockLevel);
    }

    // The curtain is still closed when the page hears of it.
    private void OnDayWon(DateTime day)
    {
        if (IsPageSelected && _month.Active)
            _month.Celebrate(day, static () => UIContainer.Instance is { Curtain.BlocksInput: false }).Forget();
    }

    private void ShowChoice()
    {
        var day = _month.Calendar.SelectedDay;
        (_play.Active, _allDonePlate.Active) = (day != null, day == null);
        _offers.Active = day != null && _puzzles.CostsTickets;
        if (day is { } open)
        {
            _puzzles.CurrentSelectedDay = open;
            _play.Text = Text.Of("PLAY_DAY", "Play {0}", DayName.Of(open));
            _play.Icon.Active = _puzzles.GetEntry(open) == DailyPuzzleEntry.NeedsVideo;
        }
        else
        {
            _allDone.Text = Text.Of(_puzzles.IsMonthCompleted(_month.Month) ? "MONTH_DONE" : "ALL_DAYS_DONE");
        }
    }

    private void Play()
    {
        if (_month.Calendar.SelectedDay is not { } day)
            return;
        DailyPuzzleClicks.Report(DailyPuzzleViewClickType.Play);
        _puzzles.CurrentSelectedDay = day;
        new DailyPuzzlePlayCommand(GameState.DAILYQUEST).InitPreLevelParams(ButtonLocation.DailyPuzzleLobbyScreen, openedFromFailLevel: false).Execute();
    }
}

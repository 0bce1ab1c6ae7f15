/*
 * Puts the older quests' month, their plant collection and the notice of the unlocked feature on
 * one lobby page, and switches between them. Activate only stores the arguments; selecting the
 * page or a change of day leads to Refresh, which decides what is visible and hands the arguments
 * on once. Empty hides the parts again when the page is closed or goes out of sight.
 */
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Events.DailyPuzzle.Quests;

/// <summary>The lobby's page of the older day quests, which stands where "new_daily_puzzle" is off.</summary>
public sealed class DailyQuestLobbyScreen : Screen
{
    private const int PlantsInRow = 3;

    private readonly Subscriptions _subscriptions = new();
    private readonly CoinVisualizer _coins = CoinVisualizer.InCorner();
    private readonly DailyUnlocked _dailyUnlocked = new() { Inset = default };
    private readonly DailyQuestMonthModule _dailyQuestMonthModule = new();
    private readonly Panel _dailyCollectionBottomPart;
    private readonly Grid _plants = new(new(270), new(30)) { Columns = PlantsInRow };
    private ScreenArguments? _arguments;

    private DailyQuestLobbyScreen() =>
        _dailyCollectionBottomPart = new(Text.Of("DAILY_PLANTS"), CloseCollection) { Size = new(965, 1290), Offset = new(0, -20), Active = false, Content = [_plants] };

    /// <summary>
    /// The page goes by the name of the newer one, so code that looks for the page by name, as the
    /// analytics of coin presses does, finds either of them.
    /// </summary>
    public override string GetName() => DailyPuzzleLobbyScreen.Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Kept for the next Refresh, because the page may be activated before it is selected, and
        // Refresh does nothing until then.
        _arguments = screenArguments;
        base.Activate(screenArguments);
    }

    public override void OnPageSelected(string impressionSource)
    {
        _coins.Activate();
        // Has an effect only if IsPageSelected already holds at this point.
        Refresh();
        QuestData.SetNotificationOpenTimeToNow();
        GameStatsManager.Instance.GameStateEventsModule.OnDailyPuzzleScreenView(impressionSource);
        ServiceLocator.Get<LobbyNotificationManager>()?.UpdateAll();
    }

    public override void OnPageDeselected() => SignalBus.Get<OnDailyPuzzleScreenDeselectedSignal>().Invoke();

    public override void OnPageInvisible()
    {
        // A page that is still selected keeps its content, since no new selection would come to
        // fill it again.
        if (!IsPageSelected)
            Empty();
    }

    /// <summary>Shows the year's plants as they have grown, in place of the month.</summary>
    public void OpenCollection()
    {
        (_dailyCollectionBottomPart.Active, _dailyQuestMonthModule.View.Active) = (true, false);
        // The loop runs over a copy, so that destroying a plate can't disturb the list it walks
        // through. Without this step a second opening would add the plants again below the old
        // ones.
        foreach (var shown in _plants.Children.ToList())
            shown.Destroy();
        var today = Stage.Clock.LocalNow;
        // Starts in January and stops when AddMonths reaches the next year, which gives twelve
        // plates, months to come included.
        for (var month = new DateTime(today.Year, 1, 1); month.Year == today.Year; month = month.AddMonths(1))
        {
            var plant = PlantStagesContainer.GetPlantStagesContainer(QuestData.GetTargetPlantId(month))!;
            var picture = plant.GetPlantStageSprite(QuestData.GetPlantProgressData(month).currentStage);
            _plants.Add(new Plate(new(plant.Background) { Radius = 52 }, "Plant") { Content = [new Picture(picture) { Inset = new(20) }] });
        }
    }

    protected override void OnClosing() => Empty();

    /// <summary>
    /// Reaches Refresh on a page that isn't selected too, where it returns at once.
    /// </summary>
    protected override void OnCreate() => _subscriptions.On<DailyPuzzleDayChangedSignal>(Refresh);

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    [Template("DailyQuest/LobbyScreen")]
    private static SceneObject Build()
    {
        var screen = new DailyQuestLobbyScreen();
        // The parts start hidden, and the first Refresh brings up what is due.
        screen.Empty();
        return new Slot(DailyPuzzleLobbyScreen.Name)
        {
            Inset = default, Tappable = true,
            Content = [new Valley(), screen._dailyQuestMonthModule.View, screen._dailyCollectionBottomPart, screen._dailyUnlocked, screen._coins.Pill, screen],
        };
    }

    private void CloseCollection() => (_dailyCollectionBottomPart.Active, _dailyQuestMonthModule.View.Active) = (false, true);

    private void Refresh()
    {
        if (!IsPageSelected)
            return;
        // The order matters: Open settles whether the notice is active, CloseCollection turns the
        // month on, and the line after it turns the month off again if the notice stands in its
        // place.
        _dailyUnlocked.Open();
        CloseCollection();
        _dailyQuestMonthModule.View.Active = !_dailyUnlocked.Active;
        if (_dailyQuestMonthModule.View.Active)
            _dailyQuestMonthModule.Initialize(_arguments);
        // A win is celebrated once. The next Refresh passes null, so the month appears without the
        // plant's animation, and this holds even if the notice kept the month from showing.
        _arguments = null;
    }

    // What nobody sees costs nothing.
    private void Empty()
    {
        _coins.Deactivate();
        _dailyQuestMonthModule.View.Active = _dailyUnlocked.Active = _dailyCollectionBottomPart.Active = false;
    }
}

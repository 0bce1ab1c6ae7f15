using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Home.Plants;

/// <summary>The lobby's way to the plant. It tells how long today's puzzle can still be solved.</summary>
public sealed class PlantLobbyButton : LobbyNotificationButtonBase, IScreenElement, IUpdate
{
    // Stands on the ring while the timer has the caption's place.
    private readonly Label _name = new("DAILY") { Anchor = Side.Top, Offset = new(-10, -16), Size = new(130, 48), Style = Lettering.Edged(38) };
    private IConfigDefaultsService _configDefaults = null!;
    private int _shownSeconds = -1;

    public PlantLobbyButton() : this(new Badge("!")) { }

    private PlantLobbyButton(Badge redDot) : base(redDot) =>
        Tile = new("icons/plant-1", OnClick, Tone.Blue) { Badge = redDot, Active = false, Content = [_name, this] };

    public EventBadge Tile { get; }

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults) => _configDefaults = configDefaults;

    /// <summary>Shows the plant as it is now. It belongs to the older day quests.</summary>
    public void Activate()
    {
        Tile.Active = !_configDefaults.GetToggle("new_daily_puzzle", false) && QuestData.ShouldShowPlantButtonAtLobby()
            && UIContainer.Instance?.MenuManager.HasPage(MenuManager.DailyScreenIndex) == true;
        var today = Stage.Clock.LocalNow;
        Tile.Icon.Art = PlantStagesContainer.GetPlantStagesContainer(QuestData.GetTargetPlantId(today))!.GetPlantStageSprite(QuestData.GetPlantProgressData(today).currentStage);
    }

    public void Deactivate() { }

    public void Update()
    {
        var now = Stage.Clock.LocalNow;
        var seconds = QuestData.IsDayCompleted(now) ? 0 : (int)(now.Date.AddDays(1) - now).TotalSeconds;
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        _name.Active = seconds != 0;
        Tile.Caption = seconds == 0 ? "DAILY" : $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";
    }

    protected override bool ShouldDisplay() =>
        LobbyNotificationsConfigData.Instance.model.isDailyQuestNotificationOn && QuestData.IsDailyQuestOfTodayAvailable();

    private static void OnClick() => UIContainer.Instance!.ScreenManager.OpenScreen(
        PlantPopUp.Name, new PlantPopUpArguments(QuestData.GetClosestAvailableDateTime(), false, QuestData.IsAllDaysCompleted()));
}

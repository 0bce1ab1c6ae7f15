namespace Oravine.Game.Base.PlayerData;

/// <summary>Which buttons of the lobby may show a red dot.</summary>
public sealed class LobbyNotificationsConfigDataModel : DataModel
{
    public bool isWinStreakNotificationOn;
    public bool isGoldenTournamentNotificationOn;
    public bool isDailyQuestNotificationOn;
    public bool isRoomNotificationOn;
}

public sealed class LobbyNotificationsConfigData : ConfigurationData<LobbyNotificationsConfigDataModel, LobbyNotificationsConfigData>;

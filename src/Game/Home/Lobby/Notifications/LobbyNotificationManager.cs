namespace Oravine.Game.Home.Lobby.Notifications;

/// <summary>Knows all buttons that may carry a red dot. Code that changes what a dot depends on asks it to refresh them.</summary>
public sealed class LobbyNotificationManager
{
    private readonly List<LobbyNotificationButtonBase> _notificationButtons = [];

    public void AddNotificationButton(LobbyNotificationButtonBase button) => _notificationButtons.Add(button);

    public void RemoveNotificationButton(LobbyNotificationButtonBase button) => _notificationButtons.Remove(button);

    public void UpdateAll()
    {
        foreach (var button in _notificationButtons.ToList())
            button.UpdateActive();
    }
}

[RootInstaller]
public sealed class LobbyNotificationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LobbyNotificationManager>();
}

using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Lobby.Notifications;

/// <summary>Shows a red dot on its button while there is something new behind it.</summary>
public abstract class LobbyNotificationButtonBase(Element redDot) : Component
{
    private LobbyNotificationManager? _manager;

    public void UpdateActive() => redDot.Active = ShouldDisplay();

    protected abstract bool ShouldDisplay();

    protected override void OnStart()
    {
        _manager = QiroApplication.RootContainer.Resolve<LobbyNotificationManager>();
        _manager.AddNotificationButton(this);
        UpdateActive();
    }

    protected override void OnDestroy() => _manager?.RemoveNotificationButton(this);
}

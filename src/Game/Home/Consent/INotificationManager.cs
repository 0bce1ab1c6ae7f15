using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Consent;

/// <summary>The player has switched notifications on or off; says where.</summary>
public sealed class NotificationsStateUpdatedSignal : Signal<string>;

/// <summary>Tells the player of news while the game is closed.</summary>
public interface INotificationManager
{
    /// <summary>Whether there are notifications at all.</summary>
    bool IsEnabled { get; }

    /// <summary>Whether the device lets the game show them.</summary>
    bool NativePermissionsAllowed { get; }

    void OpenNotificationDeviceSettings();
}

using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

/// <summary>The identity of the player. All is empty until the start and the login have filled it.</summary>
public interface IUserInfo
{
    /// <summary>The player id of this installation.</summary>
    string? QiroId { get; }

    string? UserId { get; }

    string? UserIdHash { get; }

    string? ClientDeviceId { get; }

    string SystemDeviceId { get; }

    string? CountryCode { get; }

    bool IsFirstSessionAfterInstall { get; }
}

public interface IWritableUserInfo
{
    string? QiroId { get; set; }

    string? UserId { get; set; }

    string? UserIdHash { get; set; }

    string? CountryCode { get; set; }

    string? ClientDeviceId { get; set; }

    bool IsFirstSessionAfterInstall { get; set; }
}

public sealed class UserInfo : IUserInfo, IWritableUserInfo
{
    public string? QiroId { get; set; }

    public string? UserId { get; set; }

    public string? UserIdHash { get; set; }

    public string? CountryCode { get; set; }

    public string? ClientDeviceId { get; set; }

    public bool IsFirstSessionAfterInstall { get; set; }

    public string SystemDeviceId => PlatformApplication.DeviceUniqueIdentifier;
}

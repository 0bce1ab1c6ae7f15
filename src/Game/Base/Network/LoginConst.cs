namespace Oravine.Game.Base.Network;

/// <summary>The login's keys in the preferences.</summary>
public static class LoginConst
{
    public const string DeviceTokenKey = "ov_login_device_token";
    public const string QiroIdKey = "ov_login_qiro_id";
}

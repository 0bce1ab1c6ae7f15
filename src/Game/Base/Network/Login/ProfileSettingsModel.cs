namespace Oravine.Game.Base.Network.Login;

/// <summary>Which profile and environment a build is made for.</summary>
public sealed class ProfileSettingsModel
{
    public const string KeyProfileName = "ProfileName";

    public required string ProfileName { get; set; }

    public required bool BuildIsProdEnvironment { get; init; }

    /// <summary>Lets the next start register the device again.</summary>
    public void DeleteCachedDeviceTokens()
    {
        Preferences.Current.Delete(LoginConst.DeviceTokenKey);
        Preferences.Current.Flush();
    }
}

using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>Knows the player's profile at the backend, and lets every request tell its version.</summary>
public sealed class ProfileInformationService(ILogger logger, ILoginService loginService, ProfileVersionHeaderProvider header) : IService
{
    private const string LogTag = "user-info";

    public string? ProfileId { get; private set; }

    public string? ProfileGroup { get; private set; }

    public long? ProfileVersion { get; private set; }

    public string? ProfileChangeReason { get; private set; }

    public string? ProfileChangePurpose { get; private set; }

    public Task InitializeAsync()
    {
        loginService.ProfileDataReceived += OnProfileDataReceived;
        SignalBus.Get<OnProfileVersionUpdatedSignal>().Subscribe(OnProfileVersionUpdated);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        loginService.ProfileDataReceived -= OnProfileDataReceived;
        SignalBus.Get<OnProfileVersionUpdatedSignal>().Unsubscribe(OnProfileVersionUpdated);
        return Task.CompletedTask;
    }

    private void OnProfileDataReceived(ProfileInformation profile)
    {
        ProfileId = profile.Id;
        ProfileGroup = profile.Group;
        ProfileChangeReason = profile.ChangeReason;
        ProfileChangePurpose = profile.ChangePurpose;
        SetVersion(profile.Version);
        logger.Info($"Profile id: {profile.Id}", LogTag);
        logger.Info($"Profile Group: {profile.Group}", LogTag);
        logger.Info($"Profile Version: {profile.Version}", LogTag);
        logger.Info($"Reason: {profile.ChangeReason}", LogTag);
        logger.Info($"Change Purpose: {profile.ChangePurpose}", LogTag);
    }

    private void OnProfileVersionUpdated(long version)
    {
        SetVersion(version);
        loginService.UpdateProfileVersion(version);
    }

    private void SetVersion(long version)
    {
        ProfileVersion = version;
        header.CurrentProfileVersion = version.ToString(CultureInfo.InvariantCulture);
    }
}

public sealed class ProfileVersionHeaderProvider : IHttpHeaderProvider
{
    /// <summary>Null until the first login.</summary>
    public string? CurrentProfileVersion { get; set; }

    public IReadOnlyDictionary<string, string?> GetHeadersForUri(Uri uri) =>
        new Dictionary<string, string?> { ["X-Profile-Version"] = CurrentProfileVersion };
}

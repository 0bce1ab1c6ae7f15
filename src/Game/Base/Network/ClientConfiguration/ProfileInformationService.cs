using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>Knows the player's profile at the backend, and lets every request tell its version.</summary>
public sealed class ProfileInformationService(ILogger logger, ILoginService loginService, ProfileVersionHeaderProvider header) : IService
{
    private const string LogTag = "user-info";

    // Group and version outlive a restart inside the program.
    private static (string? Group, long? Version) _lasting;

    static ProfileInformationService() => Stage.Closed += static () => _lasting = default;

    public string? ProfileId { get; private set; }

    public string? ProfileGroup => _lasting.Group;

    public long? ProfileVersion => _lasting.Version;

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
        _lasting.Group = profile.Group;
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
        _lasting.Version = version;
        header.CurrentProfileVersion = version.ToString(CultureInfo.InvariantCulture);
    }
}

public sealed class ProfileVersionHeaderProvider : IHttpHeaderProvider
{
    private static string? _current;

    static ProfileVersionHeaderProvider() => Stage.Closed += static () => _current = null;

    /// <summary>Null until the program's first login.</summary>
    public string? CurrentProfileVersion { get => _current; set => _current = value; }

    public IReadOnlyDictionary<string, string?> GetHeadersForUri(Uri uri) =>
        new Dictionary<string, string?> { ["X-Profile-Version"] = CurrentProfileVersion };
}

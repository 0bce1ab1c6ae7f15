using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>
/// Answers in place of a real network, which a desktop doesn't have: everybody who uses this machine has one account in
/// it. Its tokens begin with the account's id, by which the local backend knows them.
/// </summary>
public sealed class StandInSocialNetwork : ISocialNetwork
{
    private const string SignedInKey = "stand_in_social_network";

    public SocialAccount? Account => Preferences.Current.GetText(SignedInKey) is { Length: > 0 } permissions
        ? new SocialAccount(PlatformApplication.DeviceUniqueIdentifier, StandInTokens.Make(), permissions.Split(','))
        : null;

    public Task Initialize() => Task.CompletedTask;

    public Task<SocialNetworkAnswer> LogIn(IReadOnlyList<string> permissions)
    {
        Preferences.Current.Set(SignedInKey, string.Join(',', permissions));
        Preferences.Current.Flush();
        return Task.FromResult(new SocialNetworkAnswer());
    }

    public Task<SocialNetworkAnswer> RefreshToken() => Task.FromResult(new SocialNetworkAnswer());

    public void LogOut()
    {
        Preferences.Current.Delete(SignedInKey);
        Preferences.Current.Flush();
    }
}

/// <summary>The same for the platform's game services, where the player is always signed in.</summary>
public sealed class StandInGameServices : IGameServices
{
    public string UserId => PlatformApplication.DeviceUniqueIdentifier;

    public Task<SignInStatus> SignInSilently() => Task.FromResult(SignInStatus.Success);

    public Task<SignInStatus> SignIn() => Task.FromResult(SignInStatus.Success);

    public Task<string?> RequestServerSideAccess(bool forceRefreshToken) => Task.FromResult<string?>(StandInTokens.Make());
}

internal static class StandInTokens
{
    public static string Make() => $"{PlatformApplication.DeviceUniqueIdentifier}.{Guid.NewGuid():N}";
}

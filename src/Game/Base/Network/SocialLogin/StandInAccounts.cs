using System.Security.Cryptography;
using System.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>
/// Answers in place of a real network, which a desktop doesn't have. Each data folder has an account of its own in it, unless
/// the variable ORAVINE_ACCOUNT names one. Its tokens begin with the account's id, by which the local backend knows them.
/// </summary>
public sealed class StandInSocialNetwork : ISocialNetwork
{
    private const string SignedInKey = "stand_in_social_network";

    public SocialAccount? Account => Preferences.Current.GetText(SignedInKey) is { Length: > 0 } permissions
        ? new SocialAccount(AccountId, StandInTokens.Make(AccountId), permissions.Split(','))
        : null;

    private static string AccountId => Environment.GetEnvironmentVariable("ORAVINE_ACCOUNT") is { Length: > 0 } name
        ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(name)))[..32]
        : PlatformApplication.DeviceUniqueIdentifier;

    public Task Initialize() => Task.CompletedTask;

    public Task<SocialNetworkAnswer> LogIn(IReadOnlyList<string> permissions)
    {
        Preferences.Current.Set(SignedInKey, string.Join(',', permissions));
        Preferences.Current.Flush();
        SignalBus.Get<WarningSignal>().Invoke(new("STAND_IN_ACCOUNT"));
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

    public Task<string?> RequestServerSideAccess(bool forceRefreshToken) => Task.FromResult<string?>(StandInTokens.Make(UserId));
}

internal static class StandInTokens
{
    public static string Make(string accountId) => $"{accountId}.{Guid.NewGuid():N}";
}

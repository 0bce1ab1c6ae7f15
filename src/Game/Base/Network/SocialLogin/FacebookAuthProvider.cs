using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Signs in with the social network.</summary>
public sealed class FacebookAuthProvider(ISocialNetwork network, IAuthHelpers helpers, ILogger logger) : IAuthProvider
{
    private Task? _initialization;

    public AuthProviders Provider => AuthProviders.Facebook;

    public string Slug => "facebook";

    private string[] Permissions => helpers.FacebookPermissions.Split(',');

    public async Task<AuthResponse> Login()
    {
        await Initialize();
        logger.Info("User login with read permissions", AuthService.LogTag);
        var answer = await network.LogIn(Permissions);
        return answer.IsCancelled ? Fail("User cancelled") : Respond(answer.Error);
    }

    public async Task<AuthResponse> RefreshToken(string? previousToken)
    {
        await Initialize();
        if (network.Account == null)
        {
            logger.Warning("Cannot refresh token, user not logged in", AuthService.LogTag);
            return AuthResponse.Failed("fb_user_not_logged_in");
        }

        var answer = await network.RefreshToken();
        return answer.Error.Length == 0 && network.Account is { } account && Permissions.Except(account.Permissions).Any()
            ? Fail($"Permission mismatch, list: {string.Join(',', account.Permissions)}")
            : Respond(answer.Error);
    }

    public void Logout() => network.LogOut();

    /// <summary>Reports know the provider by this name.</summary>
    public override string ToString() => "Velmora.Oravine.Login.FacebookAuthProvider";

    private Task Initialize() => _initialization ??= InitializeSdk();

    private async Task InitializeSdk()
    {
        await network.Initialize();
        logger.Info("Facebook SDK initialized", AuthService.LogTag);
    }

    private AuthResponse Respond(string error)
    {
        if (error.Length > 0 || network.Account is not { } account)
            return Fail(error.Length > 0 ? error : "Nobody is logged in");

        logger.Info($"User login success, userId: {account.UserId}", AuthService.LogTag);
        return new AuthResponse(account.UserId, account.Token);
    }

    private AuthResponse Fail(string error)
    {
        logger.Error($"User login failed, {error}", AuthService.LogTag);
        return AuthResponse.Failed(error);
    }
}

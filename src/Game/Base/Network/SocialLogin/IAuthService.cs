using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Signs the player in and out with social accounts.</summary>
public interface IAuthService
{
    /// <summary>The player is signed in somewhere.</summary>
    bool HasState { get; }

    /// <summary>0 while the player is signed in nowhere.</summary>
    AuthProviders Provider { get; }

    /// <summary>Whether a sign-in may be offered: not with those that count less than the present one.</summary>
    bool CanLogin(AuthProviders provider);

    bool CanLogout(AuthProviders provider);

    /// <summary>Renews the sign-in at the start and logs in with it; logs in by device when that doesn't work.</summary>
    Task<LoginResult?> Refresh(bool useQiroId, string source);

    /// <summary>Lets the player sign in. The game may have to start over with the account's player, and has begun to then.</summary>
    Task<(bool IsSuccess, bool RestartRequired)> Login(AuthProviders provider, string source);

    void Logout(string source);
}

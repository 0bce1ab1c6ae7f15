namespace Oravine.Game.Base.Network.SocialLogin;

public enum SignInStatus
{
    Success = 0,
    InternalError = 1,
    Canceled = 2,
}

/// <summary>The platform's own accounts for players.</summary>
public interface IGameServices
{
    string UserId { get; }

    /// <summary>Signs in who is known to the platform, without asking.</summary>
    Task<SignInStatus> SignInSilently();

    Task<SignInStatus> SignIn();

    /// <summary>A code with which the backend can ask the platform who the player is.</summary>
    Task<string?> RequestServerSideAccess(bool forceRefreshToken);
}

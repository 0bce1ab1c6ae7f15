using System.Text;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>One of those with whom a player can have an account.</summary>
public interface IAuthProvider
{
    AuthProviders Provider { get; }

    /// <summary>Its name at the backend.</summary>
    string Slug { get; }

    /// <summary>Lets the player sign in.</summary>
    Task<AuthResponse> Login();

    /// <summary>Renews a sign-in without asking the player.</summary>
    Task<AuthResponse> RefreshToken(string? previousToken);

    void Logout();
}

/// <param name="Token">Proves the player's account to the backend.</param>
/// <param name="Error">Why it failed; empty after a success.</param>
public sealed record AuthResponse(string UserId, string Token, string Error = "")
{
    public bool IsSuccess => string.IsNullOrEmpty(Error);

    public static AuthResponse Failed(string error) => new("", "", error);

    // The token must not get into a log.
    private bool PrintMembers(StringBuilder text)
    {
        text.Append($"UserId = {UserId}, Token = ***, Error = {Error}");
        return true;
    }
}

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>The player's account in the social network.</summary>
/// <param name="Permissions">What the player lets the game know.</param>
public sealed record SocialAccount(string UserId, string Token, IReadOnlyList<string> Permissions);

/// <summary>How the network answers: with an error, with nothing when the player changed their mind, or with neither.</summary>
public sealed record SocialNetworkAnswer(string Error = "", bool IsCancelled = false);

/// <summary>The sign-in of a social network.</summary>
public interface ISocialNetwork
{
    /// <summary>The signed-in account, kept from run to run.</summary>
    SocialAccount? Account { get; }

    /// <summary>Must have ended before anything else is asked.</summary>
    Task Initialize();

    Task<SocialNetworkAnswer> LogIn(IReadOnlyList<string> permissions);

    Task<SocialNetworkAnswer> RefreshToken();

    void LogOut();
}

using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Configuration;

/// <summary>Keeps the player's state the same here and at the backend.</summary>
public interface IStateReplicator
{
    /// <summary>Says whether the game must start over to take on the state of the account that was just linked.</summary>
    void HandleSocialLogin(LoginProgressInfo? loginProgressInfo, int playerProgress, out bool restartRequired);

    /// <summary>Lets the former player's state on this device take the place of what the backend has of another one, who has just logged in.</summary>
    void HandOver(string? formerPlayerId, string playerId);

    /// <summary>Brings the backend's state and this device's together after the login. True when the state may be taken as up to date.</summary>
    Task<bool> PullState(LoginProgressInfo? loginProgressInfo, int playerProgress);
}

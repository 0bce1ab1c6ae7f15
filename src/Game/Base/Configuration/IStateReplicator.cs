using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Configuration;

/// <summary>Keeps the player's state the same here and at the backend.</summary>
public interface IStateReplicator
{
    /// <summary>Says whether the game must start over to take on the state of the account that was just linked.</summary>
    void HandleSocialLogin(LoginProgressInfo? loginProgressInfo, int playerProgress, out bool restartRequired);

    /// <summary>
    /// Remembers who signs in to an account. If it belongs to another player, it is raised to what this guest has more of, once.
    /// </summary>
    /// <param name="guestId">None for a player who has an account: what that one keeps doesn't go over to another.</param>
    void RememberGuest(string? guestId);

    /// <summary>Sends what the backend may not have heard of yet. True once it has taken it.</summary>
    Task<bool> SendUnsent();

    /// <summary>Sends nothing more until the game starts over: another machine has gone on with the player's game.</summary>
    void StandBack();

    /// <summary>Brings the backend's state and this device's together after the login. True when the state may be taken as up to date.</summary>
    Task<bool> PullState(LoginProgressInfo? loginProgressInfo, int playerProgress);
}

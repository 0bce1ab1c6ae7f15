namespace Oravine.Game.Home.Profile;

/// <summary>Shows the profiles of players.</summary>
public interface IProfileDisplayService
{
    bool IsEnabled { get; }

    /// <summary>Opens a player's profile, unless one is open already.</summary>
    void OpenProfilePopup(string userId, Action? onContinue = null);
}

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Changes the game around the expedition when the player goes in and out.</summary>
public interface IExpeditionEnvironmentService
{
    /// <summary>Closes the host's screens and gives the display to the expedition.</summary>
    void EnterToExpeditionView();

    /// <summary>The expedition's queue becomes the active one.</summary>
    void StartExpeditionSequence();

    /// <summary>Undoes whatever of the above was done, however far the entry had come. Safe to call twice.</summary>
    void ReturnToLobby();
}

public interface IMinigameErrorPopupHandler
{
    /// <param name="source">Who asks for it.</param>
    void SomethingWentWrongPopup(Action? callback, string source);
}

public interface IExpeditionOfflineService
{
    /// <summary>Whether the game is offline, which the player is then told.</summary>
    bool CheckOfflineAndNotify();
}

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

/// <summary>Tells the host where the player is.</summary>
public interface IAreaManagementService
{
    Task<bool> UpdateCurrentArea(string targetAreaName);
}

public interface IMinigameErrorPopupHandler
{
    /// <param name="source">Who asks for it.</param>
    void SomethingWentWrongPopup(Action? callback, string source);
}

/// <summary>The expedition as the lobby and its own interface show it.</summary>
public interface IExpeditionViewController
{
    /// <summary>Raises <see cref="ExpeditionBeginCloseSignal"/> the first time.</summary>
    void OnAbortCalled();

    void UpdateCurrencyVisualizer();

    void UpdateStage();
}

public interface IExpeditionConfigService
{
    bool ShowOutOfEcPopupForNextInteraction { get; }
}

/// <summary>The root of what the expedition shows.</summary>
public abstract class ExpeditionViewHolder : Component, Base.Kits.Utilities.ISerializeFieldProvider
{
    public abstract void SetActiveState(bool isActive);

    public abstract T? GetField<T>();
}

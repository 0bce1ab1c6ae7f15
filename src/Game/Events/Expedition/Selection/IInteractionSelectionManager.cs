namespace Oravine.Game.Events.Expedition.Selection;

/// <summary>Selects interactions for the player.</summary>
public interface IInteractionSelectionManager
{
    /// <summary>Selects what comes next. Ends when the camera is there and an offer, if there was one, is closed.</summary>
    /// <param name="supportOutOfCurrency">Offers currency when there is too little.</param>
    Task AutoSelectNextInteraction(bool supportOutOfCurrency);

    void AutoSelectNextInteractionIfTooltipClosed();

    void SelectInteraction(string interactionId);
}

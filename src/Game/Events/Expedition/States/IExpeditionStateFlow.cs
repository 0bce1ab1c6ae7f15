namespace Oravine.Game.Events.Expedition.States;

/// <summary>The work of one state.</summary>
public interface IExpeditionStateFlow
{
    ExpeditionState State { get; }

    /// <summary>Where the run may go from here.</summary>
    ExpeditionState[] SupportedTransitionsTo { get; }

    /// <summary>Returns at the first wait; asks for the next state when the work is done.</summary>
    void StartFlow();
}

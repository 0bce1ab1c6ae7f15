using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Ftue;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Says when the tooltips over the map have to wait.</summary>
public interface IExpeditionBlockController
{
    /// <summary>Something is still to be shown, and no lesson asks for the tap.</summary>
    bool IsLobbyAnimationsPlaying { get; }
}

public sealed class ExpeditionBlockController(IFtueSequenceController ftueSequence, IActionSequencerService actionSequencer) : IExpeditionBlockController
{
    public bool IsLobbyAnimationsPlaying => actionSequencer.HasActionsInActiveSequence() && !ftueSequence.IsFtueSequenceRunning;
}

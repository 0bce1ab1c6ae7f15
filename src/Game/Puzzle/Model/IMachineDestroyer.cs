using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Model;

/// <summary>The one way out of the level for a shooter. A shooter that still has bullets stays.</summary>
public interface IMachineDestroyer
{
    /// <summary>Destroys a shooter; a glued one goes only with its whole group, when none of them has a bullet left.</summary>
    void DestroyMachine(
        int machineId,
        VedevIvuveMachineDestroyAnimationType animationType,
        VedevIvuveMachineDestroyLocation? forcedLocation = null);

    /// <summary>Takes a shooter out of its glued group first, so that it goes alone.</summary>
    void DestroyMachineAndDisconnectFromGroup(int machineId, VedevIvuveMachineDestroyAnimationType animationType);
}

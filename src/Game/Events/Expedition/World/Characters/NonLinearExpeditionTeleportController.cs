/*
 * Takes the character into one gate and out of another, with its agent turned off while the gate
 * moves it. Once RunTeleportSequenceForItem has run on a gate with animations, the character is
 * hidden and its agent off, and RunExitTeleportGate must follow to undo both. Each way looks for
 * the item's sequence by name.
 */
using Oravine.Game.Events.Expedition.World.Items;

namespace Oravine.Game.Events.Expedition.World.Characters;

/// <summary>Lets the character vanish in a gate, and come out of the one to which it leads.</summary>
public sealed class NonLinearExpeditionTeleportController(INonLinearCharacterController characterController) : IExpeditionTeleportController
{
    private const string TeleportIn = "teleport_in";
    private const string TeleportOut = "teleport_out";
    private const float ReturnSeconds = 0.5f;

    public async Task RunTeleportSequenceForItem(ExpeditionItemStateHolder holder)
    {
        if (!holder.Exists() || holder.InteractionAnimationsHolder is not { } animations)
            return;

        characterController.SetNavMeshAgentActive(false);
        if (animations.Sequences.TryGetValue(TeleportIn, out var sequence))
        {
            await sequence.RunFullSequenceWithCharacterController(characterController);
            characterController.SetCharacterActive(false);
            return;
        }

        // Without a sequence the character first moves in and is hidden, and then the gate's
        // scenario plays without it.
        await characterController.MoveWithConfigAsync(animations.EnterMovementConfig, CharacterAction.TELEPORT);
        characterController.SetCharacterActive(false);
        await animations.TryRunScenarioByName(TeleportIn);
    }

    public async Task RunExitTeleportGate(ExpeditionItemStateHolder holder)
    {
        if (holder.Exists() && holder.InteractionAnimationsHolder is { } animations && animations.Sequences.TryGetValue(TeleportOut, out var sequence))
            await LeaveGate(animations, sequence);

        // The way in has hidden the character, and a gate that shows no way out must not keep it.
        characterController.SetCharacterActive(true);
        // Comes after the character is shown again, and before the agent is turned on.
        characterController.RunIdleAnimation();
        characterController.SetNavMeshAgentActive(true);
    }

    private async Task LeaveGate(ExpeditionItemInteractionAnimationsHolder animations, ExpeditionInteractionItemSequence sequence)
    {
        characterController.SetCharacterActive(false);
        characterController.SetNavMeshAgentActive(false);
        // Read before the sequence runs, which may move the character: the last step brings it
        // back to this place within ReturnSeconds.
        var place = characterController.CharacterPosition;
        characterController.SetCharacterActive(true);
        await sequence.RunFullSequenceWithCharacterController(characterController);
        await characterController.MoveWithConfigAsync(animations.GetMovementConfigForPosition(place, ReturnSeconds), CharacterAction.MOVE);
    }
}

using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>Plays what a chapter opens with.</summary>
public interface IChapterController
{
    Task RunEnterToExpeditionScenario();

    Task RunNextChapterScenario();
}

/// <summary>Moves the camera over the chapter.</summary>
public interface IChapterInputController
{
    void ResetLCameraLocation();

    /// <summary>To the place where the chapter starts.</summary>
    void SetCameraPosition();

    /// <summary>A locked camera no longer follows anything by itself.</summary>
    void SetCameraFollowingLock(bool isLocked);

    /// <summary>Ends when the camera is back at the character.</summary>
    Task StartCameraFlyBack();

    /// <summary>Whether more than twice this much of the world is shown from bottom to top.</summary>
    bool IsCameraSizeLargerThan(float comparedSize);

    /// <summary>Whether the camera follows something by itself.</summary>
    bool IsTargetFollowingEnabled { get; }
}

public interface INonLinearChapterInputController : IChapterInputController
{
    Task FlyToTarget(IStaticCameraTarget target);

    Task FlyToPosition(Vector2 position);

    /// <summary>Has the camera follow something else for a while.</summary>
    void UpdateCurrentCameraTarget(ICameraTarget? target, bool forceTargetTracking);

    /// <summary>The camera follows the character again.</summary>
    void RestoreDefaultCameraTarget();
}

public interface ICharacterController
{
    /// <summary>Walks on from item to item, up to the selected one.</summary>
    Task MoveToNextInteractionAsync(int previousItemIndex);

    /// <summary>Ends when the time of the walk is over, at the latest.</summary>
    Task MoveWithConfigAsync(ExpeditionMovementConfig? movementConfig, CharacterAction characterAction);

    void SetStartPosition();

    void RunIdleAnimation();

    Task RunInteractionAnimation();

    Task RunCharacterAnimationByAction(CharacterAction action);

    void SetCharacterActive(bool isActive);
}

public interface INonLinearCharacterController : ICharacterController
{
    Vector3 CharacterPosition { get; }

    bool IsCharacterMoving { get; }

    /// <summary>Ends when the character has got there.</summary>
    Task MoveToSpawn(string spawnId);

    /// <summary>Whether the character can walk by itself.</summary>
    void SetNavMeshAgentActive(bool isActive);

    void SetNavMeshAgentPosition(Vector3 position);
}

/// <summary>What the character can do; an animation library lists its animations by it.</summary>
public enum CharacterAction
{
    MOVE = 1,
    IDLE = 2,
    INTERACTION = 3,
    FINISH_CHAPTER = 4,
    COMPLETED = 5,
    FINISH_INTERACTION = 6,
    TELEPORT = 7,
    TELEPORT_OUT = 8,
}

/// <summary>Changes the looks of items.</summary>
public interface IItemStateController
{
    ExpeditionItemStateHolder? GetHolder(string spawnId);

    /// <summary>Marks this one item; none when the spawn has no item.</summary>
    ExpeditionItemStateHolder? SelectSpawn(string spawnId);

    /// <summary>The old look goes.</summary>
    Task StartReplacingState(string spawnId);

    /// <summary>The new look comes.</summary>
    Task FinishReplacingState(string spawnId);

    /// <summary>The items in a part of the world.</summary>
    /// <param name="maxNomalizedOffset">The part of an item that may lie outside, from 0 to 1.</param>
    List<ExpeditionItemStateHolder> GetItemsWithinBounds(Rect bounds, float maxNomalizedOffset);
}

public interface IInteractionEffectController
{
    Task StartInteraction();

    Task FinishInteraction();
}

public interface IExpeditionFogController
{
    /// <summary>The interactions that the fog of this one hides.</summary>
    IReadOnlyCollection<string> GetFogDependencyInteraction(string interactionId);

    /// <summary>Marks the spawns that this interaction uncovers as no longer hidden, and returns their ids.</summary>
    IReadOnlyCollection<string> PrepareSpawnsToReveal(string interactionId);

    Task RemoveFogByInteractionId(string interactionId);
}

public interface INonLinearExpeditionFogController : IExpeditionFogController
{
    bool IsAnyFogHolderActive { get; }

    /// <summary>Lets the fog over these spawns bar the way, or not.</summary>
    void SetAvailableBlocksEnabled(IReadOnlyCollection<IInteractionItemSpawnHolder> spawnHolders, bool enabled);
}

public interface IExpeditionTeleportController
{
    Task RunTeleportSequenceForItem(ExpeditionItemStateHolder holder);

    Task RunExitTeleportGate(ExpeditionItemStateHolder holder);
}

public interface IExpeditionNavigationPathController
{
    void ClearAllLines();

    /// <param name="source">Who asked for the way.</param>
    Task ShowNavigationAcrossPoints(RouteToInteraction route, string source);
}

public interface IExpeditionActionManagerRunner
{
    Task TryToEvaluateRulesByInteractionIdAsync(string interactionId);

    Task TryToEvaluateRulesFromLastCompletedInteractionsAsync();
}

/// <summary>The curtain over the way in and out.</summary>
public interface IExpeditionTransitionController
{
    /// <summary>After a failed entry the curtain is closed already, and must not come twice.</summary>
    Task<bool> ShowTransition();

    Task<bool> HideTransition();
}

public interface ISoundController
{
    void PlayExpeditionMusic();

    void PlayGameMusic();
}

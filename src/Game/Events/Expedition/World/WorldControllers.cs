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
}

public interface INonLinearChapterInputController : IChapterInputController
{
    Task FlyToTarget(ICameraTarget target);
}

public interface ICharacterController
{
    void SetStartPosition();

    void RunIdleAnimation();

    Task RunInteractionAnimation();

    Task RunCharacterAnimationByAction(CharacterAction action);

    void SetCharacterActive(bool isActive);
}

public interface INonLinearCharacterController : ICharacterController
{
    /// <summary>Ends when the character has got there.</summary>
    Task MoveToSpawn(string spawnId);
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

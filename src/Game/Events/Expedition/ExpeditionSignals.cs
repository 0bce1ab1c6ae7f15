using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition;

// The run

/// <summary>A run begins to load.</summary>
public sealed class ExpeditionEnterSignal : Signal;

/// <summary>The player has come in.</summary>
public sealed class ExpeditionEnterSuccessSignal : Signal;

/// <summary>The player wants to leave.</summary>
public sealed class ExpeditionBackButtonsPressedSignal : Signal;

/// <summary>A run is about to be taken down. After an abort it comes twice.</summary>
public sealed class ExpeditionBeginCloseSignal : Signal;

/// <summary>The player is out of the expedition.</summary>
public sealed class ExpeditionClosedSignal : Signal;

/// <summary>Locks (true) or frees the map and the expedition's own controls.</summary>
public sealed class ExpeditionUiLockStateSignal : Signal<bool>;

/// <summary>Locks (true) or frees the input of the whole game.</summary>
public sealed class ExpeditionGlobalUiLockSignal : Signal<bool>;

/// <summary>The controls over the map are shown (true) or hidden.</summary>
public sealed class ExpeditionHudStateChangedSignal : Signal<bool>;

// Interactions

/// <summary>An interaction is over; the value is its id.</summary>
public sealed class ExpeditionInteractionCompleted : Signal<string>;

/// <summary>The rewards of an interaction were shown; the value is its id.</summary>
public sealed class ExpeditionInteractionRewardsClaimedSignal : Signal<string>;

/// <summary>The value is the interaction's id.</summary>
public sealed class InteractionToolTipClickedSignal : Signal<string>;

/// <summary>The value is the interaction for which keys are missing.</summary>
public sealed class OutOfExpeditionKeysSignal : Signal<string>;

public sealed class ExpeditionInteractionOfflineMessageShownSignal : Signal;

// Ways between chapters

/// <summary>The player has changed the chapter; the value is the interaction where that began.</summary>
public sealed class TeleportSignal : Signal<string>;

/// <summary>The chapter could not be changed; the value is the interaction where the player stands.</summary>
public sealed class ExpeditionTeleportFailedSignal : Signal<string>;

public sealed class WorldMapOpenedSignal : Signal;

public sealed class WorldMapClosedSignal : Signal;

/// <summary>The map was closed, and the player stays in the chapter.</summary>
public sealed class WorldMapStateFinishedSignal : Signal;

// The map

/// <summary>The player has tapped, dragged or pinched the map.</summary>
public sealed class ExpeditionPlayerActionSignal : Signal<ExpeditionPlayerActionSignalPayload>;

/// <param name="SelectedItem">The item that was tapped.</param>
/// <param name="Navigation">The player has moved the view.</param>
/// <param name="SelectedPoint">In the world.</param>
/// <param name="ShouldCloseTooltip">The open tooltip has had its time.</param>
public sealed record ExpeditionPlayerActionSignalPayload(
    ExpeditionItemStateHolder? SelectedItem, bool Navigation, Vector3 SelectedPoint, bool FogClicked, bool ShouldCloseTooltip);

/// <summary>A tap on the map counted for nothing.</summary>
public sealed class ExpeditionUiActionSignal : Signal;

/// <summary>The player moves the camera (true), or it follows the character.</summary>
public sealed class ExpeditionCameraDirectorSwitchedSignal : Signal<bool>;

/// <summary>The item of this spawn has no look any more.</summary>
public sealed class ExpeditionRemoveItemStateHolderSignal : Signal<string>;

/// <summary>The character sets out; true when it jumps there.</summary>
public sealed class NonLinearCharacterMoveSignal : Signal<bool>;

/// <summary>A tap where nobody can go: whether there is ground, and whether there is fog.</summary>
public sealed class NonLinearUnreachableAreaClickedSignal : Signal<bool, bool>;

// Pop-ups and badges

/// <summary>The value is "let's go!" or "x".</summary>
public sealed class ExpeditionStartPopupClickedSignal : Signal<string>;

/// <summary>The value is "got_it" or "x".</summary>
public sealed class ExpeditionEndEventPopupClickedSignal : Signal<string>;

public sealed class ExpeditionInfoPopupImpressionSignal : Signal;

public sealed class ExpeditionInfoPopupClickedSignal : Signal;

public sealed class ExpeditionKeyStorageOpenedSignal : Signal;

public sealed class ExpeditionKeyStorageClosedSignal : Signal;

// For debug tools

/// <summary>An item was set up; the key is its spawn, the value its interaction.</summary>
public sealed class InteractionItemInitialziedSignal : IdentitySignal<string, string>;

/// <summary>Writes the ids of the interactions over the items, or takes them away.</summary>
public sealed class ShowInteractionIdsSignal : Signal<bool>;

/// <summary>Shows where the character can walk, or hides it.</summary>
public sealed class ShowNavMeshSignal : Signal<bool>;

using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Kits.Triggers;

/// <summary>A trigger found nobody who listens; the key is its signal. A feature may fall back to its own answer.</summary>
public sealed class NoListenersForTriggerSignal : IdentitySignal<ISignal>;

// Moments without a name of their own.

/// <summary>The way into the game begins, and the loading picture shows.</summary>
public sealed class LoadingStartedSignal : Signal;

/// <summary>Everything stands; the player goes to the lobby or to the first level next.</summary>
public sealed class LoadingFinishedSignal : Signal;

/// <summary>The lobby has opened for the first time since the start of the game, which may have led to a level before.</summary>
public sealed class AppLoadedSignal : Signal;

/// <summary>The player is on the way to a level, and the lobby can't be seen any more.</summary>
public sealed class EnterLevelCurtainShownSignal : Signal;

/// <summary>An attempt at a level of the journey is about to begin.</summary>
public sealed class LevelPreAttemptSignal : Signal;

// The triggers.

/// <summary>Follows <see cref="AppLoadedSignal"/> where the start has led to the lobby.</summary>
public sealed class ExecuteAppLoadTriggerSignal : Signal;

/// <summary>The player came back to the program, and the lobby is showing.</summary>
public sealed class ReturnFromBackgroundSignal : Signal;

/// <summary>The player came home from a level of the journey.</summary>
public sealed class ReturnToLobbySignal : Signal;

public sealed class OutOfCoinsSignal : Signal;

public sealed class OutOfLivesSignal : Signal;

public sealed class OutOfLivesCloseClickedSignal : Signal;

public sealed class StoreOpenedSignal : Signal;

public sealed class StoreCloseClickedSignal : Signal;

public sealed class EnterLeaderboardSignal : Signal;

public sealed class EnterQiroPlaceSignal : Signal;

public sealed class EconomyCoinMigratedSignal : Signal;

public sealed class OutOfExpeditionCurrencyTriggerSignal : Signal;

public sealed class OutOfExpeditionKeysTriggerSignal : Signal;

public sealed class OutOfVanityTokensTriggerSignal : Signal;

public sealed class AddMoreVanityTokensSignal : Signal;

public sealed class OutOfHammersCurrencyTriggerSignal : Signal;

public sealed class PickingStageEligibleToCompleteSignal : Signal;

public sealed class OutOfEnergyTriggerSignal : Signal;

public sealed class OutOfBoardRevealEnergyTriggerSignal : Signal;

public sealed class OutOfBingoEnergyTriggerSignal : Signal;

public sealed class OutOfCaveCurrencyTriggerSignal : Signal;

public sealed class LastCaveCurrencyUsedTriggerSignal : Signal;

using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>A level has started: every service of the puzzle runs and the pre-booster is in place.</summary>
public sealed class VedevIvuveLevelStartedSignal : Signal<VedevIvuveLevelLayout, VedevIvuveLevelState>;

/// <summary>Follows the started signal, when all its listeners are done.</summary>
public sealed class VedevIvuveLevelInitializedSignal : PhaseSignal;

/// <summary>A level has ended and its services have stopped; its view still stands.</summary>
public sealed class VedevIvuveLevelUnloadSignal : Signal;

/// <summary>An attempt begins to fail.</summary>
public sealed class VedevIvuveLevelFailedSignal : Signal;

/// <summary>No cell is left: the level is won.</summary>
public sealed class VedevIvuveAllCellsClearedSignal : Signal;

/// <summary>Blockers leave no move: the level fails.</summary>
public sealed class VedevIvuveBlockerDeadlockSignal : Signal<VedevIvuveBlockerDeadlockPayload>;

/// <summary>The player goes on after a fail that was not a blocker deadlock; nothing is revived yet.</summary>
public sealed class VedevIvuvePlayOnActivatedSignal : Signal;

/// <summary>The player goes on after a blocker deadlock; nothing is revived yet.</summary>
public sealed class VedevIvuveDeadlockPlayOnActivatedSignal : Signal;

/// <summary>A scenario stops the board's movement.</summary>
public sealed class VedevIvuvePauseMovementSignal : Signal;

/// <summary>A scenario lets the board move again.</summary>
public sealed class VedevIvuveResumeMovementSignal : Signal;

/// <summary>An in-level tutorial is on the screen.</summary>
public sealed class VedevIvuveLevelTutorialStartedSignal : Signal;

/// <summary>An in-level tutorial has left the screen.</summary>
public sealed class VedevIvuveLevelTutorialCompletedSignal : Signal;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>For features that can't go on with an action in this state; the kit itself only warns.</summary>
public sealed class ActionCancelledException(IAction action) : Exception($"Action {action} was already cancelled.");

public sealed class ActionCompletedException(IAction action) : Exception($"Action {action} was already completed");

public sealed class ActionRunningException(IAction action) : Exception($"Action {action} is already running");

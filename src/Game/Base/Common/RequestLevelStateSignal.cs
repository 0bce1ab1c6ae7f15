namespace Oravine.Game.Base.Common;

/// <summary>The player's levels are to be asked of the backend: whether a session begins with it.</summary>
public sealed class RequestLevelStateSignal : Signal<bool>;

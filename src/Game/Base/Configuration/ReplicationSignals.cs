using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration;

/// <summary>Send what has changed to the backend now, not with the next interval.</summary>
public sealed class ReplicateStateToBackendSignal : Signal;

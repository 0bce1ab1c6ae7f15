using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>A fetch at the login has ended.</summary>
public sealed class ReplicatedStateFetchFinishedSignal : Signal<ReplicatedStateFetchFinishedSignalPayload>;

public sealed record ReplicatedStateFetchFinishedSignalPayload(bool IsSuccess, string Msg, string ReplicationMode);

/// <summary>What was played on another machine, or by another player, has taken the place of this machine's state.</summary>
public sealed class StateFromElsewhereSignal : Signal;

/// <summary>The older cloud save, Kelder, is ahead of the state domains.</summary>
public sealed class FallbackedToKelderSignal : Signal<FallbackedToKelderSignalPayload>;

/// <param name="AdvancedData">Which side is ahead: "kelder" or "local".</param>
public sealed record FallbackedToKelderSignalPayload(string ReplicationMode, string AdvancedData);

/// <summary>The backend's domains are about to be filled from this device for the first time.</summary>
public sealed class ReplicationPhase2StartedSignal : Signal<ReplicationPhase2StartedSignalPayload>;

/// <param name="AdvancedData">Which side is ahead: "state" or "local".</param>
public sealed record ReplicationPhase2StartedSignalPayload(string AdvancedData);

/// <summary>The backend holds another version of a domain than the source that it was compared with.</summary>
public sealed class ReplicatedNamespaceVersionMismatchSignal : Signal<ReplicatedNamespaceVersionMismatchSignalPayload>;

public sealed record ReplicatedNamespaceVersionMismatchSignalPayload(string Domain, int SrcVersion, int StateVersion, string SrcDataName);

/// <summary>A model differs from what the backend's domains make of it.</summary>
public sealed class ReplicatedNamespaceDataMismatchSignal : Signal<ReplicatedNamespaceDataMismatchSignalPayload>;

public sealed record ReplicatedNamespaceDataMismatchSignalPayload(string DataModelName, string DiffMsg);

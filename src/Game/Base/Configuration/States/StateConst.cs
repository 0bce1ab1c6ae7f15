namespace Oravine.Game.Base.Configuration.States;

/// <summary>The modes in which players move from the cloud save to the state domains, and where the mode in force is named.</summary>
public static class StateConst
{
    public const string MigrationModeToggleName = "state_migration_mode";

    /// <summary>The cloud save alone.</summary>
    public const string OffMode = "off";

    /// <summary>The cloud save is in charge; the domains are sent beside it and compared with it.</summary>
    public const string Phase1SimulateMode = "phase1Simulate";

    /// <summary>The domains are in charge; all are sent whenever a feature asks.</summary>
    public const string Phase1OnMode = "phase1On";

    /// <summary>Domains are sent as they change. At the login the device wins, unless the backend is ahead.</summary>
    public const string Phase2SimulateMode = "phase2Simulate";

    /// <summary>Domains are sent as they change. At the login the backend wins, except for what it has not heard of yet.</summary>
    public const string Phase2OnMode = "phase2On";

    public const string LogTag = "state-replicator";

    internal static ArgumentOutOfRangeException UnknownMode(string mode) => new(MigrationModeToggleName, mode, "There is no such state migration mode.");
}

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>How log lines are collected and sent.</summary>
public sealed record ReporterSettings
{
    /// <summary>The lines that are taken from the core logger; what is reported directly is always taken.</summary>
    public ELogType SupportedLogType { get; init; } = ELogType.Error | ELogType.Exception;

    /// <summary>Seconds of real time from one sending to the next.</summary>
    public double UpdateInterval { get; init; } = 10;

    /// <summary>The most lines in one upload.</summary>
    public int MessagesInGroup { get; init; } = 10;

    /// <summary>How often an upload that reached nobody is tried before it waits for the next sending.</summary>
    public int Attempts { get; init; } = 3;
}

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>When collected lines are sent.</summary>
[Flags]
public enum EUpdateTrigger
{
    OnInit = 1,
    ByInterval = 2,
    AfterEachLog = 4,

    /// <summary>Only when asked, or at the limit.</summary>
    Manually = 8,
}

/// <summary>How log lines are collected and sent.</summary>
public sealed record ReporterSettings
{
    /// <summary>The lines that are taken from the core logger; what is reported directly is always taken.</summary>
    public ELogType SupportedLogType { get; init; } = ELogType.Error | ELogType.Exception;

    /// <summary>Seconds of real time from one sending to the next.</summary>
    public double UpdateInterval { get; init; } = 10;

    public EUpdateTrigger UpdateTrigger { get; init; } = EUpdateTrigger.ByInterval;

    /// <summary>With so many lines waiting, they are sent before another one is kept.</summary>
    public int MessagesLimit { get; init; } = 1000;

    /// <summary>The most lines in one upload.</summary>
    public int MessagesInGroup { get; init; } = 10;

    /// <summary>How often an upload that reached nobody is tried before it waits for the next sending.</summary>
    public int Attempts { get; init; } = 3;
}

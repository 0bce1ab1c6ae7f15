namespace Oravine.Backend.Storage;

/// <summary>The tables of one feature. Each feature numbers its own steps, so none waits for another's number.</summary>
internal interface ITables : IService
{
    /// <summary>Stored with the number of steps taken: never change it.</summary>
    string Feature { get; }

    /// <summary>SQL scripts, each run once, in order. Add new ones at the end and never edit an old one.</summary>
    IReadOnlyList<string> Steps { get; }
}

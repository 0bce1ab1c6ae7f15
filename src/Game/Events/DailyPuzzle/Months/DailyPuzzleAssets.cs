namespace Oravine.Game.Events.DailyPuzzle.Months;

/// <summary>How the daily puzzle's page moves, as designers set it.</summary>
public sealed record DailyPuzzleVisualConfig
{
    /// <summary>The larger, the faster the bar of milestones fills.</summary>
    public float ProgressBarFillTime { get; init; } = 20;
}

/// <summary>Holds a month that no backend lists, for trying things out.</summary>
public sealed class DailyPuzzleDataAsset
{
    public event Action<DailyPuzzleLiveOpData>? DataUpdated;

    public required DailyPuzzleLiveOpData DailyPuzzleLiveOpData { get; set; }

    public void InvokeDataUpdated() => DataUpdated?.Invoke(DailyPuzzleLiveOpData);
}

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>How far a chapter's progress bar has come.</summary>
public sealed record ProgressBarData(bool AllMissionsCompleted);

public interface IProgressBarService
{
    ProgressBarData? GetProgressBarDataByID(string? progressBarId);
}

public interface IExpeditionProgressBarDataHandler
{
    void IncrementStageIndex();
}

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Counts the points of the current chapter's stages.</summary>
public interface IExpeditionProgressBarDataHandler
{
    /// <summary>The stage in which the player is, whatever the id says. The record stays current.</summary>
    StageProgressionData GetProgressBarDataById(string? progressBarId);

    void IncrementStageIndex();

    bool IsAllStagesCompleted();
}

/// <summary>The points of one stage.</summary>
public sealed record StageProgressionData
{
    public int MissionPoints { get; set; }

    public int MissionTargetPoints { get; set; }

    /// <summary>Known once the record was handed out.</summary>
    public string StageId { get; set; } = "";
}

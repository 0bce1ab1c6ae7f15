namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>How the tree has grown since its pop-up last showed it.</summary>
public sealed class TreeOfLifeGrantInfo
{
    public List<TreeOfLifeAccumulationStep> Steps { get; set; } = [];

    /// <summary>The tree was full when this began.</summary>
    public bool InitialIsAtCap { get; set; }

    public bool HasUpgrade => Steps.Exists(step => step.IsStageUpgrade);

    /// <summary>The seed has become a tree.</summary>
    public bool HasActivation => Steps.Exists(step => step is { IsStageUpgrade: true, FromStage: 0 });
}

/// <summary>What one stage has had of the watering cans.</summary>
public sealed class TreeOfLifeAccumulationStep
{
    public int FromProgress { get; set; }

    public int ToProgress { get; set; }

    public int PointsPerStage { get; set; }

    /// <summary>The points led to the next stage.</summary>
    public bool IsStageUpgrade { get; set; }

    public int FromStage { get; set; }

    public int ToStage { get; set; }

    /// <summary>The points led to the last stage.</summary>
    public bool IsMaxLevelUpgrade { get; set; }
}

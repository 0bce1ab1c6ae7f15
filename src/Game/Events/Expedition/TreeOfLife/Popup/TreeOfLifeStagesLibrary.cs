using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>How the tree looks in each of its stages. A theme writes it down with the names of its looks.</summary>
public sealed class TreeOfLifeStagesLibrary
{
    /// <summary>By the number of the stage; the first is the seed. Each has a <see cref="TreeOfLifeStageAssetView"/> on its root.</summary>
    public required IReadOnlyList<SceneTemplate> StageTemplates { get; init; }

    /// <summary>Plays at the arrival of a stage that names no effect of its own.</summary>
    public SceneTemplate? DefaultLevelUpgradeEffect { get; init; }

    public IReadOnlyList<SceneTemplate> LevelUpgradeEffectsList { get; init; } = [];

    public int StageCount => StageTemplates.Count;

    /// <summary>None when there is no such stage.</summary>
    public SceneTemplate? GetStage(int index) => StageTemplates.ElementAtOrDefault(index);

    public SceneTemplate? GetEffectByIndex(int index) => LevelUpgradeEffectsList.ElementAtOrDefault(index) ?? DefaultLevelUpgradeEffect;
}

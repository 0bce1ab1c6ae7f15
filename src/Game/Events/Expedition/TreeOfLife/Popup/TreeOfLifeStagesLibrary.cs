namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>How the tree looks in each of its stages.</summary>
/// <param name="stageTemplates">By the number of the stage; the first is the seed. Each has a <see cref="TreeOfLifeStageAssetView"/> on its root.</param>
/// <param name="defaultLevelUpgradeEffect">Plays where no effect of its own is named.</param>
public sealed class TreeOfLifeStagesLibrary(
    IReadOnlyList<Func<SceneObject>> stageTemplates, Func<SceneObject>? defaultLevelUpgradeEffect, IReadOnlyList<Func<SceneObject>?> levelUpgradeEffects)
{
    public int StageCount => stageTemplates.Count;

    /// <summary>None when there is no such stage.</summary>
    public Func<SceneObject>? GetStage(int index) => stageTemplates.ElementAtOrDefault(index);

    public Func<SceneObject>? GetEffectByIndex(int index) => levelUpgradeEffects.ElementAtOrDefault(index) ?? defaultLevelUpgradeEffect;
}

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Where the cups of the older pass go. Reports tell it by name.</summary>
public enum MainStepProgressType
{
    GIFTSTEPS,
    QIROPASSBANK,
}

/// <summary>The step that the player works on; in the bank, the index counts its whole steps.</summary>
public readonly record struct QiroPassStepProgressInfo(MainStepProgressType mainStepProgressType, int stepIndex, int collectedCups, int neededCups);

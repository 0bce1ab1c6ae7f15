namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Where the cups of the weekly pass go. Reports tell it by name.</summary>
public enum QiroPassStepProgressType
{
    GIFTSTEPS = 0,
    QIROPASSBANK = 1,
}

/// <summary>The step that the player works on; in the bank, the index counts its whole steps.</summary>
public readonly record struct QiroPassStepProgressInfo(QiroPassStepProgressType mainStepProgressType, int stepIndex, int collectedCups, int neededCups);

public enum QiroPassState
{
    NotActive = 0,
    JoinState = 1,

    /// <summary>There is progress that the player has not seen.</summary>
    UnlockedNewStep = 2,

    /// <summary>The week is over, and its rewards can be collected.</summary>
    ResultState = 3,
    Active = 4,
}

/// <summary>How the week stands, and when it ends on the pass's clock.</summary>
public readonly record struct QiroPassStateInfo(DateTime endDateTime, QiroPassState qiroPassState);

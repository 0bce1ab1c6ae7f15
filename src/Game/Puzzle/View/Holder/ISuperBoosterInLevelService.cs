using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.View.Holder;

/// <summary>What a streak of wins does for the running level: one more holder slot.</summary>
public interface ISuperBoosterInLevelService
{
    /// <summary>The level has its slot already.</summary>
    bool WasAppliedThisLevel { get; }

    bool IsFeatureActiveAndUnlocked { get; }
}

/// <summary>The level's holder has grown by the super booster's slot.</summary>
public sealed class SuperChameleonActivatedSignal : Signal
{
    /// <summary>The first level with it: the slot is shown with some ceremony.</summary>
    public bool IsActivationLevel { get; set; }
}

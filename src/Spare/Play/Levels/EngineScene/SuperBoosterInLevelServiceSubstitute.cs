using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Puzzle.View.Holder;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>A board on its own gets no slot for a streak.</summary>
public sealed class SuperBoosterInLevelServiceSubstitute(ISuperBoosterService superBooster) : ISuperBoosterInLevelService
{
    public bool WasAppliedThisLevel => false;

    public bool IsFeatureActiveAndUnlocked => superBooster.IsFeatureActiveAndUnlocked();
}

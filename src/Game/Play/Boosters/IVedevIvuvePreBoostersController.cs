using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters;

public interface IVedevIvuvePreBoostersController
{
    /// <summary>Puts what the player took along into a level that is about to begin.</summary>
    void ActivatePreBooster(VedevIvuveLevelState state);

    /// <summary>Whether the player took that helper along into the running level.</summary>
    bool IsActivePreBooster(PreBoosterKind kind);

    /// <summary>The helpers that work for a time, with the seconds that are left. The puzzle has none.</summary>
    Dictionary<int, float> GetActivePreBoosters() => [];

    VedevIvuveBombPreBoosterConfigData GetBombConfig();
}

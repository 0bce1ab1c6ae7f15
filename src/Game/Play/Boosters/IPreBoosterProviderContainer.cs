using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>The helpers that the player takes along into the next level, and where they come from.</summary>
public interface IPreBoosterProviderContainer
{
    void Add(PreBoosterKind kind, PreBoosterSource source);
    int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind);

    /// <summary>Forgets them all.</summary>
    void CleanPreBoostersLookUp();
}

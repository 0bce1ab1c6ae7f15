using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters;

/// <summary>How many of each helper come from one source.</summary>
public sealed record PreBoostersContainerData(Dictionary<PreBoosterKind, int> PreBoosters);

/// <summary>The helpers of one attempt, and where they come from. It is emptied when the next attempt is announced.</summary>
public interface IPreBoosterProviderContainer
{
    /// <summary>A new table each time the record is emptied.</summary>
    IReadOnlyDictionary<PreBoosterSource, PreBoostersContainerData> LookUp { get; }

    /// <summary>Begins with none of these kinds; others are refused from then on.</summary>
    void InitializePreBoosterLookUp(IReadOnlyList<PreBoosterKind> kinds);

    /// <summary>Forgets them all.</summary>
    void CleanPreBoostersLookUp();

    void Add(PreBoosterKind kind, PreBoosterSource source);

    int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind);

    int GetCountDataByKind(PreBoosterKind kind) => Enum.GetValues<PreBoosterSource>().Sum(source => GetCountDataBySourceAndKind(source, kind));

    bool IsPreBoosterAvailable(PreBoosterKind kind, PreBoosterSource source) => GetCountDataBySourceAndKind(source, kind) > 0;

    /// <summary>Whether any of them stands in the queue.</summary>
    bool IsAnyPreBoosterTileExist() => GetCountDataByKind(PreBoosterKind.Bomb) > 0 || GetCountDataByKind(PreBoosterKind.Joker) > 0;

    /// <summary>Tells analytics what the level begins with.</summary>
    void SendLevelPreBoosterCountSignal();
}

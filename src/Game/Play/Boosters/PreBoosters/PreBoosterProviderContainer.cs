/*
 * Counts, by source and kind, the helpers that go into the coming level.
 * InitializePreBoosterLookUp fixes the kinds, CleanPreBoostersLookUp sets their counts back to
 * zero before an attempt, and Add raises them until they are read or sent as a signal. Kinds
 * outside the record are logged and left out.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters.PreBoosters;

public sealed class PreBoosterProviderContainer : IPreBoosterProviderContainer
{
    public IReadOnlyDictionary<PreBoosterSource, PreBoostersContainerData> LookUp { get; private set; } = Empty(PreboosterConfig.Kinds);

    private IEnumerable<PreBoosterKind> Kinds => LookUp[PreBoosterSource.Inventory].PreBoosters.Keys;

    public void InitializePreBoosterLookUp(IReadOnlyList<PreBoosterKind> kinds) => LookUp = Empty(kinds);

    /// <summary>
    /// Kinds reads the keys of the old record, and Empty has copied them before LookUp is replaced,
    /// so the kinds outlive the counts.
    /// </summary>
    public void CleanPreBoostersLookUp() => LookUp = Empty(Kinds);

    public void Add(PreBoosterKind kind, PreBoosterSource source)
    {
        if (Exists(source, kind))
            LookUp[source].PreBoosters[kind]++;
    }

    public int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind) => Exists(source, kind) ? LookUp[source].PreBoosters[kind] : 0;

    public void SendLevelPreBoosterCountSignal() => SignalBus.Get<NumberOfPreboosterWhenStartingTheLevel>().Invoke(Kinds.ToDictionary(kind => kind, kind =>
    {
        // Two won and one owned give a payload of (3, 2, 1).
        var (won, own) = (GetCountDataBySourceAndKind(PreBoosterSource.LevelWinStreak, kind), GetCountDataBySourceAndKind(PreBoosterSource.Inventory, kind));
        return new NumberOfPreboosterWhenStartingTheLevelPayload(won + own, won, own);
    }));

    /// <summary>
    /// Each source gets a dictionary of its own; a shared one would mix won and owned counts.
    /// </summary>
    private static Dictionary<PreBoosterSource, PreBoostersContainerData> Empty(IEnumerable<PreBoosterKind> kinds) =>
        Enum.GetValues<PreBoosterSource>().ToDictionary(source => source, _ => new PreBoostersContainerData(kinds.ToDictionary(kind => kind, _ => 0)));

    private bool Exists(PreBoosterSource source, PreBoosterKind kind)
    {
        // Reading or raising a missing key would throw, so both users ask here first and fall back
        // to 0 or to doing nothing.
        var exists = LookUp[source].PreBoosters.ContainsKey(kind);
        if (!exists)
            CoreLogger.LogError($"{source}:{kind} is not exists at look up dictionary!", PreboosterConfig.LogTag);
        return exists;
    }
}

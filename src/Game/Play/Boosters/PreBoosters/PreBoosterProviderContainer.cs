using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.PreBoosters;

public sealed class PreBoosterProviderContainer : IPreBoosterProviderContainer
{
    private readonly Dictionary<(PreBoosterSource, PreBoosterKind), int> _counts = [];

    public void Add(PreBoosterKind kind, PreBoosterSource source) => _counts[(source, kind)] = GetCountDataBySourceAndKind(source, kind) + 1;

    public int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind) => _counts.GetValueOrDefault((source, kind));

    public void CleanPreBoostersLookUp() => _counts.Clear();
}

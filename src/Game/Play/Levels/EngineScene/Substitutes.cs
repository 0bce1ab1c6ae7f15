using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.SuperBooster;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>Reports to nobody.</summary>
public sealed class MetricsReporterSubstitute : IMetricsReporter
{
    public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) { }
}

/// <summary>A board on its own has no pre-boosters.</summary>
public sealed class PreBoosterProviderContainerSubstitute : IPreBoosterProviderContainer
{
    public IReadOnlyDictionary<PreBoosterSource, PreBoostersContainerData> LookUp { get; } = new Dictionary<PreBoosterSource, PreBoostersContainerData>();

    public void InitializePreBoosterLookUp(IReadOnlyList<PreBoosterKind> kinds) { }

    public void Add(PreBoosterKind kind, PreBoosterSource source) { }

    public int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind) => 0;

    public void CleanPreBoostersLookUp() { }

    public void SendLevelPreBoosterCountSignal() { }
}

/// <summary>A board on its own has no super booster.</summary>
public sealed class SuperboosterEngineSceneService : ISuperBoosterService
{
    public bool IsFeatureActiveAndUnlocked() => false;

    public SuperBoosterAccumulationData GetAccumulationData() => default;
}

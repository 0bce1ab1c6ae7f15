using System.Runtime.CompilerServices;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>Reports to nobody.</summary>
public sealed class MetricsReporterSubstitute : IMetricsReporter
{
    public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) { }
}

/// <summary>A board on its own has no pre-boosters. The log says who asked for them.</summary>
public sealed class PreBoosterProviderContainerSubstitute : IPreBoosterProviderContainer
{
    public IReadOnlyDictionary<PreBoosterSource, PreBoostersContainerData> LookUp => new Dictionary<PreBoosterSource, PreBoostersContainerData>();

    public void InitializePreBoosterLookUp(IReadOnlyList<PreBoosterKind> kinds) => NoteCall();

    public void Add(PreBoosterKind kind, PreBoosterSource source) => NoteCall();

    public int GetCountDataBySourceAndKind(PreBoosterSource source, PreBoosterKind kind)
    {
        NoteCall();
        return 0;
    }

    public void CleanPreBoostersLookUp() => NoteCall();

    public void SendLevelPreBoosterCountSignal() => NoteCall();

    private static void NoteCall([CallerMemberName] string method = "") => Log.Info($"Substitute method called: {method}");
}

/// <summary>Without pre-boosters there is nothing to wait for.</summary>
public sealed class PreboosterInputLockSubstitute : IPreboosterInputLockToggleController
{
    public void TryLockInput(PreBoosterKind kind) { }

    public void TryUnLockInput(PreBoosterKind kind) { }
}

/// <summary>A board on its own has no super booster.</summary>
public sealed class SuperboosterEngineSceneService : ISuperBoosterService
{
    public SpeederSuperBoosterConfigData? SuperBoosterConfigData => null;

    public bool IsReadyToUse => false;

    public void OnAppLoad() { }

    public void OnReinitialize() { }

    public bool IsFeatureActive() => false;

    public bool IsFeatureActiveAndUnlocked() => false;

    public bool ShouldShowEntryAnimation() => false;

    public void MarkEntryAnimationAsPlayed() { }

    public ISuperBoosterHandler? GetHandlerByName(string name) => null;

    public SuperBoosterAccumulationData GetAccumulationData() => default;
}

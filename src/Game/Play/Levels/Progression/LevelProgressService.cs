using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels.Progression;

/// <summary>Hands every question to the progression that the start has chosen.</summary>
public sealed class LevelProgressService(IPlayerProgress playerProgress, ILevelStateService levelState, Container container)
    : ILevelProgressService, IService
{
    private ILevelProgressService? _active;

    public IPlayerProgress PlayerProgress => playerProgress;

    public bool IsInitialized => _active != null;

    private ILevelProgressService Active => _active ?? throw new InvalidOperationException("The start has not chosen the progression yet");

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        (_active as IDisposable)?.Dispose();
        return Task.CompletedTask;
    }

    public void SetLevelConfigSource(ILevelConfigSource levelConfigSource)
    {
        (_active as IDisposable)?.Dispose();
        _active = levelState.SegmentedLevelsEnabled ? container.Create<OtaLevelProgressService>() : container.Create<LegacyLevelProgressService>();
        _active.SetLevelConfigSource(levelConfigSource);
        SignalBus.Get<LevelProgressServiceInitializedSignal>().Invoke();
    }

    public void DebugRequiredLevels(int progressLookup, int qiroMasterProgressLookup, DateTime dateTime) =>
        Active.DebugRequiredLevels(progressLookup, qiroMasterProgressLookup, dateTime);

    public List<int> GetRequiredLevelsIds(int progressLookup, int qiroMasterProgressLookup) => Active.GetRequiredLevelsIds(progressLookup, qiroMasterProgressLookup);

    public List<int> GetRequiredLevelsRegular(int progressLookup, bool includeAllSplits) => Active.GetRequiredLevelsRegular(progressLookup, includeAllSplits);

    public List<int> GetRequiredLevelsDailyQuest(DateTime dateTime) => Active.GetRequiredLevelsDailyQuest(dateTime);

    public List<int> GetRequiredLevelsQiroMaster(int qiroMasterProgressLookup) => Active.GetRequiredLevelsQiroMaster(qiroMasterProgressLookup);

    public UniqTileCountLevelModel GetLevel(int progress) => Active.GetLevel(progress);

    public UniqTileCountLevelModel GetCurrentLevel() => Active.GetCurrentLevel();

    public UniqTileCountLevelModel GetCurrentQiroMasterLevel() => Active.GetCurrentQiroMasterLevel();

    public int GetQiroMastersLoopingLevel(int qiroMasterProgress) => Active.GetQiroMastersLoopingLevel(qiroMasterProgress);

    public DailyQuestModel GetDailyQuestModel(DateTime dateTime, out string configName) => Active.GetDailyQuestModel(dateTime, out configName);

    public LevelProperty GetCurrentLevelProperty() => Active.GetCurrentLevelProperty();

    public int GetLevelSplitCount(int progress) => Active.GetLevelSplitCount(progress);

    public bool IsNextLevelBonus() => _active?.IsNextLevelBonus() == true;
}

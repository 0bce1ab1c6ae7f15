using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Stands for the kind of quest that was configured when the game started; until then, for none.</summary>
/// <param name="container">Analytics ask the quest and the kinds report to analytics, so the kind is made late.</param>
public sealed class GoldenTileServiceProxy(ISaveLoadData<LiveOpsFeatureFlagConfigDataModel> flags, Container container)
    : IGoldenTileService, IStreakQuest, IService
{
    private readonly Subscriptions _subscriptions = new();

    public IGoldenTileService Implementation { get; set; } = new DisabledGoldenTileService();

    private IStreakQuest? Streak => Implementation as IStreakQuest;

    public Task InitializeAsync()
    {
        // What the game before has left waiting would hold up this one's.
        StreakQuestFtueAction.ResetRequest();
        StreakQuestPopupFlow.ResetRequestState();
        StreakQuestLobbyPresentation.ResetPendingAdvance();
        _subscriptions.On<GameDataLoadedSignal>(() =>
        {
            Initialize();
            ClaimGoldenTileForGameStart();
        }).On<QuitEGTSignal>(ForgetLastWonLevel);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        (Implementation as IDisposable)?.Dispose();
        return Task.CompletedTask;
    }

    /// <summary>What the player had in the other kinds is dropped. A kind that nobody knows leaves everything alone.</summary>
    public void Initialize()
    {
        (Implementation as IDisposable)?.Dispose();
        var kind = flags.Load().gaeKind;
        if (Enum.IsDefined(kind))
            ResetOthers(kind);
        Implementation = kind switch
        {
            GaeKind.UserTriggeredGae => container.Create<GoldenTileService>(),
            GaeKind.CalendricGae => container.Create<CalendricGoldenTileService>(),
            GaeKind.ImprovedCalendricGae => container.Create<ImprovedCalendricGoldenTileService>(),
            _ => new DisabledGoldenTileService(),
        };
    }

    public bool CheckShouldShowCurrentLevel() => Implementation.CheckShouldShowCurrentLevel();

    public bool IsActive() => Implementation.IsActive();

    public void CheckStarted() => Implementation.CheckStarted();

    public void CompleteCurrentGoldenTileQuestStep() => Implementation.CompleteCurrentGoldenTileQuestStep();

    public int GetRemainingDurationAsSeconds() => Implementation.GetRemainingDurationAsSeconds();

    public int GetCurrentGoldenTileQuestStepIndex() => Implementation.GetCurrentGoldenTileQuestStepIndex();

    public int GetCurrentStepTargetGoldenTileCount() => Implementation.GetCurrentStepTargetGoldenTileCount();

    public RewardData GetCurrentGoldenTileQuestStepGiftData() => Implementation.GetCurrentGoldenTileQuestStepGiftData();

    public GenericRewardsData? GetCurrentGoldenTileQuestStepGenericRewardsData() => Implementation.GetCurrentGoldenTileQuestStepGenericRewardsData();

    public void AddToGoldenTileQueue(int amount) => Implementation.AddToGoldenTileQueue(amount);

    public int GetRemainingGoldenTileToCompleteStep() => Implementation.GetRemainingGoldenTileToCompleteStep();

    public void ClaimGoldenTileForGameStart() => Implementation.ClaimGoldenTileForGameStart();

    public void GetFromGoldenTileQueue(int amount) => Implementation.GetFromGoldenTileQueue(amount);

    public int GetGoldenTile() => Implementation.GetGoldenTile();

    public GoldenTileDataForLevel GetGoldenTileDataForLevel() => Implementation.GetGoldenTileDataForLevel();

    public int GetGoldMeltingStep() => Implementation.GetGoldMeltingStep();

    public int GetStatus() => Implementation.GetStatus();

    public int GetGoldenTileQueue() => Implementation.GetGoldenTileQueue();

    public int GetGoldenTileQuestStepsCount() => Implementation.GetGoldenTileQuestStepsCount();

    public int GetTotalCollectedGoldenTileCountInEvent() => Implementation.GetTotalCollectedGoldenTileCountInEvent();

    public void ResetGoldenTileQueue() => Implementation.ResetGoldenTileQueue();

    public void PreventQuestFinish(bool state) => Implementation.PreventQuestFinish(state);

    public void SendGaeEventPointsGrantedStat(int amount) => Implementation.SendGaeEventPointsGrantedStat(amount);

    public void TryActivateGoldenTileOnFirstLevelToShow() => Implementation.TryActivateGoldenTileOnFirstLevelToShow();

    public string GenerateEventId() => Implementation.GenerateEventId();

    public OnlineGaeEvent CreateGaeEventStat(string action, string creativeTheme) => Implementation.CreateGaeEventStat(action, creativeTheme);

    public string GenerateConfigurationId() => Implementation.GenerateConfigurationId();

    public bool ShouldShowLockedGoldenTile() => Implementation.ShouldShowLockedGoldenTile();

    public int? GetFirstLevelToShow() => Implementation.GetFirstLevelToShow();

    public List<GoldenItemInLevel>? GetGoldenItemsDataForLevel() => Implementation.GetGoldenItemsDataForLevel();

    public bool IsStreakQuestActive() => Streak?.IsStreakQuestActive() == true;

    public int GetStreakQuestMultiplier() => Streak?.GetStreakQuestMultiplier() ?? 1;

    public int GetStreakQuestWinStreak() => Streak?.GetStreakQuestWinStreak() ?? 0;

    public IReadOnlyList<int> GetStreakQuestMultipliers() => Streak?.GetStreakQuestMultipliers() ?? StreakQuestRules.DefaultMultipliers;

    public int GetStreakQuestMultiplierIndex() => Streak?.GetStreakQuestMultiplierIndex() ?? 0;

    public IReadOnlyList<ImprovedGoldenTileQuestStep> GetStreakQuestStages() => Streak?.GetStreakQuestStages() ?? [];

    public bool RegisterStreakQuestWin(int levelId, LevelDifficulty difficulty, out int earned)
    {
        earned = 0;
        return Streak?.RegisterStreakQuestWin(levelId, difficulty, out earned) == true;
    }

    public void ResetStreakQuestMultiplier() => Streak?.ResetStreakQuestMultiplier();

    public void ResetGoldenTileProgress() => Streak?.ResetGoldenTileProgress();

    // The first new level has the number of a round that was won before.
    private static void ForgetLastWonLevel()
    {
        ImprovedCalendricGoldenTileData.Instance.model.streakQuestHasLastWonLevel = false;
        ImprovedCalendricGoldenTileData.SaveData();
    }

    private static void ResetOthers(GaeKind kind)
    {
        if (kind != GaeKind.UserTriggeredGae)
            GoldenTileQuestData.Instance.Reset();
        if (kind != GaeKind.CalendricGae)
            CalendricGoldenTileData.Instance.Reset();
        if (kind != GaeKind.ImprovedCalendricGae)
            ImprovedCalendricGoldenTileData.Instance.Reset();
    }
}

/// <summary>Golden tiles are doubled with the other rewards, in the levels that have some.</summary>
public sealed class DoubledGoldenTiles(IGoldenTileService quest) : IDynamicX2Reward
{
    public void ShowIfActive(DynamicX2RewardContainer icons)
    {
        if (quest.CheckShouldShowCurrentLevel())
            icons.ActivateGoldenTournament();
    }
}

/// <summary>No quest runs.</summary>
public sealed class DisabledGoldenTileService : IGoldenTileService;

[RootInstaller]
public sealed class GoldenTileServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GoldenTileServiceProxy>().AsInterfacesAndSelf();
        bind.Single<GoldenTileQuestNeeds>();
        bind.Single<DoubledGoldenTiles>().AsInterfaces();
        bind.Single<GoldenTileParameters>().AsInterfaces();
    }
}

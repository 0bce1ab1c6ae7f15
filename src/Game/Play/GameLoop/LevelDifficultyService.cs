using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Play.GameLoop;

public sealed class LevelDifficultyService(
    ISaveLoadData<LevelDifficultyConfigDataModel> configData,
    IPlayerProgress player,
    IGameStateManager gameState,
    IGumbrookConfigService settings,
    IExpertLevelsService expertLevels,
    Lazy<IContentBlockService> contentBlocks,
    IQiroMasterProgressService league) : ILevelDifficultyService
{
    private IQiroMasterProgressService _league = league;

    private bool HasJoinedLeague => _league.HasJoined();

    private bool MayEnterLeague => contentBlocks.Value.IsEligibleToEnterEGT;

    public LevelDifficulty GetLevelDifficultyForProgress() => gameState.GameState == GameState.DAILYQUEST
        ? LevelDifficulty.Normal
        : GetLevelDifficulty(HasJoinedLeague ? player.GetRound() : player.GetProgress());

    public LevelDifficulty GetLevelDifficulty(int progress) => MayEnterLeague ? LevelDifficulty.EGTEligible : GetOwnDifficulty(progress);

    public LevelDifficulty GetLevelDifficultyForProgressForLevelWin() =>
        HasJoinedLeague ? LevelDifficulty.EGT : GetOwnDifficulty(Math.Max(0, player.GetProgress() - 1));

    public LevelDifficulty GetFallbackLevelDifficulty(int progress)
    {
        var config = configData.Load();
        if (!config.enabled)
            return LevelDifficulty.Normal;

        var (hard, superHard) = HasJoinedLeague
            ? (config.hardQiroMasterProgressList, config.superHardQiroMasterProgressList)
            : (config.hardProgressList, config.superHardProgressList);
        if (hard.Contains(progress))
            return LevelDifficulty.Hard;
        return superHard.Contains(progress) ? LevelDifficulty.SuperHard : LevelDifficulty.Normal;
    }

    public int GetHardLevelRewardAmount() => configData.Load().hardCoinGift;

    public int GetSuperHardLevelRewardAmount() => configData.Load().superHardCoinGift;

    public int GetRewardForLevel() => settings.GetLevelCoins(GetLevelDifficultyForProgress());

    public void SetIQiroMasterProgress(IQiroMasterProgressService progressService) => _league = progressService;

    private LevelDifficulty GetOwnDifficulty(int progress) =>
        expertLevels.IsExpertLevel(progress) ? LevelDifficulty.Expert : GetFallbackLevelDifficulty(progress);
}

[RootInstaller]
public sealed class LevelDifficultyInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelDifficultyService>().AsInterfaces().UnlessBound();
        bind.Single<LevelDifficultyAnalyticService>().AsInterfacesAndSelf();
    }
}

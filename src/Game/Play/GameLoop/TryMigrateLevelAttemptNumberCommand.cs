using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Takes over, once, the tries that older builds counted for each level and for the league.</summary>
public sealed class TryMigrateLevelAttemptNumberCommand : ICommand
{
    public Task ExecuteAsync()
    {
        var options = LevelOptionsData.Instance.model;
        var league = QiroMasterPlayersBlocksData.Instance.model;
        if (options.levelTryCounts is not { } counts || league.levelTryCount < 0)
            return Task.CompletedTask;

        if (league.qiroMasterJoinState == QiroMasterJoinState.Joined)
            options.attemptNumber = league.levelTryCount;
        else if (counts.Length > 0)
            options.attemptNumber = counts[PlayerData.Progress % counts.Length];

        options.levelTryCounts = null;
        LevelOptionsData.SaveData();
        league.levelTryCount = -1;
        QiroMasterPlayersBlocksData.SaveData();
        return Task.CompletedTask;
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Reports;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Sends what kind of board a level has, and how the player stands in the league, at the level's start and at its end.</summary>
public sealed class LevelTypeSendStatCommand(VLMAnalytics analytics) : ICommand
{
    public const string EventName = "level_type";

    public void Execute()
    {
        new StatSender(EventName, new LevelTypeStatReporter(LevelManager.Instance?.LevelController.Level), analytics).Send();
        QiroApplication.RootContainer.Resolve<QiroMasterStatSender>().SendLevelEventOV();
    }
}

/// <summary>Describes a level of dealt tiles; of any other it has nothing to say.</summary>
public sealed class LevelTypeStatReporter(Level? level) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        if (level?.GetCurrentBoardStats() is not { } board)
            return;
        dictionary["LuckyTileCount"] = board.InitialLuckyTileCount;
        dictionary["LuckyBranchCount"] = board.InitialLuckyBranchCount;
        dictionary["level_id"] = level.GetLevelId();
        dictionary["LuckyLayerCountPerRow"] = string.Join(',', board.InitialLuckyLayerCountPerRow ?? []);
        dictionary["BoardLayerCount"] = board.InitialBoardLayerCount;
        dictionary["BoardLayerTileCount"] = string.Join(',', board.InitialBoardLayerTileCount ?? []);
        dictionary["UniqueTileCount"] = board.InitialUniqTileCount;
        dictionary["InitialTileCount"] = board.InitialTileCount;
        dictionary["progress"] = PlayerData.Progress;
        dictionary["current_board_id"] = board.BoardId;
        if (PlayerData.Round >= 0)
            dictionary["Round_Progress"] = PlayerData.Round;
    }
}

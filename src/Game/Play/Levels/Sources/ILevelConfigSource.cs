using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;

namespace Oravine.Game.Play.Levels.Sources;

/// <summary>What a fixed list says of one board.</summary>
public sealed record LevelData(int Id, int UniqueTilesCount, int Seed);

/// <summary>The fixed lists of levels, for a game whose backend doesn't choose them.</summary>
public interface ILevelConfigSource
{
    UniqTileCountLevelModel[] MainProgression { get; }

    /// <summary>Played over and over after the main one.</summary>
    UniqTileCountLevelModel[] LoopingProgression { get; }

    /// <summary>The league's groups in their order.</summary>
    List<UniqTileCountLevelModel[]> QiroMasterMainProgression { get; }

    UniqTileCountLevelModel[] QiroMasterLoopingProgression { get; }

    MonthlyQuestModel DailyQuest { get; }

    /// <summary>From the first list that has the board.</summary>
    LevelData? GetLevelData(int levelId)
    {
        UniqTileCountLevelModel[][] lists = [MainProgression, LoopingProgression, .. QiroMasterMainProgression, QiroMasterLoopingProgression];
        var listed = lists.SelectMany(list => list).SelectMany(level => level.UniqTileBoardModels).Select(board => new LevelData(board.Id, board.UniqTileCount, 0));
        var daily = DailyQuest.dailyQuests.SelectMany(quest => quest.levelModel?.boardModels ?? []).Select(board => new LevelData(board.id, board.dif, 0));
        return listed.Concat(daily).FirstOrDefault(board => board.Id == levelId);
    }
}

/// <summary>The league's and the calendar's lists as the remote values left them at the start.</summary>
public sealed class LevelConfigFirebaseSource : ILevelConfigSource
{
    private readonly QiroMasterLevelOrderGroupsDataModel _league = new QiroMasterLevelOrderGroupsSaveLoad().Load();

    public UniqTileCountLevelModel[] MainProgression => [];

    public UniqTileCountLevelModel[] LoopingProgression => [];

    public List<UniqTileCountLevelModel[]> QiroMasterMainProgression => _league.levelOrders;

    public UniqTileCountLevelModel[] QiroMasterLoopingProgression => _league.loopingLevelOrder;

    public MonthlyQuestModel DailyQuest { get; } = QuestData.NewMonthlyQuests;
}

/// <summary>Has no fixed lists: with fetched boards, all levels come from the backend's level state.</summary>
public sealed class LevelConfigOtaSource : ILevelConfigSource
{
    public UniqTileCountLevelModel[] MainProgression => [];

    public UniqTileCountLevelModel[] LoopingProgression => [];

    public List<UniqTileCountLevelModel[]> QiroMasterMainProgression => [];

    public UniqTileCountLevelModel[] QiroMasterLoopingProgression => [];

    public MonthlyQuestModel DailyQuest => new();
}

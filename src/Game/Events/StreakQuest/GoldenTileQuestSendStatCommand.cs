using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Reports how the quest's bar stands, around each move of points.</summary>
public sealed class GoldenTileQuestSendStatCommand(IGoldenTileService quest, VLMAnalytics inHouse, LiveEventAnalyticsService analytics)
{
    public const string EVENT_NAME = "golden_bar_on_lobby";

    public void Execute()
    {
        new StatSender(EVENT_NAME, new GoldenTileQuestReporter(quest), inHouse).Send();
        analytics.SendGoldenBarOnLobby();
    }
}

/// <summary>Reports the golden tiles that a won level has brought.</summary>
public sealed class GoldenTilePointsGrantedStatCommand(IGoldenTileService quest, int collected)
{
    public void Execute()
    {
        if (collected != 0 && quest.IsActive())
            quest.SendGaeEventPointsGrantedStat(collected);
    }
}

public sealed class GoldenTileQuestReporter(IGoldenTileService quest) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        dictionary["TotalCollectedGoldenTile"] = quest.GetTotalCollectedGoldenTileCountInEvent();
        dictionary["GoldenBarStage"] = quest.GetCurrentGoldenTileQuestStepIndex();
        dictionary["CollectedGoldenTileCountInStage"] = quest.GetGoldenTile();
        dictionary["Status"] = quest.GetStatus();
    }
}

using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Reports;

public interface IMiniGameAnalyticsService
{
    void SendEvent(string eventName, IReadOnlyDictionary<string, object?> dictionary);

    /// <summary>In coins.</summary>
    int GetRewardValue(GenericRewardsData? rewards);
}

/*
 * Claims queued coins, lotus and lives, grants the initial coins and first free tickets, and then
 * tidies the daily quest records.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Settles what the last session left open in the player's own data.</summary>
public sealed class SettlePlayerDataCommand : ICommand
{
    private const int ProgressThatBringsFreeTickets = 4;
    private const int FirstFreeTicketSeconds = 1200;

    public void Execute()
    {
        PlayerData.ClaimCoinQue();
        PlayerData.ClaimLotusQue();
        LifeSystemData.ClaimLifeQueue();
        PlayerData.GrantInitialCoins();
        if (PlayerData.CoinSystemFirstOpen && PlayerData.Progress >= ProgressThatBringsFreeTickets)
            PlayerData.AddToFreeTicketAsSeconds(FirstFreeTicketSeconds);
        // Cleared whether or not tickets were given, so later runs skip the grant.
        PlayerData.CoinSystemFirstOpen = false;

        // Converting comes first, so that idle days it takes over are dropped right after.
        QuestData.ConvertDailyQuestPlayerDataArrayToDailyQuestPlayerDataDictionary();
        QuestData.ClearNotInitialisedDailyQuestData();
    }
}

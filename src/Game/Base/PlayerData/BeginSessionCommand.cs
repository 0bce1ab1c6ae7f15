using Oravine.Game.Base.Foundation.Commands;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Counts the start, and settles what the last session left open.</summary>
public sealed class BeginSessionCommand : ICommand
{
    private const int ProgressThatBringsFreeTickets = 4;
    private const int FirstFreeTicketSeconds = 1200;

    public Task ExecuteAsync()
    {
        PlayerData.StartNewSession();

        PlayerData.ClaimCoinQue();
        PlayerData.ClaimLotusQue();
        LifeSystemData.ClaimLifeQueue();
        PlayerData.GrantInitialCoins();
        if (PlayerData.CoinSystemFirstOpen && PlayerData.Progress >= ProgressThatBringsFreeTickets)
            PlayerData.AddToFreeTicketAsSeconds(FirstFreeTicketSeconds);
        PlayerData.CoinSystemFirstOpen = false;

        QuestData.ConvertDailyQuestPlayerDataArrayToDailyQuestPlayerDataDictionary();
        QuestData.ClearNotInitialisedDailyQuestData();
        return Task.CompletedTask;
    }
}

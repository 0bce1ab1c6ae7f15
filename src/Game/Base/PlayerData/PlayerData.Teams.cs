using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Base.PlayerData;

// What belongs to one account is not shown to, credited to or given back to another one on the same device.
public sealed partial class PlayerData
{
    public static int GetTeamsChatReadOffset(string userId, string teamId) =>
        Model.teamsChatReadUser == userId && Model.teamsChatReadTeam == teamId ? Model.teamsChatReadOffset : 0;

    public static void SetTeamsChatReadOffset(string userId, string teamId, int offset)
    {
        Model.teamsChatReadUser = userId;
        Model.teamsChatReadTeam = teamId;
        Set(ref Model.teamsChatReadOffset, offset);
    }

    /// <summary>The help rewards that were credited and that the backend has not yet heard of.</summary>
    public static string[] TeamHelpRewardIds(string userId) => Model.teamHelpRewardUser == userId ? [.. Model.teamHelpRewardIds] : [];

    /// <summary>Credits each reward once, and says how many coins that were.</summary>
    public static int ApplyTeamHelpRewards(string userId, List<TeamHelpReward> rewards)
    {
        if (Model.teamHelpRewardUser != userId)
        {
            Model.teamHelpRewardUser = userId;
            Model.teamHelpRewardIds = [];
        }

        var credited = 0;
        var known = Model.teamHelpRewardIds;
        var before = known.Count;
        foreach (var reward in rewards)
        {
            if (string.IsNullOrEmpty(reward.Id) || reward.Coins < 0 || known.Contains(reward.Id))
                continue;

            known.Add(reward.Id);
            credited += reward.Coins;
        }

        if (known.Count == before)
            return 0;

        Model.coin += credited;
        SaveAndReplicate();
        EventManager.InvokeCoinChanged();
        return credited;
    }

    public static void AcknowledgeTeamHelpRewards(string userId, IEnumerable<string> ids)
    {
        if (Model.teamHelpRewardUser != userId)
            return;

        foreach (var id in ids)
            Model.teamHelpRewardIds.Remove(id);
        SaveData();
    }

    /// <summary>The name of the team that is being created, if one is.</summary>
    public static string? GetPendingTeamCreation(string userId) =>
        Model.pendingTeamCreationUser == userId ? Model.pendingTeamCreationName : null;

    public static string? GetPendingTeamCreationOperationId(string userId) =>
        Model.pendingTeamCreationUser == userId ? Model.pendingTeamCreationOperationId : null;

    /// <summary>The coins that are set aside for the team that is being created.</summary>
    public static int GetPendingTeamCreationCoins(string userId) =>
        Model.pendingTeamCreationUser == userId ? Model.pendingTeamCreationCoins : 0;

    /// <summary>Sets the price of a new team aside until the backend has answered.</summary>
    public static bool TryReserveTeamCreation(string? userId, string? teamName, int coins)
    {
        if (string.IsNullOrEmpty(userId) || string.IsNullOrEmpty(teamName) || coins < 0
            || !string.IsNullOrEmpty(Model.pendingTeamCreationName) || Model.coin < coins)
            return false;

        var operation = Guid.NewGuid().ToString();
        Model.pendingTeamCreationUser = userId;
        Model.pendingTeamCreationName = teamName;
        Model.pendingTeamCreationCoins = coins;
        Model.pendingTeamCreationOperationId = operation;
        Model.coin -= coins;
        SaveAndReplicate();
        EventManager.InvokeCoinChanged();
        TrackTeamCreation(operation, "reserve", coins);
        return true;
    }

    /// <summary>Ends a creation: the coins are spent, or they come back.</summary>
    public static void CompleteTeamCreation(string userId, bool refund)
    {
        if (Model.pendingTeamCreationUser != userId || string.IsNullOrEmpty(Model.pendingTeamCreationName))
            return;

        var operation = Model.pendingTeamCreationOperationId;
        var coins = Model.pendingTeamCreationCoins;
        if (refund)
            Model.coin += coins;
        Model.pendingTeamCreationUser = null;
        Model.pendingTeamCreationName = null;
        Model.pendingTeamCreationCoins = 0;
        Model.pendingTeamCreationOperationId = null;
        SaveAndReplicate();

        if (refund)
            EventManager.InvokeCoinChanged();
        else if (coins > 0)
            SignalBus.Get<SpentCoinSignal>().Invoke(coins);
        TrackTeamCreation(operation, refund ? "refund" : "commit", coins);
    }

    private static void SaveAndReplicate()
    {
        SaveData();
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }

    private static void TrackTeamCreation(string? operation, string phase, int coins) => TeamsAnalytics.Track(
        "teams_creation_coins_transaction",
        ("operation_id", operation),
        ("phase", phase),
        ("amount", coins),
        ("balance_after", Coin),
        ("result", "success"));
}

/*
 * Copies the player's coins and the team receipts between PlayerModel and a record.
 * SerializeInternal and Deserialize mirror each other field by field, so a new field has to be
 * added to both or it is lost on a round trip. Raise merges a guest's record into the account's.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.States;

/// <summary>The record of the domain "storeCoin".</summary>
public sealed class StoreCoinStateData : State
{
    public int Coins;
    public string? TeamHelpRewardUser;
    public string[]? TeamHelpRewardIds;
    public string? PendingTeamCreationUser;
    public string? PendingTeamCreationName;
    public int PendingTeamCreationCoins;
}

/// <summary>Carries the coins, together with the receipts of what teams have paid into them or reserved of them.</summary>
public sealed class StoreCoinState(ILogger logger) : StateServiceBase<StoreCoinStateData>(logger, typeof(PlayerModel))
{
    public override string Domain => "storeCoin";

    public override bool IsMigratedFromLegacy => true;

    protected override StoreCoinStateData SerializeInternal(IDataModelProvider provider)
    {
        var player = provider.Get<PlayerModel>();
        return new()
        {
            Coins = player.coin,
            TeamHelpRewardUser = player.teamHelpRewardUser,
            TeamHelpRewardIds = [.. player.teamHelpRewardIds],
            PendingTeamCreationUser = player.pendingTeamCreationUser,
            PendingTeamCreationName = player.pendingTeamCreationName,
            PendingTeamCreationCoins = player.pendingTeamCreationCoins,
        };
    }

    protected override void Deserialize(StoreCoinStateData record, IDataModelProvider provider)
    {
        var player = provider.Get<PlayerModel>();
        player.coin = record.Coins;
        player.teamHelpRewardUser = record.TeamHelpRewardUser;
        // A record without ids gives an empty list rather than null, because SerializeInternal
        // spreads this list and would throw on null.
        player.teamHelpRewardIds = [.. record.TeamHelpRewardIds ?? []];
        player.pendingTeamCreationUser = record.PendingTeamCreationUser;
        player.pendingTeamCreationName = record.PendingTeamCreationName;
        player.pendingTeamCreationCoins = record.PendingTeamCreationCoins;
    }

    /// <summary>
    /// Only the coins are merged, and by the higher amount: 500 and 300 give 500. The team fields
    /// remain those of the account.
    /// </summary>
    protected override void Raise(StoreCoinStateData account, StoreCoinStateData guest) => account.Coins = Math.Max(account.Coins, guest.Coins);
}

/*
 * Copies the piggy bank's coins between the data model and a record that can be stored.
 * SerializeInternal reads them, Deserialize overwrites them, and Raise merges a guest's record
 * into the account's.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.States;

/// <summary>The record of the domain "piggyBank".</summary>
public sealed class PiggyBankStateData : State
{
    public int CoinProgress;
}

/// <summary>Carries the coins that are saved in the piggy bank.</summary>
public sealed class PiggyBankState(ILogger logger) : StateServiceBase<PiggyBankStateData>(logger, typeof(PiggyBankDataModel))
{
    public override string Domain => "piggyBank";

    public override bool IsMigratedFromLegacy => true;

    protected override PiggyBankStateData SerializeInternal(IDataModelProvider provider) =>
        new() { CoinProgress = provider.Get<PiggyBankDataModel>().variables.coin };

    protected override void Deserialize(PiggyBankStateData record, IDataModelProvider provider) =>
        provider.Get<PiggyBankDataModel>().variables.coin = record.CoinProgress;

    /// <summary>
    /// The higher amount wins and the two are not added: 120 and 80 give 120.
    /// </summary>
    protected override void Raise(PiggyBankStateData account, PiggyBankStateData guest) =>
        account.CoinProgress = Math.Max(account.CoinProgress, guest.CoinProgress);
}

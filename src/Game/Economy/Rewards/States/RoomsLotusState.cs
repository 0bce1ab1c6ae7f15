/*
 * Copies the lotus field of PlayerModel into a record with one number, and back. Loading
 * overwrites the balance in the model; combining an account's record with a guest's happens on the
 * records alone, in Raise.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.States;

/// <summary>The record of the domain "roomsLotus".</summary>
public sealed class RoomsLotusStateData : State
{
    public int Lotus;
}

/// <summary>Carries the player's lotus balance.</summary>
public sealed class RoomsLotusState(ILogger logger) : StateServiceBase<RoomsLotusStateData>(logger, typeof(PlayerModel))
{
    public override string Domain => "roomsLotus";

    public override bool IsMigratedFromLegacy => true;

    protected override RoomsLotusStateData SerializeInternal(IDataModelProvider provider) => new() { Lotus = provider.Get<PlayerModel>().lotus };

    protected override void Deserialize(RoomsLotusStateData record, IDataModelProvider provider) => provider.Get<PlayerModel>().lotus = record.Lotus;

    /// <summary>
    /// The larger balance wins and nothing is added up, so repeating the merge changes nothing: 30
    /// and 50 give 50.
    /// </summary>
    protected override void Raise(RoomsLotusStateData account, RoomsLotusStateData guest) => account.Lotus = Math.Max(account.Lotus, guest.Lotus);
}

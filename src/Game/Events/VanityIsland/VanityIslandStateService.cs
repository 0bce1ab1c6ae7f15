using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.VanityIsland;

/// <summary>The record of the domain "vanityIslandState".</summary>
public sealed class VanityIslandsStateData : State
{
    public Dictionary<string, VanityIslandStateData>? Events;
}

public sealed record VanityIslandStateData(long Tokens, List<string>? CompletedItems, long ExpirationTime);

/// <summary>Carries the islands that the player decorates. A fetched record replaces them all.</summary>
public sealed class VanityIslandStateService(ILogger logger) : StateServiceBase<VanityIslandsStateData>(logger, typeof(VanityIslandsDataModel))
{
    public override string Domain => "vanityIslandState";

    public override bool IsMigratedFromLegacy => false;

    protected override VanityIslandsStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        Events = provider.Get<VanityIslandsDataModel>().Islands.ToDictionary(
            island => island.Key, island => new VanityIslandStateData(island.Value.Tokens, [.. island.Value.CompletedItems], island.Value.ExpirationTime)),
    };

    protected override void Deserialize(VanityIslandsStateData record, IDataModelProvider provider) =>
        provider.Get<VanityIslandsDataModel>().Islands = Required(record.Events).ToDictionary(island => island.Key, island => new VanityIslandDataModel
        {
            Tokens = island.Value.Tokens,
            CompletedItems = island.Value.CompletedItems ?? [],
            ExpirationTime = island.Value.ExpirationTime,
        });

    // An island on which the account has built nothing begins with the guest's tokens.
    protected override void Raise(VanityIslandsStateData account, VanityIslandsStateData guest) => account.Events = Belongings.Raise(
        account.Events,
        guest.Events!.ToDictionary(island => island.Key, island => island.Value with { CompletedItems = [] }),
        (own, other) => own with { Tokens = Math.Max(own.Tokens, other.Tokens) });
}

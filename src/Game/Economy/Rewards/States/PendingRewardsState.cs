using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.States;

/// <summary>The record of the domain "pendingRewards".</summary>
public sealed class PendingRewardsStateData : State
{
    public List<string>? PendingAckIds;
    public Dictionary<string, ClaimedClientRewardsData>? ClaimedClientRewards;
}

/// <summary>Carries which rewards were claimed already, so that no other device pays them again.</summary>
public sealed class PendingRewardsState(ILogger logger)
    : StateServiceBase<PendingRewardsStateData>(logger, typeof(PendingAcknowledgmentRewardsDataModel), typeof(ClaimableClientRewardsDataModel))
{
    // The prizes for complete sets of cards, in every album.
    private const string CardSetClaims = "seasonal_album_";

    public override string Domain => "pendingRewards";

    public override bool IsMigratedFromLegacy => true;

    protected override PendingRewardsStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        PendingAckIds = [.. provider.Get<PendingAcknowledgmentRewardsDataModel>().RewardsIdentifiers],
        ClaimedClientRewards = provider.Get<ClaimableClientRewardsDataModel>().ClaimedClientRewards
            .ToDictionary(claim => claim.Key, claim => new ClaimedClientRewardsData { ttl = claim.Value.ttl }),
    };

    protected override void Deserialize(PendingRewardsStateData record, IDataModelProvider provider)
    {
        provider.Get<PendingAcknowledgmentRewardsDataModel>().RewardsIdentifiers = record.PendingAckIds ?? [];
        provider.Get<ClaimableClientRewardsDataModel>().ClaimedClientRewards =
            (record.ClaimedClientRewards ?? []).ToDictionary(claim => claim.Key, claim => Required(claim.Value));
    }

    // What the guest was paid for cards must not be paid again, since the account gets the cards. Other claims belong to the progress in events.
    protected override void Raise(PendingRewardsStateData account, PendingRewardsStateData guest)
    {
        account.PendingAckIds = [.. (account.PendingAckIds ?? []).Union(guest.PendingAckIds ?? [])];
        var paid = guest.ClaimedClientRewards!.Where(claim => claim.Key.StartsWith(CardSetClaims, StringComparison.Ordinal)).ToDictionary();
        account.ClaimedClientRewards = Belongings.Raise(account.ClaimedClientRewards, paid, (own, _) => own);
    }
}

namespace Oravine.Game.Economy.Promotions.Offers;

/// <summary>The rule by which the offers of a promotion lock each other, and by which it is used up.</summary>
public interface IPromotionOffersHandlingStrategy
{
    bool AllOffersConsumed(int completedOffers, int totalOffers);

    /// <param name="previousOffers">All that are listed before it, in their order and up to date.</param>
    bool IsOfferLocked(PromotionLiveOpOffersData offerData, IReadOnlyList<PromotionOfferViewData> previousOffers);
}

/// <summary>A chain: each offer waits for the one before it.</summary>
public sealed class SequentialOffersHandlingStrategy : IPromotionOffersHandlingStrategy
{
    public bool AllOffersConsumed(int completedOffers, int totalOffers) => completedOffers >= totalOffers;

    public bool IsOfferLocked(PromotionLiveOpOffersData offerData, IReadOnlyList<PromotionOfferViewData> previousOffers) =>
        offerData.Mission is { IsTab: true, IsComplete: false } || previousOffers is [.., { IsConsumed: false }];
}

/// <summary>All offers are open, but for those behind one that blocks and those that wait for all others.</summary>
public sealed class ParallelOffersHandlingStrategy : IPromotionOffersHandlingStrategy
{
    public bool AllOffersConsumed(int completedOffers, int totalOffers) => completedOffers >= totalOffers;

    public bool IsOfferLocked(PromotionLiveOpOffersData offerData, IReadOnlyList<PromotionOfferViewData> previousOffers) => offerData switch
    {
        { Mission: { IsTab: true, IsComplete: false } } => true,
        { IsBlockedByAllPrevious: true } => previousOffers.Any(offer => !offer.IsConsumed),
        _ => previousOffers.LastOrDefault(offer => offer.IsBlockLinear) is { IsConsumed: false },
    };
}

/// <summary>The player takes one of the offers.</summary>
public sealed class PickOneOffersHandlingStrategy : IPromotionOffersHandlingStrategy
{
    public bool AllOffersConsumed(int completedOffers, int totalOffers) => completedOffers >= 1;

    public bool IsOfferLocked(PromotionLiveOpOffersData offerData, IReadOnlyList<PromotionOfferViewData> previousOffers) => false;
}

/// <summary>Lanes side by side; the missions of a lane for money wait until it is bought.</summary>
public sealed class MultiLaneOffersHandlingStrategy : IPromotionOffersHandlingStrategy
{
    public bool AllOffersConsumed(int completedOffers, int totalOffers) => completedOffers >= totalOffers;

    public bool IsOfferLocked(PromotionLiveOpOffersData offerData, IReadOnlyList<PromotionOfferViewData> previousOffers) =>
        offerData.Mission is { IsTab: false, TabIndex: var lane }
        && previousOffers.LastOrDefault(offer => offer.IsTab && offer.MissionData!.TabIndex == lane) is { PaymentData.PaymentKind: OfferPaymentKind.Real, IsConsumed: false };
}

/// <summary>Gives the rule that a configuration names.</summary>
public abstract class OffersHandlingStrategyFactory
{
    public abstract IPromotionOffersHandlingStrategy Create(OfferTypeStrategy typeStrategy);
}

/// <summary>The rules keep nothing, so all promotions share them.</summary>
public sealed class PromotionOffersHandlingStrategyFactory : OffersHandlingStrategyFactory
{
    private readonly Dictionary<OfferTypeStrategy, IPromotionOffersHandlingStrategy> _strategies = new()
    {
        [OfferTypeStrategy.Sequential] = new SequentialOffersHandlingStrategy(),
        [OfferTypeStrategy.Parallel] = new ParallelOffersHandlingStrategy(),
        [OfferTypeStrategy.PickOne] = new PickOneOffersHandlingStrategy(),
        [OfferTypeStrategy.MultiLane] = new MultiLaneOffersHandlingStrategy(),
    };

    public override IPromotionOffersHandlingStrategy Create(OfferTypeStrategy typeStrategy) => _strategies[typeStrategy];
}

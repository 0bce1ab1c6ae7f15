namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>One cell of a pop-up with a fixed number of offers.</summary>
public sealed class OfferHolderView : Component
{
    public int HolderIndex { get; private set; }

    public PromotionOfferView? OfferView { get; private set; }

    public void Initialize(int index, PromotionOfferView offerView)
    {
        HolderIndex = index;
        Attach(offerView);
    }

    public void Attach(PromotionOfferView offerView) => Owner.Add((OfferView = offerView).Owner);
}

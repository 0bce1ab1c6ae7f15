using Oravine.Game.Economy.Promotions.Fallbacks;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Promotions.Looks;

/// <summary>The pop-ups that sell boosters. They are built in, so they open offline too.</summary>
internal static class BoosterOfferTemplates
{
    private const string Folder = BasePromotionDataAdapter.PopupFolder;

    [Template(Folder + "MergerPurchasePopup")]
    private static SceneObject Merger() => Offer("BOOSTER_OFFER_MERGER");

    [Template(Folder + "ClawPurchasePopup")]
    private static SceneObject Claw() => Offer("BOOSTER_OFFER_CLAW");

    [Template(Folder + "PropellerPurchasePopup")]
    private static SceneObject Propeller() => Offer("BOOSTER_OFFER_PROPELLER");

    [Template(Folder + "AddSlotPurchasePopup")]
    private static SceneObject AddSlot() => Offer("BOOSTER_OFFER_ADDSLOT");

    [Template(Folder + "BombPurchasePopup")]
    private static SceneObject Bomb() => Offer("PREBOOSTER_BOMB");

    [Template(Folder + "JokerPurchasePopup")]
    private static SceneObject Joker() => Offer("PREBOOSTER_JOKER");

    [Template(Folder + "ExtraSkateboardPurchasePopup")]
    private static SceneObject ExtraSkateboard() => Offer("PREBOOSTER_EXTRASKATEBOARD");

    private static SceneObject Offer(string key)
    {
        var offer = OfferCards.Booster(Text.Of($"{key}_TEXT"));
        var cell = new Column(0, "Cell") { offer.Owner }.Add<OfferHolderView>();
        var view = new PromotionPopupView { OffersView = [offer], OffersHolders = [cell], ClosePopupAfterPurchase = true, ReopenAfterPurchase = false };
        return MessageLayout.Build(view, "Booster offer", Text.Of(key), view.Close, (Element)cell.Owner);
    }
}

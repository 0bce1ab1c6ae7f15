/*
 * Builds and sends the analytics events of the weekly pass and its premium tier. Events about the
 * pass itself go through CreatePassEvent, which adds the state of the week from
 * GetCommonQiroPassParams; those that open an offer also carry a reason through SendPassOffer. The
 * two promotion events of the fail screen take another path: CreateFailScreenOffer starts them
 * without the week's state, and SendPassProducts adds both products and sends them. InjectPass has
 * to run first, because both paths read the lazy fields it fills.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Base.Analytics;

// The older, weekly pass and its premium tier.
public sealed partial class LiveEventAnalyticsService
{
    private const string RealMoney = "real_money";

    // The offer on the fail screen always holds the pass and its premium tier.
    private const int ProductsInPassOffer = 2;

    /// <summary>
    /// Lazy, so injection alone does not create the repository; the first event that needs it does.
    /// </summary>
    private Lazy<PremiumPassRepository> _premiumPass = null!;
    private Lazy<PremiumPassPurchaseService> _premiumPurchase = null!;

    public void SendFreePassButtonClicked() => CreatePassEvent("free_pass_clicked").Send();

    public void SendFreePassActivated() => CreatePassEvent("free_pass_activated").Send();

    public void SendQiroPassEndStat() => CreatePassEvent("OnQiroPassEnd").Send();

    public void SendQiroPassLobbyButtonClickedStat() => CreatePassEvent("OnQiroPassLobbyIconClick").Send();

    public void SendQiroPassMainPopUpOpenedStat() => CreatePassEvent("OnQiroPassMainPopUpOpened").Send();

    public void SendQiroPassPurchasePopUpOpenedStat(QiroPassPurchasePopUpOpenReason reason) => SendPassOffer("OnQiroPassPurchaseScreenOpened", reason);

    public void SendQiroPassDoublePurchasePopUpOpenedStat(QiroPassPurchasePopUpOpenReason reason) => SendPassOffer("OnQiroPassDoublePurchaseScreenOpened", reason);

    public void SendPremiumPassUpgradePopUpOpenedStat(QiroPassPurchasePopUpOpenReason reason) => SendPassOffer("OnPremiumPassUpgradeScreenOpened", reason);

    public void OnPremiumPassPurchaseScreenOpened(QiroPassPurchasePopUpOpenReason reason) => SendPassOffer("OnPremiumPassPurchaseScreenOpened", reason);

    /// <summary>
    /// Carries currency and source, which the click event leaves out; the click event tells the
    /// button instead.
    /// </summary>
    public void SendQiroPassPromotionImpression(FailScreenAnalyticsData data) => SendPassProducts(
        CreateFailScreenOffer("promotion_impression", data)
            .AddParam("product_id", data.ProductID)
            .AddParam("product_name", data.ProductName)
            .AddParam("currency", data.Currency)
            .AddParam("amount", ProductsInPassOffer)
            .AddParam("source", data.Source),
        data);

    public void SendQiroPassPromotionClicked(ButtonType button, FailScreenAnalyticsData data) => SendPassProducts(
        CreateFailScreenOffer("promotion_popup_click", data)
            .AddParam("button_type", button)
            .AddParam("product_id", data.ProductID)
            .AddParam("product_name", data.ProductName)
            .AddParam("amount", ProductsInPassOffer),
        data);

    /// <summary>What every event of the older pass tells.</summary>
    public OrderedDictionary<string, object?> GetCommonQiroPassParams()
    {
        // Read anew for each event, so a change to the model made before the send already shows in
        // it.
        var week = QiroPassData.Instance.model.qiroPassWeeklyUserHistory;
        var step = week.qiroPassUserHistory.GetQiroPassStepProgressInfo(week.qiroPassConfigDataModel.qiroPassSteps, week.qiroPassConfigDataModel.qiroPassBank);
        // Whether premium was bought is asked only while the feature is on. When it is off, the
        // event still has the key, with the value for false.
        var hasPremium = _premiumPass.Value.IsPremiumPassEnable();
        return new()
        {
            ["total_collect_cup_count"] = week.GetTotalCollectedCupCount(),
            ["step_index"] = step.stepIndex,
            ["current_step_target"] = step.neededCups,
            ["current_step_progress"] = step.collectedCups,
            ["step_type"] = $"{step.mainStepProgressType}",
            ["is_purchased"] = week.isPurchased.ToAnalyticsBool(),
            ["is_premium_pass_feature_enable"] = hasPremium.ToAnalyticsBool(),
            ["is_premium_pass_purchased"] = (hasPremium && _premiumPass.Value.IsPremiumPassPurchased()).ToAnalyticsBool(),
        };
    }

    [Inject]
    private void InjectPass(Lazy<PremiumPassRepository> premiumPass, Lazy<PremiumPassPurchaseService> premiumPurchase) =>
        (_premiumPass, _premiumPurchase) = (premiumPass, premiumPurchase);

    private IAnalyticsEvent CreatePassEvent(string name) => CreateEvent(name).AddParams(GetCommonQiroPassParams());

    /// <summary>
    /// The reason is added after the shared parameters, so each offer event tells both why it
    /// opened and how the week stood.
    /// </summary>
    private void SendPassOffer(string name, QiroPassPurchasePopUpOpenReason reason) => CreatePassEvent(name).AddParam("open_reason", reason).Send();

    private IAnalyticsEvent CreateFailScreenOffer(string name, FailScreenAnalyticsData data) =>
        From(name, "fail_are_you_sure_screen").AddParam("failscreen_areyousure_offer_toggle", data.OfferToggle);

    /// <summary>
    /// Completes a fail-screen offer and sends it, so callers must have added their own parameters
    /// before. The first product comes from the screen's data, the second from the current premium
    /// model.
    /// </summary>
    private void SendPassProducts(IAnalyticsEvent offer, FailScreenAnalyticsData data)
    {
        var premium = _premiumPurchase.Value.GetCurrentPremiumModel();
        offer.AddParam("SKU_1", data.ProductID)
            .AddParam("SKU_2", premium.id)
            .AddParam("pay_table_type_1", RealMoney)
            .AddParam("pay_table_type_2", RealMoney)
            .AddParam("pay_table_amount_1", data.Price)
            .AddParam("pay_table_amount_2", (float)premium.localizedPrice);
        // The rewards have to be in the event's dictionary before Send.
        data.DecorateWithRewardParam(offer.AsDictionary());
        offer.Send();
    }
}

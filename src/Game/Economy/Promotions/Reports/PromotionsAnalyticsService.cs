/*
 * Turns promotion signals into analytics events. Listen binds the signals to handlers; a handler
 * usually gives Report an event name, the view data and a lambda, and Report creates the event,
 * adds the promotion's payload, lets the lambda fill in the rest and sends it. The info pop-up's
 * events go through SendInfo instead. PermanentPromotionsOffersAsString is kept between signals: a
 * fetched response rewrites it, and AddParameters puts it on events for the promotions group. The
 * helpers write straight into the event's dictionary, so they must run before Send.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Economy.Promotions.Reports;

/// <summary>Reports the life of promotions. A report that can't be built is logged and dropped.</summary>
public sealed partial class PromotionsAnalyticsService(
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator,
    ILogger logger,
    IIapService iapService,
    InAppConfigDataService inAppConfigDataService,
    IAppCycleAnalyticsService appCycle) : AnalyticsServiceBase(sender, decorator), IListener, IParameterSource
{
    /// <summary>What the offers that always run sell; none until the first list has come.</summary>
    public string? PermanentPromotionsOffersAsString { get; set; }

    /// <summary>
    /// Opening and closing a promotion pop-up share one method and differ only in isOpen. The fetch
    /// signal carries a second argument, which is dropped because only the response matters here.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<PromotionInfoPopupOpenedSignal>(), viewData => SendInfo("special_event_popup_displayed", viewData, "info_clicked"))
        .On(SignalBus.Get<PromotionInfoPopupClosedSignal>(), viewData => SendInfo("special_event_popup_closed", viewData, source: null))
        .On(SignalBus.Get<PromotionInfoPopupClickedSignal>(), (viewData, source) => SendInfo("special_event_popup_clicked", viewData, source))
        .On(SignalBus.Get<PromotionDisplayedSignal>(), impression => SendImpressionAnalytic(impression, isOpen: true))
        .On(SignalBus.Get<PromotionPopupClosedSignal>(), impression => SendImpressionAnalytic(impression, isOpen: false))
        .On(SignalBus.Get<PromotionEventCompletedSignal>(), OnPromotionEventCompletedAnalytic)
        .On(SignalBus.Get<PromotionTooltipDisplayedAnalyticsSignal>(), OnPromotionTooltipDisplayed)
        .On(SignalBus.Get<PromotionOfferUnlockedSignal>(), OnPromotionOfferUnlocked)
        .On(SignalBus.Get<PromotionButtonClickedSignal>(), OnPromotionButtonClicked)
        .On(SignalBus.Get<PromotionOfferPurchaseClickedSignal>(), OnPromotionOfferPurchaseClicked)
        .On(SignalBus.Get<SoftCurrencyPurchaseSignal>(), OnPromotionSoftCurrencyPurchase)
        .On(SignalBus.Get<PromotionAnimationStartedSignal>(), OnPromotionAnimationStarted)
        .On(SignalBus.Get<PromotionAnimationFinishedSignal>(), OnPromotionAnimationFinished)
        .On(SignalBus.Get<PromotionTriggeredSignal>(), OnPromotionTriggered)
        .On(SignalBus.Get<PromotionIconShownSignal>(), OnPromotionIconShown)
        .On(SignalBus.Get<PromotionIconClickedSignal>(), OnPromotionIconClicked)
        .On(SignalBus.Get<LiveOpsDataFetchedSignal<PromotionsResponse>>(), (response, _) => OnPromotionFetched(response))
        .On(SignalBus.Get<StageAnalyticSignal>(), SendStageAnalytic);

    /// <summary>
    /// Acts for the promotions group alone and leaves an event of another group untouched. Until
    /// the first response has come, the value passed on is null.
    /// </summary>
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.Promotions)
            analyticsEvent.AddParam("permanent_promotion_system_current_offers", PermanentPromotionsOffersAsString);
    }

    /// <summary>
    /// Writes the same value under two keys, so both must be kept in step when the source changes.
    /// </summary>
    private static void AddSources(IDictionary<string, object?> fields, PromotionViewData viewData) =>
        (fields["impression_source"], fields["source"]) = (viewData.ImpressionSource, viewData.ImpressionSource);

    /// <summary>
    /// Looks one place past the given offer. With three offers and the last one given, the index is
    /// 3, nothing is found and the answer is false. For an offer that isn't in the array IndexOf
    /// gives -1, so the first offer is the one tested.
    /// </summary>
    private static bool IsNextFree(PromotionOfferViewData[] offers, PromotionOfferViewData offer) =>
        offers.ElementAtOrDefault(Array.IndexOf(offers, offer) + 1) is { PaymentData.IsFree: true };

    /// <summary>
    /// Fills the fields that the shown and the clicked icon have in common. They come from the
    /// configuration and not from the view data, and a config without a theme leaves creative null.
    /// </summary>
    private static void AddBadgeConfiguration(IDictionary<string, object?> fields, string promotionId, PromotionLiveOpConfig config)
    {
        (fields["event_id"], fields["configuration_id"], fields["group_type"]) = (promotionId, config.Name, "promotion");
        (fields["type"], fields["sub_type"], fields["creative"]) = (config.Type, config.SubType, config.Theme?.Id);
        (fields["start_date"], fields["end_date"]) = (config.StartDate, config.EndDate);
        // The full planned length from start to end, not the time that is left.
        fields["duration"] = PromotionAnalyticUtilities.WholeMinutes(config.EndDate - config.StartDate);
        (fields["is_challenge_ind"], fields["state"]) = (config.HasMission, "unlocked");
    }

    /// <summary>
    /// Rebuilds the whole string at each fetch. Tabs are left out, while an offer without a mission
    /// passes the filter. LegacyRewards are read only when Rewards is null; an empty Rewards list
    /// does not fall back. Rewards that aren't GenericRewardData are skipped. Two items named
    /// "coins" and "gems" give "coins_gems"; a null response, or one with no match, gives an empty
    /// string rather than null.
    /// </summary>
    private void OnPromotionFetched(PromotionsResponse? response) => PermanentPromotionsOffersAsString = string.Join('_',
        from promotion in response?.Promotions ?? []
        where promotion.Data.Type == PromotionUtilities.PermanentPromotion
        from offer in promotion.Data.Offers
        where offer.Mission is not { IsTab: true }
        from item in (offer.Rewards?.Rewards ?? offer.LegacyRewards?.Rewards ?? []).OfType<GenericRewardData>()
        select AnalyticsNameOf(item));

    /// <summary>
    /// Lower-cased by the invariant culture, so that the device's language can't change the name
    /// that is reported.
    /// </summary>
    private static string AnalyticsNameOf(GenericRewardData item) =>
        GiftUtil.ConvertGiftDataToAnalyticsTypeString(RewardsUtil.CreateGiftDataFromGenericReward(item), out _).ToLowerInvariant();

    /// <summary>
    /// The source is left off when null, which is how the closed event goes out without one, while
    /// the displayed event has a fixed source and the clicked event takes it from its signal.
    /// </summary>
    private void SendInfo(string name, PromotionViewData viewData, string? source)
    {
        var info = CreateEvent(name).AddParamIfNotNull("source", source).AddParam("page_name", "InfoPopup").AddParams(viewData.AnalyticsPayload);
        // Works only because AsDictionary gives access to the event's own fields: what is added
        // here goes out with the Send below.
        MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(info.AsDictionary(), viewData);
        info.Send();
    }

    /// <summary>
    /// Both point fields are missing, not zero, when the promotion has no progress bar. The
    /// milestone number counts all goals, reached or not.
    /// </summary>
    private void OnPromotionEventCompletedAnalytic(PromotionViewData viewData) => Report(nameof(OnPromotionEventCompletedAnalytic), "event_completed", viewData, fields =>
    {
        MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(fields, viewData);
        PromotionAnalyticUtilities.AddGroupsPromotionFields(fields, viewData);
        if (viewData.ProgressBar is { } bar)
            (fields["total_accumulated_points"], fields["total_milestones"]) = (bar.Progress.Value, bar.MilestoneGoals.Count);
    });

    private void OnPromotionButtonClicked(PromotionViewData viewData, string button) => Report(nameof(OnPromotionButtonClicked), "promotion_popup_click", viewData, fields =>
    {
        fields["button_type"] = button;
        AddSources(fields, viewData);
        PromotionAnalyticUtilities.AddGroupsPromotionFields(fields, viewData);
        AddLanes(fields, viewData);
    });

    private void OnPromotionTriggered(PromotionTriggeredPayload triggered)
    {
        var viewData = triggered.PromotionViewData;
        // The current offer is looked up inside the lambda, so that a failure there is caught and
        // logged by Report.
        Report(nameof(OnPromotionTriggered), "promotion_triggered_client", viewData, fields =>
        {
            PromotionAnalyticUtilities.AddCommonPromotionFields(fields, viewData, PromotionAnalyticUtilities.FindUserCurrentOffer(viewData.OffersData));
            AddSources(fields, viewData);
            AddLanes(fields, viewData);
        });
    }

    private void OnPromotionIconShown(string promotionId, PromotionLiveOpConfig config, PromotionViewData viewData) =>
        Report(nameof(OnPromotionIconShown), "badge_in", viewData, fields =>
        {
            // Comes first because the calls after it write to the same dictionary, where the last
            // value set for a key wins. Moving it down could change what is sent.
            AddBadgeConfiguration(fields, promotionId, config);
            PromotionAnalyticUtilities.AddImpressionFields(fields, promotionId, config);
            // Measured from the offer the player is at now, not from the start of the list.
            fields["is_next_free"] = IsNextFree(viewData.OffersData, PromotionAnalyticUtilities.FindUserCurrentOffer(viewData.OffersData));
            MultiLaneAnalyticUtilities.AddBadgeFields(fields, config, viewData);
            MultiLaneAnalyticUtilities.AddBadgeInLocation(fields, viewData);
        });

    private void OnPromotionIconClicked(string promotionId, PromotionLiveOpConfig config, PromotionViewData viewData) =>
        Report(nameof(OnPromotionIconClicked), "badge_clicked", viewData, fields =>
        {
            // The step is the offer's index plus one, so index 0 is reported as step 1, and
            // step_index holds the number of offers that aren't tabs. Consumed is worked out from
            // what is left: a limit of 5 with 2 purchases left gives 3.
            var offer = PromotionAnalyticUtilities.FindUserCurrentOffer(viewData.OffersData);
            AddBadgeConfiguration(fields, promotionId, config);
            // Counted over the configuration, unlike the step fields, which are read from the view
            // data.
            fields["amount"] = PromotionAnalyticUtilities.CountPaidOffers(config);
            (fields["step_index"], fields["step"]) = (viewData.OffersData.Count(each => !each.IsTab), offer.OfferIndex + 1);
            (fields["quantity"], fields["consumed"]) = (offer.PurchasesLeft, offer.PurchaseLimit - offer.PurchasesLeft);
            MultiLaneAnalyticUtilities.AddBadgeFields(fields, config, viewData);
            MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(fields, viewData);
        });

    /// <summary>
    /// The event's name comes with the signal, so one handler serves several stage events. Failures
    /// are logged under the tag "Promotion" instead of Report's default.
    /// </summary>
    private void SendStageAnalytic(TabAnalyticSignalData stage)
    {
        // Taken apart by position: reordering the members of TabAnalyticSignalData would shift
        // these values.
        var (name, promotionId, tab, config, viewData) = stage;
        Report(nameof(SendStageAnalytic), name, viewData, tag: "Promotion", describe: fields =>
        {
            (fields["event_id"], fields["type"], fields["sub_type"]) = (promotionId, config.Type, config.SubType);
            (fields["group_type"], fields["stage"]) = (MultiLaneAnalyticUtilities.GroupTypeOf(config), tab);
            MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(fields, viewData);
            // Counts the missions of this tab only, not those of the whole promotion.
            fields["total_items_per_stage"] = viewData.MissionsOf(tab).Count();
            if (viewData.ProgressBar is { } bar)
                fields["total_accumulated_points"] = bar.Progress.Value;
        });
    }

    private static void AddLanes(IDictionary<string, object?> fields, PromotionViewData viewData)
    {
        MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(fields, viewData);
        MultiLaneAnalyticUtilities.AddLanesRewardItems(fields, viewData);
    }

    /// <summary>Sends an event that begins with what is known of the promotion as a whole.</summary>
    private void Report(string handler, string name, PromotionViewData? viewData, Action<IDictionary<string, object?>> describe, string tag = ErrorTags.Global)
    {
        // Building, describing and sending all stand inside the try, so an exception from any of
        // them ends here and the handler returns normally.
        try
        {
            // The payload goes in before describe runs, so a field that describe sets under the
            // same key replaces the one from the payload.
            var report = CreateEvent(name).AddParams(viewData?.AnalyticsPayload);
            describe(report.AsDictionary());
            // Reached only if describe ran to its end; an event that is half filled is not sent.
            report.Send();
        }
        catch (Exception e)
        {
            logger.Error($"Error reporting {handler}. {e}", tag);
        }
    }
}

/*
 * Turns the island's signals into analytics events. Listen ties each signal to a chain that starts
 * from a named event, adds parameters through the small helpers and ends with Send. Most chains
 * begin in Create, which adds the season's own parameters; Badge, About and AboutStage build on it
 * for their kinds of report. The service keeps no counts: amounts are worked out from the view
 * data when the signal comes. Tutorial steps and spent tokens arrive without view data, so they
 * carry the event id as a parameter of their own.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Events.VanityIsland.Tutorials;

namespace Oravine.Game.Events.VanityIsland.Reports;

/// <summary>Reports what happens on the island.</summary>
public sealed class VanityIslandAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, IAppCycleAnalyticsService appCycle)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    /// <summary>
    /// The reason given both by the stage reports and by the one on running out of tokens; a change
    /// here alters them all.
    /// </summary>
    private const string ItemBuild = "VanityIslandItemBuild";

    /// <summary>
    /// The helpers only build an event, so each chain has to end with Send. A press in the place
    /// pop-up and the placing itself are separate signals with separate reports. A completed stage
    /// also sends its number counted from 1: a SectionIndex of 0 goes out as 1.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<VanityIslandLiveOpActivatedSignal>(), OnActivated)
        .On(SignalBus.Get<VanityIslandBadgeShownSignal>(), view => WithTime(Badge("badge_in", view), view).AddParam("state", "unlocked").Send())
        .On(SignalBus.Get<VanityIslandBadgeClickedSignal>(), OnBadgeClicked)
        .On(SignalBus.Get<VanityIslandVanityShownSignal>(), view => WithTime(Badge("vanity_map_view", view), view).Send())
        .On(SignalBus.Get<VanityIslandShopOpenedSignal>(), OnShopOpened)
        .On(SignalBus.Get<VanityIslandShopItemClickedSignal>(), (view, item) => WithChoice(About("item_clicked_in_shop", view, item), view, item).Send())
        .On(SignalBus.Get<VanityIslandPlacePopupOpenedSignal>(), (view, item) => About("place_popup_opened", view, item).Send())
        .On(SignalBus.Get<VanityIslandPlacePopupClickedSignal>(), (view, item) => About("vanity_stage_item_build", view, item).Send())
        .On(SignalBus.Get<VanityIslandPlacePopupClosedSignal>(), (view, item) => WithChoice(About("place_popup_closed", view, item), view, item).Send())
        .On(SignalBus.Get<VanityIslandItemPlacedSignal>(), (view, item) => About("item_placed", view, item).Send())
        .On(SignalBus.Get<VanityIslandOutOfTokensSignal>(), OnOutOfTokens)
        .On(SignalBus.Get<VanityIslandStageCompletedSignal>(), stage =>
            AboutStage("vanity_stage_completed", stage.ViewData, stage.SectionViewData).AddParam("vanity_stage", stage.SectionIndex + 1).Send())
        .On(SignalBus.Get<VanityIslandStageStartedSignal>(), (view, section) => AboutStage("vanity_stage_started", view, section).Send())
        .On(SignalBus.Get<VanityIslandStepFtueStartedSignal>(), step => AboutStep("vanity_tutorial_step_started", step).Send())
        .On(SignalBus.Get<VanityIslandStepFtueCompletedSignal>(), step => AboutStep("vanity_tutorial_step_completed", step).Send())
        .On(SignalBus.Get<VanityIslandSpentTokensSignal>(), OnTokensSpent);

    /// <summary>
    /// Whole minutes, with the rest cut off: 119 seconds are sent as 1, and 59 seconds as 0.
    /// </summary>
    private static IAnalyticsEvent WithTime(IAnalyticsEvent report, VanityIslandViewData view) => report.AddParam("time_left", (int)view.TimeLeft.Value.TotalMinutes);

    /// <summary>
    /// Judges by the balance at the time of the signal, not by what the player did. With a price of
    /// 50, 49 tokens give "preview" and 50 give "buy".
    /// </summary>
    private static IAnalyticsEvent WithChoice(IAnalyticsEvent report, VanityIslandViewData view, VanityIslandItemViewData item) =>
        report.AddParam("type", view.Tokens.Value < item.Price.Value ? "preview" : "buy");

    /// <summary>
    /// Counts the things of all stages, built or not.
    /// </summary>
    private static int TotalItems(VanityIslandViewData view) => view.Sections.Sum(section => section.Items.Count);

    private static int Built(VanityIslandSectionViewData section) => section.Items.Count(item => item.Completed.Value);

    /// <summary>
    /// The first stage in list order that isn't completed, or the last one when all are. The
    /// fallback needs at least one stage in the list.
    /// </summary>
    private static VanityIslandSectionViewData Current(VanityIslandViewData view) => view.Sections.Find(section => !section.Completed.Value) ?? view.Sections[^1];

    /// <summary>
    /// A stage may have no reward: null is then passed on to RewardItems, since there is nothing to
    /// aggregate.
    /// </summary>
    private static string Describe(GenericRewardsData? rewards) => StoreReports.RewardItems(rewards == null ? null : RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards));

    private IAnalyticsEvent Create(string name, VanityIslandViewData view) => CreateEvent(name).AddParams(view.AnalyticParams);

    private IAnalyticsEvent Badge(string name, VanityIslandViewData view) => Create(name, view).AddParam("group_type", "liveop");

    /// <summary>
    /// The price goes out as it is at that moment, along with the name by which the theme and the
    /// store know the item.
    /// </summary>
    private IAnalyticsEvent About(string name, VanityIslandViewData view, VanityIslandItemViewData item) =>
        Create(name, view).AddParam("item_name", item.Name).AddParam("price", item.Price.Value);

    /// <summary>
    /// Here item_amount covers the whole season, while the two parameters after it cover only the
    /// given stage.
    /// </summary>
    private IAnalyticsEvent AboutStage(string name, VanityIslandViewData view, VanityIslandSectionViewData section) => WithTime(Create(name, view).AddParam("reason", ItemBuild), view)
        .AddParam("item_amount", TotalItems(view))
        .AddParam("total_items_per_stage", section.Items.Count)
        .AddParam("items_build_in_stage", Built(section))
        .AddParam("reward_items", Describe(section.Reward));

    /// <summary>
    /// Starts from CreateEvent and not from Create, because the payload has no view data from which
    /// to take the season's parameters.
    /// </summary>
    private IAnalyticsEvent AboutStep(string name, StepFtuePayload step) =>
        CreateEvent(name).AddParam("event_id", step.EventId).AddParam("name", step.StepName).AddParam("step", step.StepIndex);

    private void OnActivated(VanityIslandViewData view) => Create("special_event_activated", view)
        .AddParam("total_stages", view.Sections.Count)
        .AddParam("grand_prize", Describe(view.GrandPrizeRewards))
        .AddParam("item_amount", TotalItems(view))
        .AddParam("user_vanity_island_token", view.Tokens.Value)
        .Send();

    private void OnBadgeClicked(VanityIslandBadgeClickedSignalPayload click) =>
        WithTime(Badge("badge_clicked", click.ViewData).AddParam("type", click.Type), click.ViewData).AddParam("state", "unlocked").Send();

    /// <summary>
    /// Mixes the current stage with the whole season. With two stages of 4 things, the first
    /// completed and 1 built in the second, it sends 8 in all, 4 per stage, 1 built in the stage
    /// and 5 built in the season.
    /// </summary>
    private void OnShopOpened(VanityIslandShopOpenedSignalPayload opened)
    {
        var (view, current) = (opened.ViewData, Current(opened.ViewData));
        WithTime(Create("vanity_items_shop_opened", view).AddParam("source", opened.Source), view)
            .AddParam("item_amount", TotalItems(view))
            .AddParam("total_items_per_stage", current.Items.Count)
            .AddParam("items_build_in_stage", Built(current))
            .AddParam("items_build_in_vanity_season", view.Sections.Sum(Built))
            .AddParam("has_item_available", view.BadgeIndicatorEnabled.Value)
            .AddParam("reward_items", Describe(current.Reward))
            .Send();
    }

    /// <summary>
    /// In this report item_amount is the price of the wanted item, not a number of items. The stage
    /// is the current one, which is looked up and not taken from the item.
    /// </summary>
    private void OnOutOfTokens(VanityIslandViewData view, VanityIslandItemViewData item)
    {
        var current = Current(view);
        WithTime(Create("out_of_tokens", view).AddParam("reason", ItemBuild), view)
            .AddParam("item_amount", item.Price.Value)
            .AddParam("total_items_per_stage", current.Items.Count)
            .AddParam("items_build_in_stage", Built(current))
            .Send();
    }

    /// <summary>
    /// Goes out as a currency stat through the app cycle service, not as an event of this class.
    /// Tokens are the only thing spent, hence the coin amount of 0.
    /// </summary>
    private void OnTokensSpent(string eventId, int amount) => appCycle.SendSoftCurrencyStat(
        InventorySpendType.VanityTokenCurrency, InventorySpendSource.Inventory, InventorySpendReason.VanityItemBuild, amount, coinAmount: 0,
        new Dictionary<string, object?> { ["event_id"] = eventId });
}

/*
 * Checks the catalogue of game events: which operation sends what, with which parameters and to
 * which outside services. The constructor hangs a SentEvents sink into a started game, so events
 * are seen as they are sent, without the backend. Tests call the analytics service directly or
 * raise the signals it listens to, then compare chosen parameters as lines of text. Small private
 * types supply receipts, tooltips and an album with known contents.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.LiveOps.GenericPopup;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.Base.Analytics.Catalogue;

public sealed class AppCycleEventTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12, Toggles = { ["applovin_max_events"] = true, ["new_daily_puzzle"] = true } }.Start();
    private readonly SentEvents _sent;

    /// <summary>
    /// Attached after the start, so the events of starting up are not in the list and a test can
    /// count from zero.
    /// </summary>
    public AppCycleEventTests() => _sent = new(_game);

    private IAppCycleAnalyticsService Analytics => _game.Get<IAppCycleAnalyticsService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_operation_with_plain_arguments_sends_one_event_that_is_decorated_to_the_end()
    {
        // Found by reflection, so a new operation with plain arguments is tested without being
        // listed here, and must send exactly one event. SaveDefaultLevelAnalytics is left out
        // because it only remembers values.
        var operations = typeof(IAppCycleAnalyticsService).GetMethods()
            .Where(method => method.Name != nameof(Analytics.SaveDefaultLevelAnalytics))
            .Where(method => method.GetParameters().All(parameter => parameter.ParameterType == typeof(string) || parameter.ParameterType.IsValueType))
            .ToList();

        Assert.NotEmpty(operations);
        Assert.All(operations, operation =>
        {
            // Cleared for each operation, or Assert.Single would count the events of those before
            // it.
            _sent.All.Clear();
            operation.Invoke(Analytics, [.. operation.GetParameters().Select(parameter => SampleOf(parameter.ParameterType))]);
            // This parameter serves as the mark that decoration ran through; it would be missing
            // if a decorator had broken off earlier.
            Assert.Contains("is_in_limitless_life", Assert.Single(_sent.All).AsDictionary());
        });

        // An enum gets the value 1, other value types their default. For a nullable type
        // CreateInstance returns null, so optional arguments are tried as absent.
        static object? SampleOf(Type type) => type == typeof(string) ? "text" : type.IsEnum ? Enum.ToObject(type, 1) : Activator.CreateInstance(type);
    }

    [Fact]
    public void Common_parameters_follow_the_player_and_those_of_missing_features_are_absent()
    {
        (PlayerData.Coin, PlayerData.IsSoundOn) = (777, false);
        _game.Get<IBoosterInventoryService>().GetBoosterHandler(BoosterType.Claw).Set(6);
        _game.Get<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(5));
        Analytics.SendHardCorePlayer();
        // From here on the player's data counts as not loaded. The second event keeps sound and
        // ws_open but loses coins, level, boosters and multiplier, rather than telling values that
        // are not known yet.
        AnalyticsWrapperSender.Instance.IsLocalDataLoaded = false;
        Analytics.SendHardCorePlayer();

        Assert.Equal(
            ["False True 777 11 Claw 6 1 -", "False True - - - - - -"],
            _sent.Read("hardcore_player", "sound ws_open coins level booster_1_name booster_1_amount is_in_x2 no_such_feature"));
    }

    [Fact]
    public void A_first_purchase_reaches_the_outside_services_once_and_only_after_it_was_checked()
    {
        var purchase = Purchase("first");
        // Before the check the purchase makes one event with default flags. The call after it,
        // with isPreVerification false, adds iap for AppLovin and af_ftd for AppsFlyer. Closing
        // the thanks sends its own event and does not repeat those two.
        Analytics.SendInAppAnalyticsEvent("in_app_purchase", purchase, isFirstPurchase: true, null, isPreVerification: true);
        Analytics.SendInAppAnalyticsEvent("in_app_purchase_client", purchase, isFirstPurchase: true, null, isPreVerification: false);
        _game.Get<PurchaseReports>().ThanksClosed(purchase, []);

        Assert.Equal(
            ["in_app_purchase Default", "in_app_purchase_client Purchasing", "iap AppLovin", "af_ftd AppsFlyer", "in_app_purchase_closed Default"],
            _sent.All.Select(sent => $"{sent.Name} {sent.ToSdks}"));
        // Without extra fields the source is Store. Order number and signature are dug out of the
        // nested receipt that Purchase builds.
        Assert.Equal(["Store qiro.coins1 order-first signed 1.99"], _sent.Read("in_app_purchase_client", "source product_name receipt_id signature price"));
    }

    [Fact]
    public void A_promotion_keeps_its_source_and_a_receipt_that_cant_be_read_costs_only_its_own_values()
    {
        _game.ExpectError("Unexpected character");
        var fields = new Dictionary<string, object?> { ["source"] = "Promotion", ["event_id"] = "e1" };

        // The receipt "?" is no JSON, so reading it logs the expected error. The event still goes
        // out: receipt_id is empty, while the transaction and the promotion's values remain. The
        // event_id of the fields arrives as promotion_event_id.
        Analytics.SendInAppAnalyticsEvent("bought", Purchase("first") with { Receipt = "?" }, false, fields, false);

        Assert.Equal(["Promotion - e1  first"], _sent.Read("bought", "source product_name promotion_event_id receipt_id transaction_id"));
    }

    [Fact]
    public void Gains_name_the_latest_purchase_and_boosters_bought_with_coins_are_left_out()
    {
        // Two purchases in a row, so that the gain below can show which one is remembered: it
        // names "second".
        foreach (var transaction in (string[])["first", "second"])
            Analytics.SendInAppAnalyticsEvent("bought", Purchase(transaction), false, null, false);
        var gifts = _game.Get<IGiftManager>();

        gifts.ClaimGiftData(new(3, 1, GiftType.LimitedBooster), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAP), "qiro.coins1");
        // Bought with soft currency, this booster makes no earned event, which is why three claims
        // give two lines.
        gifts.ClaimGiftData(new(1, 1, GiftType.Booster), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAPSoftCurrency));
        gifts.ClaimGiftData(new(5, 0, GiftType.Coin), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.QiroPassV2));

        // The limited booster's amount of 3 is told as a duration of 180, sixty times as much. The
        // pass has no product of its own here, so its product_id comes from the reason, and it
        // names no transaction.
        Assert.Equal(["LimitedClaw qiro.coins1 second 180", "Coin pass&seasonal_pass - -"], _sent.Read("earned", "type product_id transaction_id duration"));
    }

    [Fact]
    public void Only_the_latest_win_is_remembered_and_it_is_never_sent_itself()
    {
        var service = AppCycleAnalyticsService.Instance;
        service.SaveDefaultLevelAnalytics();
        PlayerData.Progress = 20;
        Analytics.SaveDefaultLevelAnalytics();
        PlayerData.Progress = 21;

        // Made at progress 21 and with a round_progress of 4, both of which must give way to the
        // remembered 20.
        var reward = service.CreateEvent("reward").AddParam("round_progress", 4);
        service.OverrideLevelAnalyticsWithCurrent(reward);

        // The second save, at 20, replaced the first. One was made through Instance and one
        // through the interface, so both reach the same memory.
        Assert.Equal("20 20", SentEvents.Read(reward.AsDictionary(), "level round_progress"));
        Assert.Empty(_sent.All);
    }

    [Fact]
    public void Tooltips_with_the_same_rewards_share_an_id_and_count_the_packs_that_the_album_knows()
    {
        // The album has to be in place before the first tooltip, since it decides which packs are
        // counted.
        _game.Services.Instance<ICardPackAnalytics>(new Album()).OnlyFor<AppCycleAnalyticsService>();
        var source = new TooltipAnalyticData("chest", "e1", 2, "red");
        var rewards = new RewardsTooltip();

        // A source that is not valid sends nothing, and neither does the unknown pack below: five
        // calls leave three events.
        SignalBus.Get<TooltipOpenEventSignal>().Invoke(source with { IsValid = false }, rewards.Gifts);
        SignalBus.Get<TooltipOpenEventSignal>().Invoke(source, rewards.Gifts);
        Analytics.SendTooltipOpen(new ShowTooltipSignalPayload(new AddressableAsset("tooltip"), rewards, source, default, false, false, false));
        Analytics.SendPackTooltipOpen(new PackTooltip("unknown"), source);
        Analytics.SendPackTooltipOpen(new PackTooltip("gold"), source);

        // The signal carries gifts alone, so its event has no packs. The full tooltip adds the two
        // gold entries, 2 + 3 = 5, and skips the unknown one. A pack tooltip tells zero coins, an
        // empty chest and its pack_id.
        Assert.Equal(["30 red - -", "30 red 5 -", "0  - gold"], _sent.Read("tooltip_opened", "reward_coins reward_chest reward_pack_3_stars pack_id"));
        // Three events share two ids: the first two show the same gifts, and the packs of the
        // second make no difference.
        Assert.Equal(2, _sent.Read("tooltip_opened", "reward_id").Distinct().Count());
    }

    [Fact]
    public void Clicks_and_pop_ups_are_named_after_where_they_happen()
    {
        PlayerData.IsNotificationsOn = false;
        _game.Get<IWritableUserInfo>().CountryCode = "us";

        Analytics.SendInsideSettingsButtonClickedStat(SettingsLocation.NormalInGame, "Notifications");
        Analytics.SendInsideSettingsButtonClickedStat("Settings", "Support", "HamburgerMenuPopup");
        Analytics.SendPrivacyPolicyPopupOpenedStat(LegalPermissionDisplayType.PrivacyPolicyChanged);
        Analytics.SendNavigationButtonClicked(0);
        Analytics.SendNavigationButtonClicked(7);

        // The reason is ON although notifications are off at the time of the click.
        Assert.Equal(["In Level ON"], _sent.Read("inside_settings_button_clicked", "source reason"));
        // Naming the hamburger menu as the third argument moves the click to an event of its own.
        Assert.Equal(["Settings -"], _sent.Read("inside_menu_clicked", "source reason"));
        Assert.Equal(["True"], _sent.Read("privacy_policy_popup_opened", "is_us_popup"));
        var unclaimed = _game.Get<IContentBlockService>().GetContentBlocksData().Count(block => block.State == ContentBlockState.Claimable);
        // Button 0 is the collection and adds the number of claimable blocks. An index without a
        // known button, such as 7, is still sent, with an empty type and no number.
        Assert.Equal([$"collection {unclaimed}", " -"], _sent.Read("navigation_bar_click", "button_type collection_reward_unclaimed_count"));
        Assert.Throws<ArgumentOutOfRangeException>(() => Analytics.SendPrivacyPolicyPopupOpenedStat(LegalPermissionDisplayType.NothingChanged));
    }

    /// <summary>
    /// With limits of 13 and 18, an age of 10 is a minor and 15 lies between, where isBlocked
    /// decides about approval. No age at all means not restricted.
    /// </summary>
    [Theory]
    [InlineData(15, false, "AGE_RESTRICTED_APPROVED")]
    [InlineData(null, false, "AGE_NOT_RESTRICTED")]
    [InlineData(10, true, "MINOR")]
    [InlineData(15, true, "AGE_RESTRICTED_NOT_APPROVED")]
    public void An_age_request_that_fails_repeats_the_category_of_the_last_one(int? age, bool isBlocked, string category)
    {
        var ages = _game.Get<IAgeVerificationAnalyticsService>();

        ages.ReportRequestFinished(isBlocked, new() { AgeLower = age }, TimeSpan.FromSeconds(1), adultAge: 18, minAllowedAge: 13);
        // The failed answer holds no age, so the category has to come from the request before it.
        ages.ReportRequestFinished(false, new() { Error = new("busy", 7) }, TimeSpan.FromSeconds(1), adultAge: 18, minAllowedAge: 13);

        // Success is 1 with an empty error code, failure 0 with the code. The "-" shows that these
        // events go without the player's coins.
        Assert.Equal([$"1 {category}  -", $"0 {category} 7 -"], _sent.Read("age_request_ended", "result age_category error_code coins"));
    }

    [Fact]
    public void A_pop_up_of_the_backend_tells_its_pacing_and_one_without_a_theme_is_only_logged()
    {
        // The title occurs twice; the first text is kept, and the second must not make the event
        // fail.
        var view = new GenericPopupViewData { Id = "e1", LocalizationInformationList = [("title", "first"), ("title", "second")] };
        // Each trigger gives its name and first number to the frequency: daily 2 and session 1.
        var data = new GenericPopupLiveOpData { Theme = new("spring", null, null), DisplayTriggers = [new(2, 0, 5, "daily"), new(1, 0, 3, "session")] };
        SignalBus.Get<GenericPopupButtonClickedSignal>().Invoke(new("X_button", data, view));
        _game.ExpectError("Error reporting badge_in.");
        // This data has no theme, so the report ends in the expected error and the single event
        // below is the click.
        SignalBus.Get<GenericPopupIconShownSignal>().Invoke(new(new(), view));

        Assert.Equal(
            """{"daily":2,"session":1} {"title":"first"}  X_button lobby""",
            SentEvents.Read(Assert.Single(_sent.All).AsDictionary(), "frequency msg time_left clicked_button page_name"));
    }

    private static PlatformPurchase Purchase(string transaction)
    {
        // The receipt is JSON within JSON: Payload is a text that holds json, again a text, and
        // the signature beside it. A reader has to unpack it layer by layer to reach orderId.
        var payload = Json.Write(new { json = Json.Write(new { orderId = $"order-{transaction}" }), signature = "signed" });
        return new(new("qiro.coins1", "Coins", "$1.99", 1.99m, "USD"), transaction, Json.Write(new { Payload = payload }));
    }

    private sealed record PackTooltip(string PackId) : IPackTooltipContent;

    private sealed class RewardsTooltip() : BaseToolTipData(new Slot("Chest")), IRewardsTooltipContent
    {
        public IReadOnlyList<GiftData> Gifts => [new(30, 0, GiftType.Coin)];

        /// <summary>
        /// Gold comes twice so that its amounts must be added up, and one pack is unknown to the
        /// album.
        /// </summary>
        public IEnumerable<(string PackId, int Amount)> Packs => [("gold", 2), ("unknown", 1), ("gold", 3)];
    }

    private sealed class Album : ICardPackAnalytics
    {
        /// <summary>
        /// A null type tells the service to leave the pack out.
        /// </summary>
        public string? GetPackType(string packId) => packId == "gold" ? "pack_3_stars" : null;

        public IReadOnlyDictionary<string, object?>? GetPackEarnedParams(string packId, int amount) => null;
    }
}

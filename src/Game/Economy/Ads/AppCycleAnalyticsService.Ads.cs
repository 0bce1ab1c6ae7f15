/*
 * Builds the analytics events for adverts and for the rating request: each method creates an
 * event, adds its parameters and sends it. Events that belong to a placement in the game also pass
 * through WithRewardedAds, and the rewarded and interstitial impressions share the fields of
 * GetCommonAdImpressionStats.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Analytics;

// Adverts, and the request for a rating.
public partial interface IAppCycleAnalyticsService
{
    /// <summary>
    /// The general impression event, for any format. The last argument carries further parameters
    /// from the caller, or null for none.
    /// </summary>
    void SendAdImpression(
        string adPlatform,
        string networkName,
        float revenue,
        string? adUnitId,
        string adFormat,
        string currency,
        string placement,
        string? creativeIdentifier,
        string? adUnitName,
        IReadOnlyDictionary<string, object?>? enrichment);

    /// <param name="placement">Empty for the advert's own.</param>
    void SendAdClicked(AdInfo adInfo, string? placement);

    void SendInterClicked();

    /// <summary>An advert was wanted and none was there.</summary>
    void SendMissedOpportunity(AdUnitType adUnitType);

    /// <summary>
    /// Takes two placements: networkPlacement becomes "placement_id", while placement is the game's
    /// own and goes to WithRewardedAds.
    /// </summary>
    void SendRewardedImpressionStat(
        string? network, string? networkPlacement, float revenue, string? creativeId, string placement, string? creativeIdentifier);

    void SendInterstitialImpressionStat(string? network, string? placement, float revenue, string? creativeId);

    /// <param name="session">The number of the session.</param>
    /// <param name="level">The levels begun until then.</param>
    /// <param name="rate">Stars; 0 for none.</param>
    void SendRateUsChoice(int session, int level, int rate, bool choice);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendAdImpression(
        string adPlatform,
        string networkName,
        float revenue,
        string? adUnitId,
        string adFormat,
        string currency,
        string placement,
        string? creativeIdentifier,
        string? adUnitName,
        IReadOnlyDictionary<string, object?>? enrichment)
    {
        // The id of the ad unit travels as "ad_unit_name"; its name goes separately into "name",
        // and only while the switch below is on.
        var impression = CreateEvent("ad_impression")
            .AddParam("ad_platform", adPlatform)
            .AddParam("ad_source", networkName)
            .AddParam("ad_unit_name", adUnitId)
            .AddParam("ad_format", adFormat)
            .AddParam("value", revenue)
            .AddParam("currency", currency)
            .AddParam("game_state", DailyState)
            .AddParam("ad_id", creativeIdentifier);
        if (IsOn("multiple_ad_units_enabled"))
            impression.AddParam("name", adUnitName);
        // Called for what it adds to the event; sending waits until the daily puzzle's and the
        // caller's parameters are in as well.
        WithRewardedAds(impression, placement);
        AddDailyPuzzle(impression, earned: false, InventoryUpdateReason.Dailyquest);
        impression.AddParams(enrichment).Send();
    }

    public void SendAdClicked(AdInfo adInfo, string? placement)
    {
        var click = CreateEvent("ad_clicked")
            .AddParam("ad_format", adInfo.AdFormat)
            .AddParam("game_state", GameState)
            .AddParam("ad_platform", "AppLovin")
            .AddParam("ad_source", adInfo.NetworkName)
            .AddParam("ad_id", adInfo.CreativeIdentifier);
        // Only an empty placement is replaced by the advert's own: "" with an advert placed at
        // "shop" sends "shop", while "lobby" stays "lobby" and null stays null.
        WithRewardedAds(click, placement == "" ? adInfo.Placement : placement).Send();
    }

    public void SendInterClicked() => CreateEvent("inter_click").Send();

    public void SendMissedOpportunity(AdUnitType adUnitType) =>
        CreateEvent("missed_opportunity").AddParam("type", $"{adUnitType}".ToLowerInvariant()).Send();

    public void SendRewardedImpressionStat(
        string? network, string? networkPlacement, float revenue, string? creativeId, string placement, string? creativeIdentifier)
    {
        // The daily page is a screen within the lobby, so the game state alone cannot tell it
        // apart. An advert watched there is reported as DAILYQUEST, and one elsewhere in the lobby
        // as LOBBY. Without a UIContainer the comparison with true gives false, and the plain game
        // state is sent.
        var isOnDailyPage = GameState == GameState.LOBBY && UIContainer.Instance?.MenuManager.IsDailyMenuScreen == true;
        var impression = CreateEvent("rewarded_impression")
            .AddParam("game_state", isOnDailyPage ? GameState.DAILYQUEST : GameState)
            .AddParam("ad_id", creativeIdentifier)
            .AddParams(GetCommonAdImpressionStats(network, networkPlacement, revenue, creativeId));
        WithRewardedAds(impression, placement).Send();
    }

    /// <summary>
    /// Adds no game state or placement of the game, unlike the rewarded one; the shared fields are
    /// all it carries.
    /// </summary>
    public void SendInterstitialImpressionStat(string? network, string? placement, float revenue, string? creativeId) =>
        CreateEvent("interstitial_impression").AddParams(GetCommonAdImpressionStats(network, placement, revenue, creativeId)).Send();

    /// <summary>
    /// The player's choice goes out under the key "reason", as the text or number that
    /// ToAnalyticsBool makes of it.
    /// </summary>
    public void SendRateUsChoice(int session, int level, int rate, bool choice) => CreateEvent("rate_us_choice")
        .AddParam("reason", choice.ToAnalyticsBool())
        .AddParam("showed_level", level)
        .AddParam("rate", rate)
        .AddParam("showed_session", session)
        .Send();

    /// <summary>
    /// A missing network or placement is sent as empty text, but a missing creative id stays null.
    /// The keys are the names used in the events, so renaming one changes both impression events.
    /// </summary>
    private static Dictionary<string, object?> GetCommonAdImpressionStats(string? network, string? placement, float revenue, string? creativeId) =>
        new() { ["creative_id"] = creativeId, ["network"] = network ?? "", ["placement_id"] = placement ?? "", ["revenue"] = revenue };
}

/*
 * Turns signals about the social profile into reports, through two independent listeners. One
 * sends analytics events for profile updates and sign-in clicks, and a game statistic for
 * duplicate cosmetics. The other sends metrics for updates and for openings of the editor. A
 * profile update therefore reaches both, and a change to its payload touches two reports.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Profile;

/// <summary>Reports how players present themselves.</summary>
public sealed class SocialProfileAnalyticsService(
    Lazy<GameStatsManager> stats, Lazy<VLMAnalytics> inHouse, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator)
    : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    /// <summary>The source of the sign-in button in the profile's editor.</summary>
    public const string SocialProfileSource = "social_profile";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<SocialProfileUpdateSignal>(), OnProfileUpdated)
        .On(SignalBus.Get<CosmeticDuplicateRewardSignal>(), OnDuplicateReward)
        .On(SignalBus.Get<AuthButtonLoginSignal>(), OnLoginClicked);

    private void OnProfileUpdated(SocialProfileUpdatePayload profile) => CreateEvent("social_profile_update")
        .AddParam("name", profile.Name)
        .AddParam("avatar_id", profile.AvatarId)
        .AddParam("frame_id", profile.FrameId)
        .AddParam("badge_id", profile.BadgeId)
        .AddParam("source", profile.Source)
        .AddParam("type", profile.Type)
        .Send();

    private void OnDuplicateReward(string itemId, string rewardId, string source)
    {
        // The two lazy dependencies are first needed here, so a session without a duplicate does
        // not create them through this class.
        var stat = new StatSender("CosmeticDuplicateReward", stats.Value, inHouse.Value).AddExtraStat("itemId", itemId);
        // An empty reward id or source is left out of the statistic rather than sent as an empty
        // value.
        if (!string.IsNullOrEmpty(rewardId))
            stat.AddExtraStat("rewardId", rewardId);
        if (!string.IsNullOrEmpty(source))
            stat.AddExtraStat("source", source);
        stat.Send();
    }

    private void OnLoginClicked(AuthProviders provider, string source)
    {
        // The signal carries the source of the click; clicks from elsewhere than the profile's
        // editor are ignored here.
        if (source == SocialProfileSource)
            CreateEvent("feature_popup_clicked").AddParam("type", SocialProfileSource).AddParam("button_type", "facebook_login").Send();
    }
}

/// <summary>Counts the openings of the profile's editor, and the changes of the profile.</summary>
public sealed class SocialProfileMetricsService(IMetricsReporter metrics) : IListener
{
    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<SocialProfileUpdateSignal>(), OnProfileUpdated).On(SignalBus.Get<EditProfilePopupSignal>(), OnEditorOpened);

    /// <summary>
    /// Carries only the kind and source of the change; the name and the chosen item ids go into the
    /// analytics event alone.
    /// </summary>
    private void OnProfileUpdated(SocialProfileUpdatePayload profile) => metrics.Send("social_profile", [new("type", profile.Type), new("source", profile.Source)]);

    /// <summary>
    /// Sent under the general pop-up metric, so "type" is what sets the profile's editor apart. The
    /// action tells whether the payload had the player as connected.
    /// </summary>
    private void OnEditorOpened(EditProfilePopupPayload editor) => metrics.Send("client_popup_show",
    [
        new("type", "social_profile"), new("status", "OK"), new("reason", editor.Reason), new("action", editor.IsConnected ? "connected" : "not_connected"),
    ]);
}

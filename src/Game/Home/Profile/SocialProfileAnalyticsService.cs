using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Profile;

/// <summary>Reports how players present themselves.</summary>
public sealed class SocialProfileAnalyticsService(
    IMetricsReporter metrics,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<SocialProfileUpdateSignal>(), OnProfileUpdated);
        _subscriptions.On(SignalBus.Get<CosmeticDuplicateRewardSignal>(), OnDuplicateReward);
        _subscriptions.On(SignalBus.Get<EditProfilePopupSignal>(), OnEditorOpened);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnProfileUpdated(SocialProfileUpdatePayload profile)
    {
        CreateEvent("social_profile_update")
            .AddParam("name", profile.Name)
            .AddParam("avatar_id", profile.AvatarId)
            .AddParam("frame_id", profile.FrameId)
            .AddParam("badge_id", profile.BadgeId)
            .AddParam("source", profile.Source)
            .AddParam("type", profile.Type)
            .Send();
        metrics.Send("social_profile", [new("type", profile.Type), new("source", profile.Source)]);
    }

    private void OnDuplicateReward(string itemId, string rewardId, string source) => CreateEvent("CosmeticDuplicateReward")
        .AddParam("itemId", itemId)
        .AddParamIfNotNull("rewardId", rewardId.Length > 0 ? rewardId : null)
        .AddParamIfNotNull("source", source.Length > 0 ? source : null)
        .Send();

    private void OnEditorOpened(EditProfilePopupPayload editor) => metrics.Send("client_popup_show",
    [
        new("type", "social_profile"), new("status", "OK"), new("reason", editor.Reason), new("action", editor.IsConnected ? "connected" : "not_connected"),
    ]);
}

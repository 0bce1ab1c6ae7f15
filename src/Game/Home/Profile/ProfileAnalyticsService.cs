using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Profile.Statistics;

namespace Oravine.Game.Home.Profile;

/// <summary>Reports whose profiles players look at, and how their own figures grow.</summary>
public sealed class ProfileAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator, ILogger logger)
    : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    private const string PopupType = "profile";
    private const string EditProfileButton = "edit_profile";
    private const string OwnProfile = "own";
    private const string OtherProfile = "other";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ProfilePopupOpenedSignal>(), isOwn => SendPopup("feature_popup_impression", isOwn))
        .On(SignalBus.Get<ProfilePopupClosedSignal>(), isOwn => SendPopup("feature_popup_closed", isOwn))
        .On(SignalBus.Get<ProfileEditClickedSignal>(), isOwn => SendPopup("feature_popup_clicked", isOwn, EditProfileButton))
        .On(SignalBus.Get<UserStatUpdatedSignal>(), OnStatUpdated);

    private void SendPopup(string name, bool isOwn, string? buttonType = null) => Send(name, report => report
        .AddParam("type", PopupType)
        .AddParam("content", isOwn ? OwnProfile : OtherProfile)
        .AddParamIfNotNull("button_type", buttonType));

    // The backend reads the value from "source".
    private void OnStatUpdated(string statName, int value) => Send("user_stats_update", report => report.AddParam("name", statName).AddParam("source", value));

    private void Send(string name, Func<IAnalyticsEvent, IAnalyticsEvent> fill)
    {
        try
        {
            fill(CreateEvent(name)).Send();
        }
        catch (Exception e)
        {
            logger.Error($"Failed to send {name}: {e.Message}", UserStatsConst.LogTag);
        }
    }
}

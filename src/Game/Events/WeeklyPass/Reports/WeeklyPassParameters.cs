/*
 * Adds weekly pass figures to analytics events, depending on the parameter group asked for. The
 * Pass group reads its progress from the repository and works without a controller, while the
 * PassEvent group needs Pass to be set and adds nothing before that.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Tells in every event how far the player is in the weekly pass.</summary>
public sealed class WeeklyPassParameters(PremiumPassRepository repository) : IParameterSource
{
    /// <summary>None until it stands; it reports while it is built.</summary>
    public QiroPassController? Pass { get; set; }

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.Pass)
            AddProgress(analyticsEvent);
        else if (group == ParameterGroup.PassEvent && Pass != null)
        {
            // In the result state the event keeps the stored id of the week that was played; in
            // other states the repository generates it.
            var isOver = Pass.GetLastInfo().qiroPassState == QiroPassState.ResultState;
            analyticsEvent
                .AddParam("qiro_pass_event_id", isOver ? Pass.GetStoredQiroPassId() : repository.GenerateEventId())
                .AddParam("qiro_pass_configuration_id", Pass.GetConfigurationId());
        }
    }

    private void AddProgress(IAnalyticsEvent analyticsEvent)
    {
        // Without steps the cups are reported as 0. Once all steps are done the index rests on the
        // last one, so its cups are reported, not those of the bank.
        var data = repository.GetQiroPassDataModel();
        var progress = data.qiroPassWeeklyUserHistory.qiroPassUserHistory;
        analyticsEvent
            .AddParam("qiro_pass_step", progress.currentQiroPassStepIndex)
            .AddParam("qiro_pass_cups", progress.qiroPassStepsUserHistory.ElementAtOrDefault(progress.currentQiroPassStepIndex)?.earnedCups ?? 0)
            .AddParam("is_qiro_pass", repository.IsQiroPassPurchased() ? 1 : 0)
            .AddParam("is_qiro_pass_premium", repository.IsPremiumPassEnable() && repository.IsPremiumPassPurchased() ? 1 : 0)
            .AddParam("free_qiro_pass_inventory", data.qiroPassLoyaltyPromotionSystem.earnedTickets);
    }
}

/*
 * Sends an analytics event about a sale's state whenever SaleStateReportSignal is raised. The
 * handler looks for the feature that owns the sale's parent event, completes that parent's
 * positions with what the sale's status knows, and has SaleAnalyticsParams build the sale's part
 * of the parameters. The common part, about the parent and the current window, is added after it.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>Reports whether a sale is open or pausing, with the offers of its parent.</summary>
public sealed class SaleAnalyticsService(
    Lazy<ISaleParentAnalyticsProvider[]> parentProviders, ITimeProvider timeProvider, ILogger logger, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    private const SaleAnalyticsFields AllFields = SaleAnalyticsFields.Timing | SaleAnalyticsFields.Positions | SaleAnalyticsFields.Prices | SaleAnalyticsFields.Sku;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<SaleStateReportSignal>(), OnSaleStateReport);

    /// <summary>
    /// Start, end and duration describe the window in the status, not the whole event. The duration
    /// is in whole seconds and never negative. The limits in impressions_log are turned from
    /// minutes into seconds, so a 30 minute window gives a screen_time of 1800, and a negative
    /// cooldown counts as 0.
    /// </summary>
    private static OrderedDictionary<string, object?> CreateCommonParams(SaleStatus status, SaleParentAnalytics parent) => new()
    {
        ["event_id"] = parent.EventId,
        ["type"] = parent.Type,
        ["sub_type"] = parent.SubType,
        ["sale_type"] = status.Data?.EventSubType,
        ["configuration_name"] = status.Data?.Config?.Sale?.ConfigurationName,
        ["segment"] = status.Data?.Analytics?.GetValueOrDefault("segment"),
        ["position"] = parent.Positions is [var only] ? only.Position : null,
        ["start_date"] = status.WindowStart,
        ["end_date"] = status.WindowEnd,
        ["duration"] = Math.Max(0, (status.WindowEnd - status.WindowStart) / SaleAnalyticsParams.MillisecondsInSecond),
        ["impressions_log"] = status.Settings is { } settings
            ? Json.Write(new { cycles = settings.MaxAmount, screen_time = settings.TimeFrameMinutes * 60L, cooldown = Math.Max(0, settings.CooldownInMinutes) * 60L })
            : null,
    };

    private void OnSaleStateReport(SaleStatus status)
    {
        var name = status.IsWindowOpen ? "sale_active" : "sale_cooldown";
        try
        {
            // Without a provider that knows the parent, nothing is sent and nothing is logged.
            if (FindParent(status.AppliedEventId) is { } parent)
                CreateEvent(name).AddParams(CreateSaleParams(status, parent)).AddParams(CreateCommonParams(status, parent)).Send();
        }
        catch (Exception e)
        {
            // Caught here because the signal is raised from within the sale's own start and
            // resume, which a failed report must not interrupt.
            logger.Error($"[Sales] failed to send {name} for sale {status.SaleId}: {e.Message}", SaleConst.ErrorTag);
        }
    }

    /// <summary>
    /// The query is lazy, so the first provider that knows the parent wins and those after it are
    /// not asked.
    /// </summary>
    private SaleParentAnalytics? FindParent(string? appliedEventId) =>
        parentProviders.Value.Select(provider => provider.TryGet(appliedEventId, out var parent) ? parent : null).FirstOrDefault(parent => parent != null);

    private OrderedDictionary<string, object?> CreateSaleParams(SaleStatus status, SaleParentAnalytics parent)
    {
        // Fills in copies, leaving the provider's positions unchanged. A ratio that the provider
        // gave is kept; otherwise the sale's own is looked up, with 1 added because positions
        // count from 0 here but a sale's items from 1: position 0 reads item 1.
        var positions = parent.Positions.Select(position =>
            position with { SaleId = status.SaleId, SaleEnabled = true, SaleRatio = position.SaleRatio ?? status.GetRatio(position.Position + 1) });
        return SaleAnalyticsParams.Create([.. positions], status.Cycle, status.LastCycleEnd, timeProvider.ServerTimeInMilliseconds, AllFields);
    }
}

[RootInstaller]
public sealed class SaleAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SaleAnalyticsService>().AsInterfaces();
}

using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Levels.Analytics;

namespace Oravine.Game.Play.Boosters.PreBoosters.Analytics;

// What the helpers add to the events of others.
public sealed partial class PreboosterAnalyticService : IParameterSource, ILevelEventDecorator, IEarnedEventDecorator
{
    // Every event has these, so their names are put together once.
    private static readonly (PreBoosterKind Kind, string Name, string Amount, string IsTimed)[] CommonKeys =
        [.. PreboosterConfig.Kinds.Select(kind => (kind, $"prebooster_{kind:D}_name", $"prebooster_{kind:D}_amount", $"is_prebooster_{kind:D}_limited_time_active"))];

    private IReadOnlyDictionary<PreBoosterKind, NumberOfPreboosterWhenStartingTheLevelPayload> _countsAtStart =
        new Dictionary<PreBoosterKind, NumberOfPreboosterWhenStartingTheLevelPayload>();

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group != ParameterGroup.PreBoosters)
            return;
        var parameters = new Dictionary<string, object?>(3 * CommonKeys.Length);
        AddPreBoosterEventParams(parameters);
        analyticsEvent.AddParams(parameters);
    }

    /// <summary>What the player owns of each.</summary>
    public void AddPreBoosterEventParams(IDictionary<string, object?> parameters)
    {
        foreach (var keys in CommonKeys)
        {
            parameters[keys.Name] = keys.Kind.ToString();
            parameters[keys.Amount] = HandlerOf(keys.Kind)?.ViewData.Amount.Value;
            parameters[keys.IsTimed] = IsTimed(keys.Kind) ? 1 : 0;
        }
    }

    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        if (status == LevelStatus.Start)
        {
            level.SendLevelPreBoosterCountSignal();
            _usesInLevel.Clear();
        }

        foreach (var kind in PreboosterConfig.Kinds)
        {
            if (status == LevelStatus.Start)
                AddStartCounts(report, kind);
            else
                report.AddParam($"{kind}_prebooster_usage", _usesInLevel.GetValueOrDefault(kind));
            report.AddParam($"is_prebooster_{kind:D}_limited_time_activate", IsTimed(kind) ? 1 : 0);
        }
    }

    public void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request)
    {
        if (request.GroupType is not (nameof(GiftType.NewPrebooster) or nameof(GiftType.NewLimitedPrebooster)))
            return;

        var (kind, reason) = (KindOf(request.GiftTypeString), request.Payload.Reason);
        var (isTimed, isFree) = (request.GroupType == nameof(GiftType.NewLimitedPrebooster), reason == InventoryUpdateReason.FreePrebooster);
        var flow = $"{Guid.NewGuid()}";
        Preferences.Current.Set(FlowKey(request.GiftTypeString, isTimed), flow);
        Preferences.Current.Flush();

        earned.AddParam("flow_id", flow);
        if (isTimed)
            earned.AddParam("amount", null);
        else
            earned.AddParam("coins_amount", _prices[kind] * (isFree ? GetPreboosterInitialAmount(kind) : request.Amount));
        if (isFree)
            earned.AddParam("amount", HandlerOf(kind)?.ViewData.Amount.Value);
        earned.AddParam("group_type", isTimed ? "LimitedTimePreBooster" : "PreBooster").AddParam("reason", reason switch
        {
            InventoryUpdateReason.IAPSoftCurrency => "PreboosterSoftCurrencyPurchase",
            InventoryUpdateReason.FreePrebooster => "PreboostersFreeEarn",
            _ => reason.GetEnumMemberValue(),
        });
    }

    private int GetPreboosterInitialAmount(PreBoosterKind kind) => config.GetClientDefault($"preboosters_{kind}_initial_inventory", 1);

    private void AddStartCounts(IAnalyticsEvent report, PreBoosterKind kind)
    {
        var counts = _countsAtStart.GetValueOrDefault(kind);
        report
            .AddParam($"in_level_prebooster_{kind:D}_unit_details", UnitDetails(kind, counts.FromInventory))
            .AddParam($"in_level_prebooster_{kind:D}_from_win_streak_unit_details", UnitDetails(kind, counts.FromBubble))
            // The sources that gave any, not the helpers.
            .AddParam($"total_active_prebooster_{kind:D}_in_level", Math.Sign(counts.FromInventory) + Math.Sign(counts.FromBubble));
    }

    private string UnitDetails(PreBoosterKind kind, int count)
    {
        var settings = count == 0 ? null : configuration.AdminConfiguration?.PreBoostersConfig?.GetValueOrDefault(kind);
        var unitsKey = kind switch { PreBoosterKind.Bomb => "bombGroupWidth", PreBoosterKind.Joker => "jokerCapacity", _ => "extraSkateboard" };
        return JsonConvert.SerializeObject(
            new { num_of_pre_booster = settings == null ? 0 : count, units = settings?.GetInt(unitsKey) ?? 0, duration = settings?.GetInt("duration") });
    }
}

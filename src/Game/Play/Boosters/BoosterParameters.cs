using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;

namespace Oravine.Game.Play.Boosters;

/// <summary>Tells with every event what boosters the player has.</summary>
public sealed class BoosterParameters(IBoosterInventoryService boosters, IPreboosterInventoryService preBoosters, IPriceService prices)
    : IParameterSource, IEarnedEventDecorator
{
    private static readonly Keys<BoosterType>[] BoosterKeys = Array.ConvertAll(Enum.GetValues<BoosterType>(), kind => new Keys<BoosterType>(
        kind, $"booster_{kind:D}_name", $"booster_{kind:D}_amount", $"limited_time_{$"{kind}".ToLowerInvariant()}_active_ind"));

    private static readonly Keys<PreBoosterKind>[] PreBoosterKeys = Array.ConvertAll(Enum.GetValues<PreBoosterKind>()[1..], kind => new Keys<PreBoosterKind>(
        kind, $"prebooster_{kind:D}_name", $"prebooster_{kind:D}_amount", $"is_prebooster_{kind:D}_limited_time_active"));

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.Boosters)
        {
            foreach (var keys in BoosterKeys)
            {
                var handler = boosters.GetBoosterHandler(keys.Kind);
                keys.Add(analyticsEvent, handler.BoosterViewData.Amount.Value, handler.IsBoosterUnlockedAndTimeLimited());
            }
        }
        else if (group == ParameterGroup.PreBoosters)
        {
            foreach (var keys in PreBoosterKeys)
            {
                var handler = preBoosters.GetPreboosterInventoryHandler(keys.Kind);
                keys.Add(analyticsEvent, handler?.ViewData.Amount.Value, handler?.State is TimeLimitedState);
            }
        }
    }

    public void DecorateEarnedEvent(IAnalyticsEvent earned, InventoryUpdateRequest request)
    {
        if (request.GiftData is { giftType: GiftType.LimitedBooster } gift
            && prices.TryGetLimitedBoosterPrice((LimitedBoosterType)gift.type, request.Amount, out var price))
        {
            earned.AddParam("coins_amount", price);
        }
    }

    private sealed record Keys<T>(T Kind, string Name, string Amount, string IsFree) where T : Enum
    {
        public void Add(IAnalyticsEvent analyticsEvent, int? amount, bool isFree) =>
            analyticsEvent.AddParam(Name, Kind).AddParam(Amount, amount).AddParam(IsFree, isFree ? 1 : 0);
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>Tells with every event what boosters the player has.</summary>
public sealed class BoosterParameters(IBoosterInventoryService boosters) : IParameterSource
{
    // Every event has these, so their names are put together once.
    private static readonly (BoosterType Kind, string Name, string Amount, string IsFree)[] Keys = Array.ConvertAll(Enum.GetValues<BoosterType>(), kind =>
        (kind, $"booster_{kind:D}_name", $"booster_{kind:D}_amount", $"limited_time_{$"{kind}".ToLowerInvariant()}_active_ind"));

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group != ParameterGroup.Boosters)
            return;

        foreach (var keys in Keys)
        {
            var handler = boosters.GetBoosterHandler(keys.Kind);
            analyticsEvent.AddParam(keys.Name, keys.Kind).AddParam(keys.Amount, handler.BoosterViewData.Amount.Value)
                .AddParam(keys.IsFree, handler.IsBoosterUnlockedAndTimeLimited() ? 1 : 0);
        }
    }
}

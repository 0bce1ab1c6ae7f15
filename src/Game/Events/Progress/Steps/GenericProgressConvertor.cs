using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Progress.Steps;

/// <summary>Turns the states that a view has not shown into its steps.</summary>
public interface IGenericProgressConvertor
{
    /// <param name="states">The oldest first.</param>
    GenericProgressViewData? ConvertorProgressDataToViewData(List<GenericProgressStateData>? states, bool firstAppearance, bool showFtue, bool isEnded);
}

/// <summary>What one conversion works on.</summary>
public sealed record GenericProgressConvertorData(
    string Id, GenericProgressConfig Config, GenericProgressStateData First, GenericProgressStateData Last, bool FirstAppearance, bool Ftue, bool IsEnded);

/// <summary>Chooses by the points: risen, fallen or the same. Each of the three types is made from a <see cref="GenericProgressConvertorData"/>.</summary>
public class GenericProgressConvertor<TIncreased, TDecreased, TUnchanged>(
    string id, GenericProgressConfig? config, IGenericProgressRewardsService? rewardsService, ILogger logger) : IGenericProgressConvertor
    where TIncreased : GenericProgressConvertorBase
    where TDecreased : GenericProgressConvertorBase
    where TUnchanged : GenericProgressConvertorBase
{
    public virtual GenericProgressViewData? ConvertorProgressDataToViewData(List<GenericProgressStateData>? states, bool firstAppearance, bool showFtue, bool isEnded)
    {
        if (states is not { Count: > 0 })
            return null;
        if (config?.Missions == null)
        {
            logger.Error($"Missing configuration data, id: {id}", GenericProgressConst.GPE);
            return null;
        }

        if (rewardsService != null)
            states[^1].MetaData?.UnclaimedMissions = rewardsService.GetUnclaimedMissions(id);
        return Convert(new(id, config, states[0], states[^1], firstAppearance, showFtue, isEnded));
    }

    protected virtual GenericProgressViewData? Convert(GenericProgressConvertorData data)
    {
        var type = data.Last.CurrentAmount.CompareTo(data.First.CurrentAmount) switch { > 0 => typeof(TIncreased), < 0 => typeof(TDecreased), _ => typeof(TUnchanged) };
        return (Activator.CreateInstance(type, data) as GenericProgressConvertorBase)?.GetViewData();
    }
}

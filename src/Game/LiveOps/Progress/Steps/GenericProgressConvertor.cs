using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Progress.Steps;

/// <summary>Turns the states that a view has not shown into its steps.</summary>
public interface IGenericProgressConvertor
{
    /// <param name="states">The oldest first.</param>
    GenericProgressViewData? ConvertorProgressDataToViewData(List<GenericProgressStateData>? states, bool firstAppearance, bool showFtue, bool isEnded);
}

/// <summary>What one conversion works on.</summary>
public sealed record GenericProgressConvertorData(
    string Id, GenericProgressConfig Config, GenericProgressStateData First, GenericProgressStateData Last, bool FirstAppearance, bool Ftue, bool IsEnded);

/// <summary>Checks the states, and brings the list of unclaimed prizes up to date.</summary>
public abstract class GenericProgressStatesConvertor(string id, GenericProgressConfig? config, IGenericProgressRewardsService rewardsService, ILogger logger)
    : IGenericProgressConvertor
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

        if (states[0] is not { } first || states[^1] is not { } last)
        {
            logger.Error($"Missing state data, id: {id}", GenericProgressConst.GPE);
            return null;
        }

        last.MetaData?.UnclaimedMissions = rewardsService.GetUnclaimedMissions(id);
        return Convert(new(id, config, first, last, firstAppearance, showFtue, isEnded), states);
    }

    protected abstract GenericProgressViewData? Convert(GenericProgressConvertorData data, IReadOnlyList<GenericProgressStateData> states);
}

/// <summary>Chooses by the points: risen, fallen or the same. Each of the three types is made from a <see cref="GenericProgressConvertorData"/>.</summary>
public class GenericProgressConvertor<TIncreased, TDecreased, TUnchanged>(
    string id, GenericProgressConfig? config, IGenericProgressRewardsService rewardsService, ILogger logger)
    : GenericProgressStatesConvertor(id, config, rewardsService, logger)
    where TIncreased : GenericProgressConvertorBase
    where TDecreased : GenericProgressConvertorBase
    where TUnchanged : GenericProgressConvertorBase
{
    protected override GenericProgressViewData? Convert(GenericProgressConvertorData data, IReadOnlyList<GenericProgressStateData> states)
    {
        var type = data.Last.CurrentAmount.CompareTo(data.First.CurrentAmount) switch { > 0 => typeof(TIncreased), < 0 => typeof(TDecreased), _ => typeof(TUnchanged) };
        return (Activator.CreateInstance(type, data) as GenericProgressConvertorBase)?.GetViewData();
    }
}

/// <summary>The convertor for lives. Unlike the others it also sees a fall that later points have covered.</summary>
public sealed class LifeBasedConvertor(string id, GenericProgressConfig? config, IGenericProgressRewardsService rewardsService, ILogger logger)
    : GenericProgressStatesConvertor(id, config, rewardsService, logger)
{
    protected override GenericProgressViewData Convert(GenericProgressConvertorData data, IReadOnlyList<GenericProgressStateData> states) =>
        new LifeBasedDataConvertor(isLostPointInTheRoad: states.Any(state => state?.CurrentAmount < data.First.CurrentAmount), data).GetViewData();
}

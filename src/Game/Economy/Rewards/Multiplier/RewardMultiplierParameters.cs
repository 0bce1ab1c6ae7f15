using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;

namespace Oravine.Game.Economy.Rewards.Multiplier;

/// <summary>Tells with every event whether levels pay double.</summary>
public sealed class RewardMultiplierParameters(IRewardMultiplierService multiplier) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.RewardMultiplier)
            analyticsEvent.AddParam("is_in_x2", multiplier.TryGetRemainingSeconds(out _) ? 1 : 0);
    }
}

[RootInstaller]
public sealed class RewardMultiplierParametersInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<RewardMultiplierParameters>().AsInterfaces();
}

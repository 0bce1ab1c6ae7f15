using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

public interface ITreeOfLifeConfigService
{
    bool IsFeatureEnabled { get; }
}

public sealed class TreeOfLifeConfigService(IConfigDefaultsService configDefaults) : ITreeOfLifeConfigService
{
    public bool IsFeatureEnabled => configDefaults.GetToggle(TreeOfLifeConst.FeatureToggleKey, false);
}

/*
 * Asks configData.Load() again at each read and keeps no copy, so a caller that stores a value
 * misses later changes.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>How lively a level is, as it is configured now.</summary>
public sealed class InGameExperienceService(ISaveLoadData<InGameExperienceConfigDataModel> configData)
{
    public bool NewParticleSystemEnable => configData.Load().newParticleSystemEnable;

    public bool CloudParticleEnable => configData.Load().cloudParticleEnable;

    public float MoveToHolderSpeed => configData.Load().moveToHolderSpeed;

    /// <summary>
    /// Comes from inHolderSpeed, which is set apart from moveToHolderSpeed though both start at 75.
    /// </summary>
    public float OnHolderSpeed => configData.Load().inHolderSpeed;
}

[RootInstaller]
public sealed class InGameExperienceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<InGameExperienceService>();
}

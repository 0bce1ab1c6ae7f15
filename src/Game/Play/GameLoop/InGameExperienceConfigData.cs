/*
 * A fresh model has both particle switches off and both holder speeds at 75, which stand wherever
 * nothing else is set.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

public sealed class InGameExperienceConfigDataModel : DataModel
{
    public bool newParticleSystemEnable;
    public bool cloudParticleEnable;
    public float moveToHolderSpeed = 75;
    public float inHolderSpeed = 75;
}

/// <summary>How lively a level is.</summary>
public sealed class InGameExperienceConfigData : ConfigurationData<InGameExperienceConfigDataModel, InGameExperienceConfigData>;

using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Social;

public sealed class SocialLoginConfigDataModel : DataModel
{
    public bool enabled;
}

/// <summary>Whether players are asked to link an account.</summary>
public sealed class SocialLoginConfigData : ConfigurationData<SocialLoginConfigDataModel, SocialLoginConfigData>
{
    protected override string ConfigurationName => nameof(SocialLoginConfigData);
}

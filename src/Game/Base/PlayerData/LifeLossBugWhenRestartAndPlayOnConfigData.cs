namespace Oravine.Game.Base.PlayerData;

public sealed class LifeLossBugWhenRestartAndPlayOnConfigDataModel : DataModel
{
    /// <summary>A level that was played on gives no life back when it ends after all.</summary>
    public bool active = true;
}

public sealed class LifeLossBugWhenRestartAndPlayOnConfigData
    : ConfigurationData<LifeLossBugWhenRestartAndPlayOnConfigDataModel, LifeLossBugWhenRestartAndPlayOnConfigData>;

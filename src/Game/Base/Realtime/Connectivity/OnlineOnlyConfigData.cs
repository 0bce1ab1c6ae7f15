using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Realtime;

public sealed class OnlineOnlyConfigDataModel : DataModel
{
    /// <summary>The game cannot be played without the internet.</summary>
    public bool online_mode;

    // Seconds without it.
    public float weakConnectionAlertDelay = 10;
    public float connectionLostPopUpDelay = 60;
}

/// <summary>What happens when the internet is gone.</summary>
public sealed class OnlineOnlyConfigData : ConfigurationData<OnlineOnlyConfigDataModel, OnlineOnlyConfigData>
{
    /// <summary>Keeps the remote values, which hold from the next start until they arrive again.</summary>
    public static void InitializeConfig(GameConfig? adminConfig, IConfigDefaultsService configDefaults)
    {
        var defaults = new OnlineOnlyConfigDataModel();
        Model.online_mode = configDefaults.GetToggle("online_mode", defaults.online_mode);
        Model.weakConnectionAlertDelay = configDefaults.GetClientDefault("weakConnectionAlertDelay", defaults.weakConnectionAlertDelay);
        Model.connectionLostPopUpDelay = configDefaults.GetClientDefault("connectionLostPopUpDelay", defaults.connectionLostPopUpDelay);
        SaveData();
    }
}

/// <summary>The area's model for those who don't know the area.</summary>
public sealed class OnlineOnlyConfigDataSaveLoad : ISaveLoadData<OnlineOnlyConfigDataModel>
{
    public OnlineOnlyConfigDataModel Load() => OnlineOnlyConfigData.Instance.model;

    public void Save(OnlineOnlyConfigDataModel model) => OnlineOnlyConfigData.InitializeConfig(model);
}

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
public sealed class OnlineOnlyConfigData : ConfigurationData<OnlineOnlyConfigDataModel, OnlineOnlyConfigData>;

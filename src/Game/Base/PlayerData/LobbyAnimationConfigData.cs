namespace Oravine.Game.Base.PlayerData;

/// <summary>How long the lobby's own animations take.</summary>
public sealed class LobbyAnimationConfigDataModel : DataModel
{
    public QiroPassLobbyAnimationConfig qiroPassLobbyAnimationConfig = new();
}

/// <summary>Something earned for the season pass jumps to its button. In seconds.</summary>
public sealed class QiroPassLobbyAnimationConfig
{
    public float popInDuration = 0.1f;
    public float jumpWaitDuration = 0.1f;
    public float jumpPrepareDuration = 0.1f;
    public float jumpMovementDuration = 0.1f;
}

public sealed class LobbyAnimationConfigData : ConfigurationData<LobbyAnimationConfigDataModel, LobbyAnimationConfigData>
{
    public static QiroPassLobbyAnimationConfig QiroPass => Model.qiroPassLobbyAnimationConfig;
}

namespace Oravine.Game.Base.PlayerData;

/// <summary>How long the lobby's own animations take.</summary>
public sealed class LobbyAnimationConfigDataModel : DataModel
{
    public RewardAnimationConfig limitlessLobbyAnimationConfig = new();
    public RewardAnimationConfig coinLobbyAnimationConfig = new();
    public RewardAnimationConfig lotusLobbyAnimationConfig = new();
    public RewardAnimationConfig defaultRewardAnimationConfig = new();
    public QiroPassLobbyAnimationConfig qiroPassLobbyAnimationConfig = new();
}

/// <summary>One kind of reward flies to its counter. In seconds.</summary>
public sealed class RewardAnimationConfig
{
    public float animationDuration = 0.6f;
    public float delayBetweenSameRewardTypes = 0.1f;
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
    public static RewardAnimationConfig Limitless => Model.limitlessLobbyAnimationConfig;

    public static RewardAnimationConfig Coin => Model.coinLobbyAnimationConfig;

    /// <summary>Event currencies.</summary>
    public static RewardAnimationConfig Lotus => Model.lotusLobbyAnimationConfig;

    public static RewardAnimationConfig DefaultReward => Model.defaultRewardAnimationConfig;

    public static QiroPassLobbyAnimationConfig QiroPass => Model.qiroPassLobbyAnimationConfig;
}

/*
 * Holds the timings of the lobby's animations as one configuration area, with a section for each
 * kind of reward or event. The sections for flying rewards share a base class with a duration and
 * a delay, and a class between them marks those that may be hastened. The accessors at the end
 * read the present model on each call, so a caller that asks again gets the values of a model that
 * was replaced meanwhile.
 */
namespace Oravine.Game.Base.PlayerData;

/// <summary>How long the lobby's own animations take.</summary>
public sealed class LobbyAnimationConfigDataModel : DataModel
{
    /// <summary>
    /// Each section starts as an object with its own defaults, so the accessors have something to
    /// return before any configuration has arrived.
    /// </summary>
    public LimitlessLobbyAnimationConfig limitlessLobbyAnimationConfig = new();
    public CoinLobbyAnimationConfig coinLobbyAnimationConfig = new();
    public LotusLobbyAnimationConfig lotusLobbyAnimationConfig = new();
    public DefaultRewardAnimationConfig defaultRewardAnimationConfig = new();
    public QiroMasterLobbyCrownAnimationConfig qiroMasterLobbyCrownAnimationConfig = new();
    public QiroPassLobbyAnimationConfig qiroPassLobbyAnimationConfig = new();
    public GoldenTileLobbyAnimationConfig goldenTileLobbyAnimationConfig = new();
}

/// <summary>One kind of reward flies to its counter. In seconds.</summary>
public abstract class RewardAnimationConfig
{
    public float animationDuration = 0.6f;
    public float delayBetweenSameRewardTypes = 0.1f;
}

/// <summary>Timings that the flights' speed factor may shorten.</summary>
public abstract class HastenedAnimationConfig : RewardAnimationConfig;

public sealed class LimitlessLobbyAnimationConfig : RewardAnimationConfig;

public sealed class CoinLobbyAnimationConfig : HastenedAnimationConfig;

/// <summary>For event currencies too.</summary>
public sealed class LotusLobbyAnimationConfig : RewardAnimationConfig;

public sealed class DefaultRewardAnimationConfig : HastenedAnimationConfig;

/// <summary>
/// Stands outside the reward classes: it has a speed and no duration or delay, so it cannot be
/// passed where a RewardAnimationConfig is expected.
/// </summary>
public sealed class QiroMasterLobbyCrownAnimationConfig
{
    public float speed = 1;
}

public sealed class GoldenTileLobbyAnimationConfig
{
    public float moveToProgressBarSpeed = 1;
    public float progressBarFillDuration = 1;
}

/// <summary>Something earned for the season pass jumps to its button. In seconds.</summary>
public sealed class QiroPassLobbyAnimationConfig
{
    /// <summary>
    /// The six defaults add up to 0.6 seconds, as much as the default animationDuration of a flying
    /// reward.
    /// </summary>
    public float popInDuration = 0.1f;
    public float jumpWaitDuration = 0.1f;
    public float jumpPrepareDuration = 0.1f;
    public float jumpMovementDuration = 0.1f;
    public float buttonScaleDuration = 0.1f;
    public float progressLoadDuration = 0.1f;
}

public sealed class LobbyAnimationConfigData : ConfigurationData<LobbyAnimationConfigDataModel, LobbyAnimationConfigData>
{
    /// <summary>
    /// Returned as the base type; whether the flight may be hastened shows only in the object's
    /// class. Coin and DefaultReward are HastenedAnimationConfig, Limitless and Lotus are not.
    /// </summary>
    public static RewardAnimationConfig Limitless => Model.limitlessLobbyAnimationConfig;

    public static RewardAnimationConfig Coin => Model.coinLobbyAnimationConfig;

    /// <summary>Event currencies.</summary>
    public static RewardAnimationConfig Lotus => Model.lotusLobbyAnimationConfig;

    public static RewardAnimationConfig DefaultReward => Model.defaultRewardAnimationConfig;

    public static QiroPassLobbyAnimationConfig QiroPass => Model.qiroPassLobbyAnimationConfig;
}

/*
 * Serves the timings of the lobby's animations from the saved configuration model. Every getter
 * loads the model anew and returns one section of it, so nothing is cached here. The coin icon
 * takes its times through FinalAnimationTimes, which divides them by a shared speed factor. A
 * command puts the service in the ServiceLocator, where code can look it up without injection.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Collectibles;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>The timings of the lobby's animations, as the configuration has them now.</summary>
public interface ILobbyAnimationConfigService
{
    LimitlessLobbyAnimationConfig GetLimitlessLobbyAnimationConfig();

    CoinLobbyAnimationConfig GetCoinLobbyAnimationConfig();

    LotusLobbyAnimationConfig GetLotusLobbyAnimationConfig();

    DefaultRewardAnimationConfig GetDefaultRewardAnimationConfig();

    QiroMasterLobbyCrownAnimationConfig GetQiroMasterLobbyCrownAnimationConfig();

    QiroPassLobbyAnimationConfig GetQiroPassLobbyAnimationConfig();

    GoldenTileLobbyAnimationConfig GetGoldenTileLobbyAnimationConfig();
}

public sealed class LobbyAnimationConfigService(ISaveLoadData<LobbyAnimationConfigDataModel> config) : ILobbyAnimationConfigService
{
    public LimitlessLobbyAnimationConfig GetLimitlessLobbyAnimationConfig() => config.Load().limitlessLobbyAnimationConfig;

    public CoinLobbyAnimationConfig GetCoinLobbyAnimationConfig() => config.Load().coinLobbyAnimationConfig;

    public LotusLobbyAnimationConfig GetLotusLobbyAnimationConfig() => config.Load().lotusLobbyAnimationConfig;

    public DefaultRewardAnimationConfig GetDefaultRewardAnimationConfig() => config.Load().defaultRewardAnimationConfig;

    public QiroMasterLobbyCrownAnimationConfig GetQiroMasterLobbyCrownAnimationConfig() => config.Load().qiroMasterLobbyCrownAnimationConfig;

    public QiroPassLobbyAnimationConfig GetQiroPassLobbyAnimationConfig() => config.Load().qiroPassLobbyAnimationConfig;

    public GoldenTileLobbyAnimationConfig GetGoldenTileLobbyAnimationConfig() => config.Load().goldenTileLobbyAnimationConfig;
}

/// <summary>The timings after the flights' speed factor.</summary>
public static class FinalAnimationTimes
{
    extension(HastenedAnimationConfig config)
    {
        // A higher factor shortens the flight: 0.9 seconds at a factor of 1.5 become 0.6. Reading
        // animationDuration directly skips the factor.
        public float FinalAnimationDuration => config.animationDuration / CollectibleAnimationOptions.Shipped.CoinsAnimationsSpeedMultiplier;

        // Divided by the same factor as the flight, so the gaps between icons keep their
        // proportion to it.
        public float FinalDelayBetweenSameRewardTypes => config.delayBetweenSameRewardTypes / CollectibleAnimationOptions.Shipped.CoinsAnimationsSpeedMultiplier;
    }
}

public sealed class InitializeLobbyAnimationConfigService(ILobbyAnimationConfigService service) : ICommand
{
    public Task ExecuteAsync()
    {
        // Lookups through the locator depend on this, so it has to run before them. The work is
        // synchronous, hence the finished task.
        ServiceLocator.Add(service);
        return Task.CompletedTask;
    }
}

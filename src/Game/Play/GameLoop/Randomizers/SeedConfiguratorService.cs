using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.GameLoop.Randomizers;

/// <summary>The next attempt is about to be built, and may have a new seed.</summary>
public sealed class InitializeSeedSignal : Signal;

/// <summary>The seed of the running attempt, where the configuration keeps the seeds few.</summary>
public interface ISeedConfiguratorService
{
    bool TryGetGeneratedSeed(out float seed);
}

/// <summary>Draws one of twenty seeds for each normal attempt, so that what chance does in a level can be compared between players.</summary>
public sealed class SeedConfiguratorService(IConfigDefaultsService configDefaults, IGameStateManager gameState, IRandomNumberHandler random)
    : ISeedConfiguratorService, IListener
{
    private const float SeedNotInitialized = -1;
    private const int Seeds = 20;

    private float _seed = SeedNotInitialized;

    private bool IsInNormalLevel => gameState.GameState == GameState.NORMALSEQUENCE;

    /// <summary>Rounds down.</summary>
    public static float RoundToNearestDivisibleBy0_05(float x) => MathF.Floor(x * Seeds) / Seeds;

    public void Listen(Subscriptions signals) => signals.On<InitializeSeedSignal>(InitializeSeed);

    public bool TryGetGeneratedSeed(out float seed)
    {
        seed = _seed;
        return IsInNormalLevel && seed > SeedNotInitialized;
    }

    public void InitializeSeed()
    {
        _seed = SeedNotInitialized;
        if (!IsInNormalLevel || !configDefaults.GetClientDefault("limited_seed_enable", false))
            return;
        _seed = RoundToNearestDivisibleBy0_05(random.GetRandomFloatBetween0And1());
        random.SetSeed((int)MathF.Round(_seed * 100));
    }
}

[RootInstaller]
public sealed class SeedConfiguratorInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<RandomNumberHandler>().AsInterfaces();
        bind.Single<SeedConfiguratorService>().AsInterfaces();
    }
}

namespace Oravine.Game.Home.Startup.Strategies;

[RootInstaller]
public sealed class LobbyInitializeStrategyInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // The strategies are asked in this order.
        bind.Single<LevelRecoveryModeLobbyInitializeStrategy>().AsInterfaces();
        bind.Single<DefaultLobbyInitializeStrategy>().AsInterfaces();
        bind.Single<DirectToLevelStrategy>().AsInterfaces();
        bind.Single<LobbyInitializeStrategyFactory>().As<ILobbyInitializeStrategy.Factory>();
    }
}

/// <summary>One way into the game after the start.</summary>
public interface ILobbyInitializeStrategy
{
    /// <summary>Chooses the way for the player as things stand now.</summary>
    interface Factory
    {
        ILobbyInitializeStrategy Create();
    }

    bool CanInitialize();

    /// <summary>Brings the player to the first screen or level.</summary>
    void Initialize();
}

/// <summary>Takes the first strategy that applies, and else the lobby.</summary>
public sealed class LobbyInitializeStrategyFactory(ILobbyInitializeStrategy[] strategies) : ILobbyInitializeStrategy.Factory
{
    public ILobbyInitializeStrategy Create() =>
        Array.Find(strategies, strategy => strategy.CanInitialize()) ?? strategies.OfType<DefaultLobbyInitializeStrategy>().First();
}

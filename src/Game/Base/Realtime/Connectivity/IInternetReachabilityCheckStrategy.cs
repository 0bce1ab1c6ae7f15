using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

/// <summary>One way to judge whether the backend can be reached.</summary>
public interface IInternetReachabilityCheckStrategy : IDisposable
{
    /// <summary>The first verdict, and each that differs from the one before.</summary>
    event Action<bool>? OnConnectionStateChanged;

    bool IsConnected { get; }

    /// <summary>There has been a verdict.</summary>
    bool IsDetermined { get; }

    void Tick();
}

/// <summary>Makes the strategy that the toggles ask for at this moment.</summary>
public sealed class InternetReachabilityCheckStrategyIFactory(Container container, IConfigDefaultsService configDefaults)
{
    public IInternetReachabilityCheckStrategy Create() =>
        configDefaults.GetToggle(ConnectionCheckConst.ConnectionLostOverWebsocketToggle, false)
        || configDefaults.GetToggle(ConnectionCheckConst.ConnectionLostOverWebsocketExcludeLevelToggle, false)
            ? container.Create<WsInternetReachabilityCheckStrategy>()
            : container.Create<HttpInternetReachabilityCheckStrategy>();
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Watchdog;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Foundation;

/// <summary>Reports frames that hang, when the client configuration asks for it.</summary>
public sealed class AnrWatchdogService(ConfigurationService configService, ILogger logger) : IService, IANRListener
{
    private const float DefaultTimeoutSeconds = 3.5f;
    private const string LogTag = "ANRWatchdog";

    private ANRWatchdog? _watchdog;

    public Task InitializeAsync()
    {
        SignalBus.Get<ClientConfigArrivedSignal>().Subscribe(OnClientConfigArrived);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<ClientConfigArrivedSignal>().Unsubscribe(OnClientConfigArrived);
        _watchdog?.Dispose();
        return Task.CompletedTask;
    }

    // The exception that the log keeps is the report.
    void IANRListener.OnAppNotResponding(ANRError error) => CoreLogger.LogException(error.ToException(), LogTag);

    private void OnClientConfigArrived()
    {
        SignalBus.Get<ClientConfigArrivedSignal>().Unsubscribe(OnClientConfigArrived);
        try
        {
            Start();
        }
        catch (Exception e)
        {
            logger.Exception(e, LogTag);
        }
    }

    private void Start()
    {
        if (configService.ClientConfigData is not { AnrWatchdogEnabled: true } config)
        {
            logger.Info("ANR Watchdog is disabled via client config", LogTag);
            return;
        }

        var timeout = config.AnrWatchdogTimeout;
        if (!(timeout > 0))
        {
            logger.Warning($"Invalid ANR timeout value '{timeout}', using default: {DefaultTimeoutSeconds}s", LogTag);
            timeout = DefaultTimeoutSeconds;
        }

        _watchdog = ANRWatchdog.StartWatchdog(timeout, this);
        logger.Info($"ANR Watchdog started with timeout: {timeout}s", LogTag);
    }
}

using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common;

public interface IGameShutdownCancellationTokenProvider
{
    /// <summary>Ends with the running game: at a restart, when a new token takes its place, and at the end.</summary>
    CancellationToken Token { get; }
}

public sealed class GameShutdownCancellationTokenProvider : IGameShutdownCancellationTokenProvider, IService
{
    private CancellationTokenSource _source = new();

    public CancellationToken Token => _source.Token;

    public Task InitializeAsync()
    {
        SignalBus.Get<GameRestartSignal>().Subscribe(CancelToken);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<GameRestartSignal>().Unsubscribe(CancelToken);
        CancelToken();
        return Task.CompletedTask;
    }

    public void CancelToken()
    {
        _source.CancelAndDispose();
        _source = new CancellationTokenSource();
    }
}

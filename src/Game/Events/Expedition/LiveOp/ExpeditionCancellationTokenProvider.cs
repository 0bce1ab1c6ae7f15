using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.LiveOp;

public interface IExpeditionCancellationTokenProvider
{
    /// <summary>Ends with the session in the expedition and with the game. It can't be cancelled while there is no session.</summary>
    CancellationToken Token { get; }
}

public interface IExpeditionCancellationTokenSetter
{
    /// <summary>Ends the session and begins a new one.</summary>
    void Reset();

    void Cancel();
}

public sealed class ExpeditionCancellationTokenProvider(IGameShutdownCancellationTokenProvider shutdownTokenProvider)
    : IExpeditionCancellationTokenProvider, IExpeditionCancellationTokenSetter
{
    private CancellationTokenSource? _linkedCts;

    public CancellationToken Token => _linkedCts?.Token ?? CancellationToken.None;

    public void Reset()
    {
        Cancel();
        _linkedCts = CancellationTokenSource.CreateLinkedTokenSource(shutdownTokenProvider.Token);
    }

    public void Cancel()
    {
        // Forgotten first, for those who end with it may look at the token again.
        var ended = _linkedCts;
        _linkedCts = null;
        ended.CancelAndDispose();
    }
}

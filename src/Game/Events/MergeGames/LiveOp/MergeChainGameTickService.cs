using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>Lets the boards of all merge games run, once a frame.</summary>
public sealed class MergeChainGameTickService : IService, ITickable
{
    private MergeGameEngineSignals.Tick? _signal;

    public Task InitializeAsync()
    {
        _signal = SignalBus.Get<MergeGameEngineSignals.Tick>();
        return Task.CompletedTask;
    }

    public void Tick() => _signal?.Invoke();

    public Task DeinitializeAsync()
    {
        _signal = null;
        return Task.CompletedTask;
    }
}

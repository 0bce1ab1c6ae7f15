using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials;

public interface IVedevIvuveLevelTutorialFlowService
{
    /// <summary>Whether something new is being introduced.</summary>
    bool IsRunningTutorial { get; }
}

public sealed class VedevIvuveLevelTutorialFlowService : IVedevIvuveLevelTutorialFlowService, IService
{
    public bool IsRunningTutorial { get; private set; }

    public Task InitializeAsync()
    {
        SignalBus.Get<VedevIvuveLevelTutorialStartedSignal>().Subscribe(OnStarted);
        SignalBus.Get<VedevIvuveLevelTutorialCompletedSignal>().Subscribe(OnEnded);
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Subscribe(OnEnded);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<VedevIvuveLevelTutorialStartedSignal>().Unsubscribe(OnStarted);
        SignalBus.Get<VedevIvuveLevelTutorialCompletedSignal>().Unsubscribe(OnEnded);
        SignalBus.Get<VedevIvuveLevelUnloadSignal>().Unsubscribe(OnEnded);
        return Task.CompletedTask;
    }

    private void OnStarted() => IsRunningTutorial = true;

    private void OnEnded() => IsRunningTutorial = false;
}

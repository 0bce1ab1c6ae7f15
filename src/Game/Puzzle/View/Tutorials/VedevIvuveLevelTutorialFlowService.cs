using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials;

public interface IVedevIvuveLevelTutorialFlowService
{
    /// <summary>Whether something new is being introduced.</summary>
    bool IsRunningTutorial { get; }
}

public sealed class VedevIvuveLevelTutorialFlowService : IVedevIvuveLevelTutorialFlowService, IListener
{
    public bool IsRunningTutorial { get; private set; }

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<VedevIvuveLevelTutorialStartedSignal>(), OnStarted)
        .On(SignalBus.Get<VedevIvuveLevelTutorialCompletedSignal>(), OnEnded)
        .On(SignalBus.Get<VedevIvuveLevelUnloadSignal>(), OnEnded);

    private void OnStarted() => IsRunningTutorial = true;

    private void OnEnded() => IsRunningTutorial = false;
}

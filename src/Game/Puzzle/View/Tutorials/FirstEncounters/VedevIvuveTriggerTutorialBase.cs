using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Introduces one thing at the first start of a level that has it.</summary>
/// <param name="address">Where the lessons are, if not under the tutorial's own id.</param>
public abstract class VedevIvuveTriggerTutorialBase(FirstEncounterTutorials tutorials, string tutorialId, string? address = null, int priority = 0) : IService
{
    public string TutorialId => tutorialId;

    public virtual Task InitializeAsync()
    {
        SignalBus.Get<VedevIvuveLevelInitializedSignal>().Subscribe(OnSignalReceived);
        return Task.CompletedTask;
    }

    public virtual Task DeinitializeAsync()
    {
        SignalBus.Get<VedevIvuveLevelInitializedSignal>().Unsubscribe(OnSignalReceived);
        return Task.CompletedTask;
    }

    protected abstract bool ShouldShowTutorial();

    protected void OnSignalReceived()
    {
        if (tutorials.IsDue(tutorialId) && ShouldShowTutorial())
            tutorials.Show(tutorialId, address ?? tutorialId, priority);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Introduces one thing, once for each player, when a signal tells that the moment has come.</summary>
/// <param name="address">Where the lessons are, if not under the tutorial's own id.</param>
public abstract class VedevIvuveTriggerTutorialBaseCore(FirstEncounterTutorials tutorials, string tutorialId, string? address, int priority) : IService
{
    public string TutorialId => tutorialId;

    protected bool IsDue => tutorials.IsDue(tutorialId);

    protected IAsset TutorialAsset => new AddressableAsset(address ?? tutorialId);

    public abstract Task InitializeAsync();

    public abstract Task DeinitializeAsync();

    protected GameAction CreateGenericAction(IAsset tutorialAsset) => new VedevIvuveGenericTutorialAction(priority, tutorialAsset, tutorialId);

    protected void ShowTutorialInternal(Func<GameAction> createAction) => tutorials.Show(tutorialId, createAction);
}

/// <summary>A first encounter whose signal has no argument.</summary>
public abstract class VedevIvuveTriggerTutorialBase<TSignal>(FirstEncounterTutorials tutorials, string tutorialId, string? address = null, int priority = 0)
    : VedevIvuveTriggerTutorialBaseCore(tutorials, tutorialId, address, priority) where TSignal : PhaseSignal, new()
{
    public override Task InitializeAsync()
    {
        SignalBus.Get<TSignal>().Subscribe(OnSignalReceived);
        return Task.CompletedTask;
    }

    public override Task DeinitializeAsync()
    {
        SignalBus.Get<TSignal>().Unsubscribe(OnSignalReceived);
        return Task.CompletedTask;
    }

    protected virtual bool ShouldShowTutorial() => true;

    protected virtual GameAction CreateTutorialAction(IAsset tutorialAsset) => CreateGenericAction(tutorialAsset);

    private void OnSignalReceived()
    {
        if (IsDue && ShouldShowTutorial())
            ShowTutorialInternal(() => CreateTutorialAction(TutorialAsset));
    }
}

/// <summary>A first encounter that decides by its signal's argument.</summary>
public abstract class VedevIvuveTriggerTutorialBase<TSignal, TPayload>(FirstEncounterTutorials tutorials, string tutorialId, string? address = null, int priority = 0)
    : VedevIvuveTriggerTutorialBaseCore(tutorials, tutorialId, address, priority) where TSignal : Signal<TPayload>, new()
{
    public override Task InitializeAsync()
    {
        SignalBus.Get<TSignal>().Subscribe(OnSignalReceived);
        return Task.CompletedTask;
    }

    public override Task DeinitializeAsync()
    {
        SignalBus.Get<TSignal>().Unsubscribe(OnSignalReceived);
        return Task.CompletedTask;
    }

    protected virtual bool ShouldShowTutorial(TPayload payload) => true;

    protected virtual GameAction CreateTutorialAction(IAsset tutorialAsset, TPayload payload) => CreateGenericAction(tutorialAsset);

    private void OnSignalReceived(TPayload payload)
    {
        if (IsDue && ShouldShowTutorial(payload))
            ShowTutorialInternal(() => CreateTutorialAction(TutorialAsset, payload));
    }
}

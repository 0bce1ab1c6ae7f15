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
    /// <summary>Where the lessons are queued, and the player has not had this one.</summary>
    protected bool IsDue => tutorials.CanQueue && !HasShownTutorial();

    protected IAsset TutorialAsset => new AddressableAsset(GetTutorialAddressableKey());

    public abstract Task InitializeAsync();

    public abstract Task DeinitializeAsync();

    public virtual string GetTutorialId() => tutorialId;

    protected virtual string GetTutorialAddressableKey() => address ?? GetTutorialId();

    protected virtual int GetActionPriority() => priority;

    protected bool HasShownTutorial() => tutorials.IsSeen(GetTutorialId());

    /// <summary>It counts as seen before it is shown: who leaves the level first is not asked to wait for it again.</summary>
    protected void MarkTutorialAsShown() => tutorials.MarkSeen(GetTutorialId());

    protected GameAction CreateGenericAction(IAsset tutorialAsset) => new VedevIvuveGenericTutorialAction(GetActionPriority(), tutorialAsset, GetTutorialId());

    protected void ShowTutorialInternal(GameAction tutorialAction) => tutorials.Queue(tutorialAction);
}

/// <summary>A first encounter whose signal has no argument.</summary>
public abstract class VedevIvuveTriggerTutorialBase<TSignal>(FirstEncounterTutorials tutorials, string tutorialId, string? address = null, int priority = 0)
    : VedevIvuveTriggerTutorialBaseCore(tutorials, tutorialId, address, priority) where TSignal : PhaseSignal, new()
{
    private readonly Subscriptions _subscriptions = new();

    public override Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<TSignal>(), OnSignalReceived);
        return Task.CompletedTask;
    }

    public override Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    protected virtual bool ShouldShowTutorial() => true;

    protected virtual GameAction CreateTutorialAction(IAsset tutorialAsset) => CreateGenericAction(tutorialAsset);

    protected void ShowTutorial() => ShowTutorialInternal(CreateTutorialAction(TutorialAsset));

    protected void Introduce()
    {
        MarkTutorialAsShown();
        ShowTutorial();
    }

    private void OnSignalReceived()
    {
        if (IsDue && ShouldShowTutorial())
            Introduce();
    }
}

/// <summary>A first encounter that decides by its signal's argument.</summary>
public abstract class VedevIvuveTriggerTutorialBase<TSignal, TPayload>(FirstEncounterTutorials tutorials, string tutorialId, string? address = null, int priority = 0)
    : VedevIvuveTriggerTutorialBaseCore(tutorials, tutorialId, address, priority) where TSignal : Signal<TPayload>, new()
{
    private readonly Subscriptions _subscriptions = new();

    public override Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<TSignal>(), OnSignalReceived);
        return Task.CompletedTask;
    }

    public override Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    protected virtual bool ShouldShowTutorial(TPayload payload) => true;

    protected virtual GameAction CreateTutorialAction(IAsset tutorialAsset, TPayload payload) => CreateGenericAction(tutorialAsset);

    protected void ShowTutorial(TPayload payload) => ShowTutorialInternal(CreateTutorialAction(TutorialAsset, payload));

    private void OnSignalReceived(TPayload payload)
    {
        if (!IsDue || !ShouldShowTutorial(payload))
            return;
        MarkTutorialAsShown();
        ShowTutorial(payload);
    }
}

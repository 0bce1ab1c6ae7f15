using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>Leads through the steps of a tutorial, which call <see cref="NextStep"/>, and takes it away at the end.</summary>
public sealed class TutorialController(TutorialView view, IReadOnlyList<TutorialStep> steps) : Component
{
    private int _currentIndex;

    /// <summary>The player has done all steps. The tutorial still has to leave the screen.</summary>
    public event Action? OnTutorialCompleted;

    /// <summary>The tutorial is gone, completed or not.</summary>
    public event Action? Ended;

    public bool IsCompleted => _currentIndex >= steps.Count;

    public void NextStep()
    {
        // Ignore a second tap on the last step.
        if (IsCompleted)
            return;
        SignalBus.Get<TutorialStepCompletedSignal>().Invoke(new(_currentIndex));
        _currentIndex++;
        if (_currentIndex < steps.Count)
            NextStepInternal();
        else
            Complete();
    }

    protected override void OnCreate()
    {
        view.OnClosed += KillTutorial;
        SignalBus.Get<TutorialExceptionSignal>().Subscribe(OnTutorialException);
    }

    protected override void OnStart() => StartTutorial().Forget();

    protected override void OnDestroy()
    {
        view.OnClosed -= KillTutorial;
        SignalBus.Get<TutorialExceptionSignal>().Unsubscribe(OnTutorialException);
        Ended?.Invoke();
    }

    private async Task StartTutorial()
    {
        await view.ShowAsync();
        if (!this.Exists())
            return;
        SignalBus.Get<TutorialStartedSignal>().Invoke();
        NextStepInternal();
    }

    private void NextStepInternal()
    {
        steps[_currentIndex].StartStep();
        SignalBus.Get<TutorialStepStartedSignal>().Invoke(new(_currentIndex));
    }

    private void Complete()
    {
        SignalBus.Get<TutorialCompletedSignal>().Invoke();
        view.Close();
        OnTutorialCompleted?.Invoke();
    }

    private void OnTutorialException(string reason)
    {
        CoreLogger.LogError($"Tutorial force finished because of exception: {reason}", "Tutorial");
        KillTutorial();
    }

    private void KillTutorial() => Owner.Destroy();
}

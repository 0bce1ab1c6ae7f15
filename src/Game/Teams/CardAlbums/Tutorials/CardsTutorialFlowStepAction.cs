using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Teams.CardAlbums.Tutorials;

/// <summary>One canvas of the album's tutorial, shown while the album runs and the player has a card to look at.</summary>
/// <param name="tutorialAction">Shows the canvas.</param>
/// <param name="finalTutorialId">The step whose completion ends this action.</param>
public sealed class CardsTutorialFlowStepAction(int priority, Action tutorialAction, string finalTutorialId, Action? onTutorialFailed)
    : TutorialStepAction(priority, finalTutorialId)
{
    private ICardsActiveEvent _activeEvent = null!;

    protected override bool CanShow => true;

    [Inject]
    public void Construct(ICardsActiveEvent activeEvent) => _activeEvent = activeEvent;

    protected override void Show()
    {
        if (!_activeEvent.IsActive || _activeEvent.CancellationToken.IsCancellationRequested)
        {
            End(isDone: false);
            return;
        }

        if (_activeEvent.TotalCardsCollected == 0)
        {
            Logger?.Error("Error while trying to receive album starter pack, not starting album FTUE flow", "cards");
            End(isDone: false);
            return;
        }

        Subscriptions.On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted).On<TutorialExceptionSignal>(() => End(isDone: false));
        tutorialAction();
    }

    protected override void OnEnded(bool isDone)
    {
        if (!isDone)
            onTutorialFailed?.Invoke();
    }

    private void OnStepCompleted(string tutorialId, string description, string source)
    {
        if (tutorialId == TutorialId)
            End(isDone: true);
    }
}

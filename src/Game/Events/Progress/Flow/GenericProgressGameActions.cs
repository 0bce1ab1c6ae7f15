using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress.Flow;

/// <summary>Lets the badge show what has come since the player last looked.</summary>
public sealed class ShowGenericProgressBadgeGameAction(
    string eventName, GenericProgressLiveOpViewController controller, Func<GenericProgressViewData?> viewDataGetter, int priority)
    : GameAction(priority), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => eventName;

    public bool HasNewVisualUpdate() =>
        viewDataGetter() is { ProgressSteps: { } steps } viewData
        && steps.Select(step => step.OfType<GenericProgressAccumulationComponentData>().FirstOrDefault()).Any(gain => gain?.AccumulationPoint > 0)
        && controller.CanShowIconProgress(viewData);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget(GenericProgressConst.GPE);
    }

    private async Task Show()
    {
        try
        {
            await controller.HandleIconProgress(viewDataGetter());
        }
        finally
        {
            Complete();
        }
    }
}

/// <summary>Shows the pop-up until the player closes it; then the badge catches up.</summary>
/// <param name="eventEndTask">What is left to do at the event's end.</param>
public sealed class ShowGenericProgressPopupGameAction(
    string source, string eventName, GenericProgressLiveOpViewController viewController, GenericProgressLiveOpViewData liveOpViewData,
    Func<GenericProgressViewData?> popupViewDataGetter, Func<GenericProgressViewData?> badgeViewDataGetter, Func<Task>? eventEndTask,
    Action actionToExecuteOnInterruption, int priority)
    : GameAction(priority), IBadgeAndPopupActionHandler
{
    public override Layer Layer => Layer.Overlay1;

    public HandlerKind HandlerKind => HandlerKind.Popup;

    public string EventName => eventName;

    public bool HasNewVisualUpdate() => true;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget(GenericProgressConst.GPE);
    }

    protected override void OnInterrupted()
    {
        base.OnInterrupted();
        Call(actionToExecuteOnInterruption, "executing OnInterrupted of");
    }

    private async Task Show()
    {
        try
        {
            using (var cancellation = new CancellationTokenSource())
            {
                await viewController.ShowGenericProgressPopup(source, liveOpViewData, popupViewDataGetter(), cancellation.Token);
                cancellation.Cancel();
            }

            await viewController.HandleIconProgress(badgeViewDataGetter());
            if (eventEndTask != null)
                await eventEndTask();
        }
        finally
        {
            Complete();
        }
    }
}

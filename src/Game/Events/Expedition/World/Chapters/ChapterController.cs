using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Popups;

namespace Oravine.Game.Events.Expedition.World.Chapters;

public sealed class ChapterController : IChapterController, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private ExpeditionChapterHolder? _expeditionChapterHolder;

    public ChapterController() =>
        _subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => _expeditionChapterHolder = holder);

    public void Dispose() => _subscriptions.Dispose();

    public Task RunEnterToExpeditionScenario() => (_expeditionChapterHolder?.EnterTheExpedition).ExecuteCommandsSafe();

    public Task RunNextChapterScenario() => (_expeditionChapterHolder?.NextChapterExpedition).ExecuteCommandsSafe();
}

public sealed class ExpeditionTransitionController(IExpeditionTransitionPopupController transitionPopupController) : IExpeditionTransitionController
{
    public Task<bool> ShowTransition() => transitionPopupController.LoadAndShowPopup();

    public Task<bool> HideTransition() => transitionPopupController.CloseAsync(unloadBundleAfterClose: false);
}

using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.SeasonPass.Flow;

/// <summary>Opens the pass when the backend asks for it.</summary>
public sealed class QiroPassTriggerController : IDisposable
{
    private readonly Subscriptions _subscriptions = new();

    public QiroPassTriggerController(IQiroPassViewController mainPopup, string eventId) =>
        _subscriptions.On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), eventId, push => mainPopup.Show(push.NotificationType ?? ""));

    public void Dispose() => _subscriptions.Clear();
}

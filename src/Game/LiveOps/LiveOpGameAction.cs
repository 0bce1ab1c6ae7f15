using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.LiveOps;

/// <summary>An action that belongs to one event: it needs a connection, and is cancelled when the event is aborted.</summary>
public abstract class LiveOpGameAction : GameAction
{
    protected readonly string _eventId;

    private readonly Subscriptions _subscriptions = new();

    protected LiveOpGameAction(string eventId, int priority) : base(priority)
    {
        _eventId = eventId;
        _subscriptions.On(SignalBus.Get<LiveOpAbortSignal>(), eventId, Cancel);
    }

    public override bool RequiresOnlineConnection => true;

    public override void Cancel()
    {
        base.Cancel();
        _subscriptions.Clear();
    }

    public override void Complete()
    {
        base.Complete();
        _subscriptions.Clear();
    }
}

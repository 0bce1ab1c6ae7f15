using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Events.MiniGames.Showing;

/// <summary>Lets the lobby show how the earned currency arrives at the event's icon.</summary>
public sealed class MiniGameBadgeGameAction(
    string id, int priority, string eventName, IMiniGameCurrencyController currencyController, IMiniGameLiveOpController miniGameLiveOpController)
    : GameAction(priority), IBadgeAndPopupActionHandler
{
    private const double LongestShow = 10;

    private readonly Subscriptions _subscriptions = new();

    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => eventName;

    public bool HasNewVisualUpdate() => currencyController.CurrencyQueue > 0;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (!HasNewVisualUpdate() || miniGameLiveOpController.IsEventEnded)
        {
            Complete();
            return;
        }

        _subscriptions.On(SignalBus.Get<MiniGameCurrencyCollectedSignal>(), id, _ => Complete());
        SignalBus.Get<MiniGameCurrencyCollectionSignal>().Invoke(id, new(currencyController.CurrencyQueue));
        if (!IsOver)
            GiveUpInTime().Forget(MiniGameUtils.LogTag);
    }

    protected override void Dispose() => _subscriptions.Clear();

    // The icon may go, or the event end, while it shows. The lobby must not wait for that.
    private async Task GiveUpInTime()
    {
        await Wait.UntilAtMost(LongestShow, () => IsOver || miniGameLiveOpController.IsEventEnded);
        if (!IsOver)
            Complete();
    }
}

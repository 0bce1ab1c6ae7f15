using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The hammers that the player has, in the pop-up.</summary>
public sealed class PickingGameCurrencyViewController(Label currency) : Component
{
    private string _eventId = "";
    private int _currencyAmount;

    public void Initialize(string eventId, int currencyAmount)
    {
        _eventId = eventId;
        Show(currencyAmount);
        Subscriptions.Of(this).On(SignalBus.Get<MiniGameUpdateCurrencyOnViewSignal>(), eventId, OnUpdated);
    }

    private void OnUpdated(MiniGameUpdateCurrencyOnViewPayload payload)
    {
        if (payload.CurrencyAmount == _currencyAmount)
            return;
        Show(payload.CurrencyAmount);

        // The whole balance: nothing waits for the lobby any more.
        SignalBus.Get<MiniGameCurrencyCollectedSignal>().Invoke(_eventId, new(payload.CurrencyAmount));
    }

    private void Show(int amount)
    {
        _currencyAmount = amount;
        currency.Text = $"{amount}";
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>Lets the lobby show how so much of a currency arrives.</summary>
public sealed class DynamicCurrencyGameAction(string currencyName, int queue, int priority) : GameAction(priority), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => "";

    public bool HasNewVisualUpdate() => queue > 0;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        // The counters are right at once, whether or not a view shows the way there.
        if (queue > 0)
        {
            SignalBus.Get<DynamicCurrencyCollectionSignal>().Invoke(new(currencyName, queue));
            SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(currencyName, queue));
        }

        Complete();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.DailyPuzzle.Tickets;

/// <summary>The player wants to skip the wait for a ticket, whether the coins suffice or not.</summary>
public sealed class DailyPuzzleSkipButtonClickSignal : Signal;

public sealed class OutOfTicketPopUpViewOpenedSignal : Signal;

public sealed class OutOfTicketPopUpClickedSignal : Signal<DailyScreenClickPayload>;

/// <summary>The pop-up for who has no tickets has opened: whether over a lost level.</summary>
public sealed class DailyPuzzleFailThroughOutOfTicketsSignal : Signal<bool>;

internal static class TicketOfferClicks
{
    public static void Report(DailyPuzzleViewClickType type, bool inPopUp)
    {
        if (inPopUp)
            SignalBus.Get<OutOfTicketPopUpClickedSignal>().Invoke(new(type, ServiceLocator.Get<IDailyPuzzleController>()!.CurrentSelectedDay));
        else
            DailyPuzzleClicks.Report(type);
    }
}

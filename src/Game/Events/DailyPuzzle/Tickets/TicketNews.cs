using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle.Tickets;

/// <summary>Knows that tickets have come after there were none, until the player looks at the page. The start gives them before there is a lobby.</summary>
public sealed class TicketNews : IListener
{
    private bool _haveCome;

    public bool IsWaiting => _haveCome || BlueHeartsSystemData.IsFirstTicketDue;

    public void Listen(Subscriptions signals) => signals
        .On<OnAmountOfTicketChangeToPositiveSignal>(() => _haveCome = true)
        .On<OnDailyPuzzleScreenSelectedSignal>(OnPageSelected);

    private void OnPageSelected()
    {
        // The page would do it a moment later, and then they were news again.
        BlueHeartsSystemData.GetTimeLeftForClaimBlueLife();
        _haveCome = false;
    }
}

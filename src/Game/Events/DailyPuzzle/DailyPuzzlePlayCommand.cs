using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Leaving;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The player wants to play a day, from the calendar or again after a lost attempt.</summary>
public sealed class DailyPuzzlePlayCommand(DateTime day) : ICommand
{
    public void Execute()
    {
        var puzzles = ServiceLocator.Get<IDailyPuzzleController>()!;
        if (!puzzles.CostsTickets)
            LivesGate.Pass("daily_puzzle", () => puzzles.Play(day));
        else if (puzzles.Play(day) == DailyPuzzleEntry.OutOfTickets)
            SignalBus.Get<WarningSignal>().Invoke(new("NO_TICKETS_WARNING"));
    }
}

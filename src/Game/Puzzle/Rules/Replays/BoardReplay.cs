namespace Oravine.Game.Puzzle.Rules.Replays;

/// <summary>Plays a level again that has just been built, as its journal tells, and as fast as the machine can count.</summary>
public sealed class BoardReplay(BoardDoor door, BoardLoop loop, BoardClock clock)
{
    // Far longer than anything flies.
    private const int MaxSettlingTicks = 5 * BoardClock.TicksPerSecond;

    // What lay over the board is gone with the program.
    private static readonly VedevIvuvePauseReason[] Windows =
        [VedevIvuvePauseReason.PauseButton, VedevIvuvePauseReason.MovementSignal, VedevIvuvePauseReason.UiOverlay];

    /// <summary>
    /// Leaves the board as it was, waiting for the player's first move unless it is lost. False when it has come to stand
    /// otherwise than it did.
    /// </summary>
    public bool Play(BoardJournal former)
    {
        if (!Repeat(former))
            return false;
        Rest();
        door.EndRepeating();
        return true;
    }

    /// <summary>Lets the board stand still until the player's next move. Whatever is in the air arrives before.</summary>
    public void Rest()
    {
        if (!clock.Has(VedevIvuvePauseReason.LevelFailed) && !clock.Has(VedevIvuvePauseReason.WaitingForFirstMove))
            door.Pause(VedevIvuvePauseReason.WaitingForFirstMove);
        foreach (var reason in Windows)
            while (clock.Has(reason))
                door.Resume(reason);
        door.Enter(BoardInput.Regret);
        Settle();
    }

    private bool Repeat(BoardJournal former)
    {
        for (var i = 0; i < former.Entries.Count; i++)
        {
            var entry = former.Entries[i];

            // Of several looks in a row the last one tells all.
            if (entry.Input == BoardInput.Look && i + 1 < former.Entries.Count && former.Entries[i + 1].Input == BoardInput.Look)
                continue;
            loop.PlayTo(entry.Tick);
            door.Enter(entry.Input, entry.Value);
            if (entry.Input == BoardInput.Look && door.Journal.Entries[^1].Value != entry.Value)
                return false;
        }
        return true;
    }

    private void Settle()
    {
        for (var ticks = 0; ticks < MaxSettlingTicks && (clock.Board.IsBusy || clock.Bullets.IsBusy); ticks++)
            loop.Step();
    }
}

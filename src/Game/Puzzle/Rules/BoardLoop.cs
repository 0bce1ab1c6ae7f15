using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>A part of the puzzle that does something at every tick of the board clock.</summary>
public interface IBoardTickable
{
    void BoardTick();

    /// <summary>What it did at the last tick it does at every one from here on, until something else happens on the board.</summary>
    bool IsStill { get; }
}

/// <summary>Moves the puzzle on: in a frame by as many ticks as its time holds, without a stage tick by tick.</summary>
public sealed class BoardLoop(
    BoardClock clock,
    BoardDoor door,
    IReadOnlyList<IBoardTickable> parts,
    ILevelRaycastDetectorController? raycastDetector = null) : ITickable
{
    private double _unspent;

    /// <summary>The seconds of this frame that are too short for a tick: views add them, so that motion is even.</summary>
    public float Remainder => (float)_unspent;

    public void Tick()
    {
        if (raycastDetector != null && raycastDetector.IsBlocked() != clock.Has(VedevIvuvePauseReason.UiOverlay))
        {
            if (clock.Has(VedevIvuvePauseReason.UiOverlay))
                door.Resume(VedevIvuvePauseReason.UiOverlay);
            else
                door.Pause(VedevIvuvePauseReason.UiOverlay);
        }

        // The tolerance keeps frames of exactly a tick from doing none and then two.
        _unspent += Stage.Clock.Delta;
        for (; _unspent > BoardClock.TickSeconds - 1e-6; _unspent = Math.Max(0, _unspent - BoardClock.TickSeconds))
            Step();
    }

    /// <summary>
    /// Plays up to this tick of the level. It comes to the same as step by step, but the time in which a board only waits
    /// takes none.
    /// </summary>
    public void PlayTo(int tick)
    {
        while (clock.Level.Ticks < tick)
        {
            var still = CountStillTicks();
            Step();

            // The first of them has shown what the rules make of a still board, and the last one brings all up to date.
            clock.Skip(Math.Min(Math.Min(still, CountStillTicks()), tick - clock.Level.Ticks) - 1);
        }
    }

    public void Step()
    {
        door.Shut();
        try
        {
            clock.Tick();
            for (var i = 0; i < parts.Count; i++)
                parts[i].BoardTick();
        }
        finally
        {
            door.Open();
        }
    }

    private int CountStillTicks()
    {
        for (var i = 0; i < parts.Count; i++)
            if (!parts[i].IsStill)
                return 0;
        return clock.CountFreeTicks();
    }
}

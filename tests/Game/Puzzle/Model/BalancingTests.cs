/*
 * Checks where bullets are taken from when the board must be balanced: holder, queue, treadmill
 * and, last, the flying propeller. Most tests go through `Deduct`, which takes one bullet per call
 * and hands over the board, which records whoever is destroyed, and the test class itself, which
 * names the active propeller. The last test calls the bulk methods, which take several bullets
 * from one place and destroy nobody.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class BalancingTests : IActivePropellerProvider
{
    private const int Red = 0, Blue = 1, Pixel = 2;

    private readonly ShooterBoard _board = new();

    /// <summary>
    /// Cells of colour `Pixel` are served by red shooters. `Deduct` asks for `Pixel`, so it finds
    /// anything only by way of this mapping.
    /// </summary>
    public BalancingTests() => _board.State.SetColorMappings(new Dictionary<int, HashSet<int>>(), new Dictionary<int, int> { [Pixel] = Red });

    /// <summary>
    /// At -1 no propeller is flying; a test sets an entity's id to launch one.
    /// </summary>
    public int ActivePropellerEntityId { get; private set; } = -1;

    public bool PropellerBypassLockChecks => false;

    [Fact]
    public void Bullets_are_taken_from_holder_queue_and_treadmill_in_turn()
    {
        // The joker is red and has bullets, but `skipJokers` passes it over, so its 5 must still
        // be there at the end.
        var joker = _board.Held(Red, 5, new JokerComponent());
        // The jelly currently shows blue, with red only as a later phase. The first bullet comes
        // out of that later phase, 1 to 0, and its 2 blue bullets stay.
        var phases = new ColorPhasesComponent { Phases = [Phase(Blue, 2), Phase(Red, 1)] };
        var jelly = _board.Held(Blue, 2, phases);
        var (blue, red, riding) = (_board.Shooter(Blue, 4), _board.Shooter(Red, 1), _board.Shooter(Red, 1));
        _board.State.MachineQueue.Add([blue, red]);
        _board.State.TreadmillMachines.Add(riding);

        Assert.True(Deduct());
        Assert.Equal((0, 2), (phases.Phases[1].HitsCount, _board.Bullets(jelly)));
        Assert.True(Deduct());
        Assert.Equal([$"{red} Normal"], _board.Destroyed);
        Assert.True(Deduct());
        // The emptied treadmill shooter stays in the list with 0 bullets, whereas the emptied
        // queue shooter before it was destroyed.
        Assert.Equal([riding], _board.State.TreadmillMachines);
        Assert.Equal(0, _board.Bullets(riding));
        Assert.False(Deduct());
        Assert.Equal((5, 4), (_board.Bullets(joker), _board.Bullets(blue)));
    }

    [Fact]
    public void The_queue_gives_row_by_row_and_the_propeller_last()
    {
        var (a, b, flying) = (_board.Shooter(Red, 1), _board.Shooter(Red, 1), _board.Shooter(Red, 1));
        // `b` stands second in its list and `a` third, so `b` goes first although its list comes
        // later: depth counts before the order of lists.
        _board.State.MachineQueue.AddRange([[_board.Shooter(Blue, 1), _board.Shooter(Blue, 1), a], [_board.Shooter(Blue, 1), b]]);

        Assert.True(Deduct());
        Assert.True(Deduct());
        Assert.False(Deduct());
        // `flying` had its bullet all along, yet the call above found nothing; it can give only
        // once it is named as the active propeller.
        ActivePropellerEntityId = flying;
        Assert.True(Deduct());

        Assert.Equal([$"{b} Normal", $"{a} Normal", $"{flying} Normal"], _board.Destroyed);
    }

    [Fact]
    public void A_shooter_that_spends_its_phase_takes_the_next_colour()
    {
        // Spending the one red bullet ends the first phase. The second has no hits and is passed
        // over, so the shooter turns blue with 3 bullets and is not destroyed.
        var id = _board.Held(Red, 1, new ColorPhasesComponent { Phases = [Phase(Red, 1), Phase(Red, 0), Phase(Blue, 3)] });
        VedevIvuveShooterColorLayerChangedPayload? heard = null;
        void Hear(VedevIvuveShooterColorLayerChangedPayload payload) => heard = payload;
        SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>().Subscribe(id, Hear);

        Assert.True(Deduct());

        SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>().Unsubscribe(id, Hear);
        Assert.Equal(new(Red, Blue), heard);
        Assert.Equal(3, _board.Bullets(id));
        Assert.Empty(_board.Destroyed);
    }

    [Fact]
    public void Many_bullets_are_taken_at_once_and_nobody_is_destroyed()
    {
        var (joker, held) = (_board.Held(Red, 5, new JokerComponent()), _board.Held(Red, 2));
        var (a, b) = (_board.Shooter(Red, 3), _board.Shooter(Red, 3));
        _board.State.MachineQueue.AddRange([[_board.Shooter(Blue, 1), a], [b]]);

        // Asked for 4, the holder yields only the 2 of `held`, and the return value tells how many
        // were really taken.
        Assert.Equal(2, ShootersDeductBalancingUtility.DeductFromHolder(_board.State, Red, 4, skipJokers: true));
        // `b` is in the front row and gives all 3, then `a` behind it gives 1 and keeps 2.
        // Shooters left at 0 are not destroyed here.
        Assert.Equal(4, ShootersDeductBalancingUtility.DeductFromQueue(_board.State, Red, 4, skipJokers: true));
        Assert.Equal(0, ShootersDeductBalancingUtility.DeductFromExtraHolder(_board.State, Red, 4, skipJokers: true));
        Assert.Equal((5, 0, 2, 0), (_board.Bullets(joker), _board.Bullets(held), _board.Bullets(a), _board.Bullets(b)));
        Assert.Empty(_board.Destroyed);
    }

    private static ColorPhase Phase(int color, int hits) => new() { ColorIndex = color, HitsCount = hits };

    private bool Deduct() => ShootersDeductBalancingUtility.TryDeductSingleBullet(_board.State, Pixel, _board, skipJokers: true, this);
}

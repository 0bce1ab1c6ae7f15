/*
 * Checks which shooters in the holder are merged by colour, which one of them survives and in what
 * order the merges are reported. Held puts shooters into the holder of a ShooterBoard and Glue
 * ties some into a group; Merge then changes that board and returns pairs of a target and the ids
 * merged into it. The asserts that follow read the bullets, the holder and the list of destroyed
 * shooters off the same board, so they have to come after Merge.
 */
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class MergeTests
{
    private const int Red = 0, Blue = 1, Green = 2;

    private readonly ShooterBoard _board = new();

    [Fact]
    public void Loose_shooters_of_one_colour_become_one()
    {
        // The joker has the same colour as the first two but takes no part in the merge and keeps
        // its 2 bullets.
        var (first, second, other, joker) = (
            _board.Held(Red, 3), _board.Held(Red, 5), _board.Held(Blue, 0), _board.Held(Red, 2, new JokerComponent()));
        Assert.True(HasOptions());

        Assert.Equal([(first, [second])], Merge());

        Assert.Equal((8, 2), (_board.Bullets(first), _board.Bullets(joker)));
        // The merged shooter goes with the reason Merger. The blue one had no bullets and nobody
        // to fill it, so it goes as well, with the reason None.
        Assert.Equal([$"{second} Merger", $"{other} None"], _board.Destroyed);
        Assert.False(HasOptions());
    }

    [Fact]
    public void An_empty_shooter_takes_the_bullets_before_one_that_has_some()
    {
        var (full, empty) = (_board.Held(Red, 4), _board.Held(Red, 0));

        // The target is normally the earlier shooter; here the later one wins because it is empty,
        // and so it survives with 4 bullets.
        Assert.Equal([(empty, [full])], Merge());

        Assert.Equal(4, _board.Bullets(empty));
    }

    [Fact]
    public void A_glued_group_of_mixed_colours_is_filled_and_stays()
    {
        var (a, b, c, d, e) = (
            _board.Held(Red, 2), _board.Held(Blue, 1), _board.Held(Red, 3), _board.Held(Blue, 4), _board.Held(Green, 5));
        _board.Glue(a, b);
        Assert.True(HasOptions());

        // Each member of the group takes the loose shooter of its own colour: 2 + 3 for red and 1
        // + 4 for blue. Green has no partner and keeps its 5.
        Assert.Equal([(a, [c]), (b, [d])], Merge());

        Assert.Equal([5, 5, 5], new[] { a, b, e }.Select(_board.Bullets));
        Assert.Equal([a, b, e], _board.State.MachineHolder);
        Assert.False(HasOptions());
    }

    [Fact]
    public void Of_two_mixed_groups_the_one_with_an_empty_shooter_stays()
    {
        var broken = new[] { _board.Held(Red, 1), _board.Held(Blue, 1) };
        var chain = new[] { _board.Held(Red, 0), _board.Held(Green, 7) };
        _board.Glue(broken);
        _board.Glue(chain);

        // Both groups hold a red, and the one whose red has 0 bullets is kept whole. The other
        // loses its red and leaves its blue behind in the holder.
        Assert.Equal([(chain[0], [broken[0]])], Merge());

        Assert.Equal([broken[1], .. chain], _board.State.MachineHolder);
    }

    [Fact]
    public void Two_of_a_colour_in_the_chain_merge_after_the_first_was_filled()
    {
        var (first, second, blue, loose) = (_board.Held(Red, 1), _board.Held(Red, 2), _board.Held(Blue, 3), _board.Held(Red, 4));
        _board.Glue(first, second, blue);

        // The loose shooter is merged before the chain's own second red, and the order of the
        // results shows it: 1 + 4 + 2 = 7.
        Assert.Equal([(first, [loose]), (first, [second])], Merge());

        Assert.Equal(7, _board.Bullets(first));
        Assert.Equal([first, blue], _board.State.MachineHolder);
    }

    [Fact]
    public void Loose_shooters_go_to_the_one_of_the_chain_that_remains()
    {
        var (red, filled, empty, loose) = (_board.Held(Red, 1), _board.Held(Blue, 2), _board.Held(Blue, 0), _board.Held(Blue, 4));
        _board.Glue(red, filled, empty);

        // Of the two blues in the chain the empty one will remain, so the loose 4 go straight to
        // it and the filled one follows: 0 + 4 + 2 = 6.
        Assert.Equal([(empty, [loose]), (empty, [filled])], Merge());

        Assert.Equal(6, _board.Bullets(empty));
    }

    [Fact]
    public void A_jelly_with_colours_left_keeps_them_when_its_group_is_taken_apart()
    {
        var later = new ColorPhasesComponent { Phases = [new() { HitsCount = 2 }, new() { ColorIndex = Blue, HitsCount = 3 }] };
        var (jelly, glued, loose) = (_board.Held(Red, 2, later), _board.Held(Red, 1), _board.Held(Red, 4));
        _board.Glue(jelly, glued);

        // The jelly is red as well, but it still has a blue phase to come, so it neither gives nor
        // takes bullets. The loose shooter goes to its neighbour instead: 1 + 4 = 5.
        Assert.Equal([(glued, [loose])], Merge());

        Assert.Equal((2, 5), (_board.Bullets(jelly), _board.Bullets(glued)));
    }

    private bool HasOptions() => VedevIvuveMergeUtility.HasMergeOptions(_board.State, _board);

    private IEnumerable<(int, int[])> Merge() => VedevIvuveMergeUtility.MergeMachinesByColor(_board.State, _board, _board)
        .Select(merge => (merge.TargetMachineId, merge.MergedMachineIds.ToArray()));
}

/*
 * Checks how a level layout is asked about its blockers and colours. The first test builds one
 * element out of component names, runs the layout's finders over it and compares the names of
 * those that found it. The second holds unlock conditions against shooters from a ShooterBoard and
 * against a bare colour index, and the third turns colour names into indexes of a level's palette.
 * The tests share no state, so their order does not matter.
 */
using Newtonsoft.Json;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class LayoutQueryTests
{
    // Each element has the group 5 and, after it, a second one that does not count.
    [Theory]
    [InlineData("shooter", "", "connected")]
    [InlineData("shooter", "locked blocker_view:Crate", "crate")]
    [InlineData("shooter", "locked extra_layer_view_component:Ice", "ice")]
    [InlineData("shooter", "locked blocker_view:Crate extra_layer_view_component:Ice", "crate")]
    [InlineData("pair_shooter", "locked blocker_view:Crate", "")]
    [InlineData("pair_shooter", "pair locked blocker_view:Crate", "crate pair")]
    [InlineData("pair_shooter", "pair locked blocker_view:Ice hidden", "hidden ice pair")]
    [InlineData("queue_lock", "locked blocker_view:Weight", "weight")]
    [InlineData("shooter", "toggled_component hidden", "connected hidden jelly")]
    public void Blockers_are_known_by_their_configurations(string type, string configurations, string expected)
    {
        var element = new EntityLayoutData { ElementType = type };
        foreach (var text in $"blocker_group {configurations} blocker_group".Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = text.Split(':');
            // The count is read before the component joins the list, so the leading blocker_group
            // gets 4 + 0 + 1 = 5 and the closing one gets 6 or more. A text without a colon leaves
            // view_type null.
            element.Components.Add(new ComponentData
            {
                Name = parts[0],
                Properties = new() { ["group_id"] = 4 + element.Components.Count + 1, ["view_type"] = parts.ElementAtOrDefault(1) },
            });
        }
        var layout = new VedevIvuveLevelLayout { Entities = [element] };

        var found = new List<string>();
        // Names are appended in the order of the calls below, which is alphabetical, so the
        // expected strings have to list theirs alphabetically too.
        void Note(string name, bool isFound) => found.AddRange(isFound ? [name] : []);
        Note("connected", layout.FindConnectedShooterGroupIds() is [5]);
        Note("crate", layout.FindCrateGroupIds() is [5]);
        Note("hidden", layout.FindHiddenShooters().Count == 1);
        Note("ice", layout.FindIceCubeGroupIds() is [5]);
        Note("jelly", layout.FindLockedJellyEntities().Count == 1);
        Note("pair", layout.FindPairShooterEntities().Count == 1);
        Note("weight", layout.FindWeightGroupIds() is [5]);
        Assert.Equal(expected, string.Join(' ', found));
    }

    [Fact]
    public void Any_colour_is_written_differently_for_shooters_and_cells()
    {
        var board = new ShooterBoard();
        var shooter = board.World.GetEntity(board.Shooter(3, 1))!;
        var joker = board.World.GetEntity(board.Shooter(0, 1, new JokerComponent()))!;
        UnlockConditionData Queue(int color) => new() { ColorIndex = color };
        UnlockConditionData Cells(int color) => new() { ColorIndex = color, Condition = UnlockConditionType.DestroyCells };

        // For the queue both -2 and -1 stand for any colour, 3 matches the shooter's own and 4
        // does not. The joker below has colour 0 and still satisfies 4.
        Assert.Equal([true, true, true, false], new[] { -2, -1, 3, 4 }.Select(color => Queue(color).MatchesQueueRemovedShooter(shooter)));
        Assert.True(Queue(4).MatchesQueueRemovedShooter(joker));
        Assert.False(Cells(-1).MatchesQueueRemovedShooter(shooter));
        // For cells only -1 means any colour; -2 matches nothing here. The line above and the line
        // below show that a condition of one kind does not answer for the other, even when the
        // colour fits.
        Assert.Equal([false, true, true, false], new[] { -2, -1, 3, 4 }.Select(color => Cells(color).MatchesDestroyedCell(3)));
        Assert.False(Queue(3).MatchesDestroyedCell(3));
    }

    [Fact]
    public void Colour_names_become_indexes_of_the_level()
    {
        var logger = new RecordingLogger();
        var mapping = new Dictionary<string, HashSet<string>>
        {
            ["red"] = ["red", "pink", "plum"], ["blue"] = ["blue"], ["green"] = ["blue"], ["pink"] = ["teal"],
        };

        var mappings = ColorMappingUtility.BuildColorMappings(["red", "blue", "pink"], mapping, logger);

        // The level has red at 0, blue at 1 and pink at 2. Red keeps 0 and 2 because plum is not
        // in the level, green is left out for the same reason, and pink gets no entry because its
        // only target, teal, is missing.
        Assert.Equal("""{"0":[0,2],"1":[1]}""", JsonConvert.SerializeObject(mappings.MachineToPixels));
        Assert.Equal("""{"0":0,"2":0,"1":1}""", JsonConvert.SerializeObject(mappings.PixelToMachine));
        Assert.Equal(["Built color mappings: 2 machine colors, 3 pixel colors"], logger.Lines);
        Assert.Equal([0, -1], new[] { 2, 3 }.Select(pixel => ColorMappingUtility.GetMachineColorForPixelColor(mappings.PixelToMachine, pixel)));
        Assert.Equal(["pink", "unknown", "unknown"], new[] { 2, 3, -1 }.Select(i => ColorMappingUtility.GetColorName(["red", "blue", "pink"], i)));
    }
}

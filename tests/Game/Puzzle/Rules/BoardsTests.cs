/*
 * Reads each board file in the two content folders with the same strict reader that refuses broken
 * boards, and checks them in two ways. Together they must contain the listed kinds of element and
 * blocker, so that the solving test really meets them. One by one they must pass BoardRules, be
 * solved within a time limit, and be won again by playing the found taps from a fresh start.
 */
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Game.Tests.Puzzle.Rules;

/// <summary>The boards that ship with the game.</summary>
public sealed class BoardsTests
{
    private static readonly VedevIvuveConfiguration Configuration = VedevIvuveConfiguration.Load();

    /// <summary>
    /// The names carry their folder, as in "boards/13-apple", and leave out the extension, which
    /// Read puts back. Ordinal order doesn't depend on the machine's culture.
    /// </summary>
    public static TheoryData<string> Boards
        => [.. from folder in (string[])["boards", "daily-boards"]
               from file in Directory.GetFiles(ContentFolder.File(folder), "*.json").Order(StringComparer.Ordinal)
               select $"{folder}/{Path.GetFileNameWithoutExtension(file)}"];

    [Fact]
    public void Everything_that_a_board_can_have_is_met_on_the_way()
    {
        var elements = Boards.SelectMany(board => Read(board.Data).Entities).ToList();
        var types = elements.Select(element => element.ElementType).ToHashSet();
        string[] expected =
        [
            ElementTypes.GateCell, ElementTypes.AccordionCell, ElementTypes.MergedCell, ElementTypes.ColorChangingCell,
            ElementTypes.Chain, ElementTypes.RemovableWall, ElementTypes.BlockedArea, ElementTypes.CupcakeTray, ElementTypes.Ufo, ElementTypes.Cow,
            ElementTypes.Key, ElementTypes.RemovableWallKey, ElementTypes.QueueLock, ElementTypes.NestingJelly, ElementTypes.PairShooter,
        ];
        // Except leaves the expected types that no board has, so a failure shows which are
        // missing.
        Assert.Empty(expected.Except(types));
        Assert.Contains(elements, element => element.IsIceBlocker());
        Assert.Contains(elements, element => element.IsCrateBlocker());
        Assert.Contains(elements, element => element.IsWeightBlocker());
        Assert.Contains(elements, element => element.IsLockedJellyBlocker());
        foreach (var type in (string[])[ElementTypes.RegularCell, ElementTypes.Shooter])
            Assert.Contains(elements, element => element.ElementType == type && element.HasComponent(ConfigurationNames.Hidden));
        // A shooter in a group but without a lock is one glued to others; locked ones carry a
        // group id too, for their condition, and mustn't count here.
        Assert.Contains(elements, element => element.ElementType == ElementTypes.Shooter && element.GetGroupId() > 0 && !element.HasComponent(ConfigurationNames.Locked));
    }

    [Theory]
    [MemberData(nameof(Boards))]
    public void Every_board_is_sound_and_can_be_won_without_boosters(string name)
    {
        var layout = Read(name);
        Assert.Empty(BoardRules.Find(layout, Configuration));

        using var run = new LevelRun(new RecordingLogger());
        // Solve gives null when it has no solution to offer. The limit is real time, so a hard
        // board may depend on the machine's speed even with the seed fixed.
        var taps = new Solver(run, layout, seed: 1).Solve(TimeSpan.FromSeconds(30));
        Assert.NotNull(taps);

        // And what is found wins again, from the start.
        run.Start(layout);
        // A duration of zero or less sets no limit of its own, so the replay gets 3600 seconds.
        // Otherwise the taps must win within the board's own time.
        run.Play(taps, untilTime: layout.Duration > 0 ? layout.Duration : 3600);
        Assert.Equal(LevelResult.Won, run.Result);
    }

    private static VedevIvuveLevelLayout Read(string name)
        => BoardDocument.Read(File.ReadAllText(ContentFolder.File($"{name}.json")), name, Configuration);
}

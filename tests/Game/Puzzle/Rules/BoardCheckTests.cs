/*
 * Damages boards in one place at a time and checks how each slip is met. What can't be played must
 * be refused by BoardDocument.Read with an InvalidDataException that names the place; a slip that
 * does no harm gets through, is reported by BoardRules.Find and is then played in a LevelRun. The
 * tests either turn a board into JSON, change a token and read the text again, or build the slip
 * straight into a TestBoard. GoodBoard, FullBoard and the shipped boards are the starting points,
 * and the random tests run on fixed seeds, so a failure can be repeated.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Tools.Boards.Shaking;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class BoardCheckTests
{
    /// <summary>
    /// Loaded once and shared, because xUnit makes a new instance of the class for each case.
    /// </summary>
    private static readonly VedevIvuveConfiguration Configuration = VedevIvuveConfiguration.Load();

    /// <summary>
    /// The cases go from text that is no JSON, through JSON that is no object, to an object with a
    /// wrong version or an unknown colour. The place gets finer on the way: a line, a property,
    /// then an index such as AvailableColors[1], which is "teal", counted from 0.
    /// </summary>
    [Theory]
    [InlineData("", "there is nothing in it")]
    [InlineData("{\"elements\": [", "Path 'elements', line 1")]
    [InlineData("[1, 2]", "line 1")]
    [InlineData("{\"format_version\": 14}", "format_version 14")]
    [InlineData("{\"format_version\": 13, \"AvailableColors\": [\"red\", \"teal\"]}", "AvailableColors[1]")]
    public void A_text_that_is_no_board_is_refused_with_the_place(string text, string place)
    {
        // Throws wants exactly this type, so an exception of the JSON reader that got out as it is
        // would fail the test.
        var refused = Assert.Throws<InvalidDataException>(() => BoardDocument.Read(text, "level 7", Configuration));
        Assert.StartsWith("level 7: ", refused.Message);
        Assert.Contains(place, refused.Message);
    }

    /// <summary>
    /// The paths count on the order of GoodBoard's layout: its four cells are elements 0 to 3, and
    /// elements[4] is the head of the first queue, at 0, 100. Moving a cell to x 900 makes the
    /// board 901 wide, since x starts at 0, and its two rows give "901 x 2".
    /// </summary>
    [Theory]
    [InlineData("elements[1].configurations[0].color_index", "9", "colour 9")]
    [InlineData("elements[1].position.x", "0", "it lies where elements[0]")]
    [InlineData("elements[1].position.x", "900", "901 x 2")]
    [InlineData("elements[4].position", "null", "no position")]
    [InlineData("shootersQueueColumns", "1000000000", "shootersQueueColumns: 1000000000")]
    [InlineData("elements[4].configurations[0]", "{\"name\": \"unlock\"}", "elements[4] (shooter at 0, 100): it can't have 'unlock'")]
    [InlineData("elements[4].configurations[0]", "{\"name\": \"blocker_view\", \"view_type\": \"Gate\"}", "looks like its blocker_view")]
    [InlineData("elements[0].configurations[0]", "{\"name\": \"damage\", \"damage_type\": 99}", "its damage can't be read")]
    [InlineData("elements", "[]", "there is no cell to clear")]
    public void A_broken_element_is_named(string path, string value, string message)
    {
        var document = JObject.Parse(Json.Write(GoodBoard().Layout()));
        // The value is parsed as JSON, so a text among the cases needs its own quotes, while null
        // and numbers go in bare. A path that finds nothing ends the test here with a null
        // reference, before the reader is asked.
        document.SelectToken(path)!.Replace(JToken.Parse(value));
        Assert.Contains(message, Assert.Throws<InvalidDataException>(() => BoardDocument.Read(document.ToString(), "", Configuration)).Message);
    }

    /// <summary>
    /// A slip is a small command, told by its first character: + adds a configuration, - removes
    /// the first one of that name, = changes the element type, and x sets the column. So
    /// "x-2147483648" puts the element at the lowest int, where careless arithmetic on the column
    /// would overflow.
    /// </summary>
    [Theory]
    [InlineData("13-apple", "shooter", "+{name:'blocker_group',group_id:2,sequence_index:0}", "its group 2 is that of elements[")]
    [InlineData("52-elephant", "pair_shooter", "+{name:'shoot',amount:6}", "half of a pair needs")]
    [InlineData("30-burger", "queue_lock", "=pair_shooter", "half of a pair needs")]
    [InlineData("13-apple", "regular_cell", "x-2147483648", "too far out")]
    [InlineData("13-apple", "shooter", "x-2147483648", "too far out")]
    [InlineData("13-apple", "shooter", "-color", "without a colour")]
    [InlineData("13-apple", "merged_cell", "-blocker_group", "without a blocker_group")]
    [InlineData("64-tractor", "accordion_cell", "-blocker_group", "without a blocker_group")]
    [InlineData("43-robot", "color_changing_cell", "-blocker_group", "without a blocker_group")]
    [InlineData("43-robot", "color_changing_cell", "-color_phases", "it needs color_phases")]
    [InlineData("59-fruit-basket", "cupcake_tray", "-multi_color", "without cupcakes")]
    [InlineData("59-fruit-basket", "cupcake_tray", "-blocker_group", "without a blocker_group")]
    [InlineData("13-apple", "shooter", "+{name:'pair',side:'left'}", "it can't have 'pair'")]
    public void A_slip_that_would_crash_or_never_end_is_refused_with_its_element(string board, string type, string slip, string message)
    {
        var document = Shipped(board);
        var elements = (JArray)document["elements"]!;
        // The first element of the type is the one that gets the slip, so the board must have one,
        // or First throws.
        var element = elements.First(element => (string?)element["element_type"] == type);
        var parts = (JArray)element["configurations"]!;
        switch (slip[0])
        {
            // Json.NET also takes single quotes and bare names, which keeps the cases above
            // readable.
            case '+': parts.Add(JObject.Parse(slip[1..])); break;
            case '-': parts.First(part => (string?)part["name"] == slip[1..]).Remove(); break;
            case '=': element["element_type"] = slip[1..]; break;
            default: element["position"]!["x"] = JToken.Parse(slip[1..]); break;
        }

        var refusal = Assert.Throws<InvalidDataException>(() => BoardDocument.Read(document.ToString(), board, Configuration)).Message;
        // The index is looked up in the changed document, which is also the text that was read.
        // The slips alter an element in place and never move it in the array, so the number fits
        // the one in the refusal.
        Assert.StartsWith($"{board}: elements[{elements.IndexOf(element)}] ", refusal);
        Assert.Contains(message, refusal);
    }

    /// <summary>The check tells the board's maker of the slip.</summary>
    [Theory]
    [InlineData("elements[0].element_type", "\"bomb\"", "elements[0] (bomb at 0, 1): the game leaves it out")]
    [InlineData("elements[5].position.x", "3", "elements[5] (shooter at 3, 99): the game leaves it out")]
    [InlineData("elements[0].configurations", "[{\"name\":\"color\",\"color_index\":0},{\"name\":\"blocker_group\",\"group_id\":0}]", "a regular cell joins no group")]
    public void A_slip_that_does_no_harm_plays(string path, string value, string hint)
    {
        var document = JObject.Parse(Json.Write(GoodBoard().Layout()));
        document.SelectToken(path)!.Replace(JToken.Parse(value));
        // Read must not throw here; that the board is accepted is half of what the test checks.
        var layout = BoardDocument.Read(document.ToString(), "", Configuration);
        Assert.Contains(BoardRules.Find(layout, Configuration), problem => problem.Contains(hint));
        // There is no assertion on the outcome: three seconds of play, with one tap, only have to
        // pass without an exception.
        using var run = new LevelRun(new RecordingLogger());
        run.Start(layout);
        run.TapQueue(0);
        run.RunUntil(3);
    }

    /// <summary>
    /// The first column always holds group 1 before group 2. With (1, 2) the second column has the
    /// same order, so both members of group 1 stand in front together. With (2, 1) group 1 waits
    /// behind group 2 in one column and group 2 behind group 1 in the other, so neither can ever
    /// go.
    /// </summary>
    [Theory]
    [InlineData(1, 2, false)]
    [InlineData(2, 1, true)]
    public void Glued_groups_that_cross_leave_no_first_move(int first, int second, bool isRefused)
    {
        var board = new TestBoard("RR", "RR");
        foreach (var groups in (int[][])[[1, 2], [first, second]])
        {
            var column = board.Column();
            // The front of a column has the highest y: row 0 lies at 100 and row 1 behind it at
            // 99.
            for (var row = 0; row < groups.Length; row++)
                board.Add("shooter", column, 100 - row, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 },
                    new { name = "blocker_group", group_id = groups[row], sequence_index = column });
        }
        // FindRefusals lists the reasons where Read would throw, so the case that is fine can be
        // checked by the same line.
        Assert.Equal(isRefused, BoardDocument.FindRefusals(board.Layout(), Configuration).Exists(refusal => refusal.Contains("its turn never comes")));
    }

    [Fact]
    public void A_hidden_shooter_first_in_line_is_reported_but_plays()
    {
        // At 101 the new shooters stand before the queues, which begin at 100. Both columns get
        // the same shooter but for "hidden", and Single below makes sure that this one difference
        // is all that is reported.
        var board = GoodBoard().Add("shooter", 0, 101, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 }, new { name = "hidden" })
            .Add("shooter", 1, 101, new { name = "color", color_index = 0 }, new { name = "shoot", amount = 1 });
        Assert.Contains("first in line", Assert.Single(Problems(board)));
        Assert.Empty(BoardDocument.FindRefusals(board.Layout(), Configuration));
    }

    [Theory]
    [InlineData("13-apple")]
    [InlineData("30-burger")]
    [InlineData("53-unicorn")]
    public void A_board_changed_at_random_is_refused_or_played_to_an_end(string board)
    {
        using var run = new LevelRun(new RecordingLogger());
        var (shaker, document) = (new Shaker(run), Shipped(board));
        // ToList runs the 40 shakes once; without it each of the two assertions would play them
        // again. They share one run, so each shake also follows on what the last one left.
        var shaken = Enumerable.Range(1, 40).Select(seed => shaker.Shake(document, seed)).ToList();
        Assert.DoesNotContain(shaken, one => one.Trouble != null);
        // Without an accepted board the test would pass on refusals alone and never see a game
        // played.
        Assert.Contains(shaken, one => one.WasAccepted);
    }

    [Fact]
    public void A_good_board_has_no_problems_and_a_bad_one_names_each()
    {
        // Problems first makes sure that a board has no faults, so each board here is well formed
        // and only its play is wrong.
        Assert.Empty(Problems(GoodBoard()));
        Assert.Contains(Problems(new TestBoard("RR").Queue("R2")), problem => problem.Contains("plays by itself"));
        // Two red cells need two bullets, and the queue brings one.
        Assert.Contains(Problems(new TestBoard("RR").Queue("R1").Fillers()), problem => problem.Contains("red: 1 bullets are too few"));
        // Group 4 has neither a condition nor a key here, so nothing could open the lock, nor the
        // chain in the next case.
        Assert.Contains(Problems(GoodBoard().Add("queue_lock", 1, 200, new { name = "blocker_group", group_id = 4 })),
            problem => problem.Contains("it never opens"));
        Assert.Contains(Problems(GoodBoard().Add("chain", 0, 0, new { name = "blocker_group", group_id = 4 })),
            problem => problem.Contains("there is no key for group 4"));
        Assert.Contains(Problems(GoodBoard().Add("regular_cell", 0, 2)), problem => problem.Contains("without a colour"));
        Assert.Contains(Problems(GoodBoard().Queue("R0")), problem => problem.Contains("without a bullet"));
        // The other way round: a condition for group 6, which no element belongs to.
        Assert.Contains(Problems(GoodBoard().Condition(6, UnlockConditionType.DestroyCells, 1)), problem => problem.Contains("nothing that it opens"));
    }

    // Even a draft that no player would get can be started and played, however odd.
    [Fact]
    public void A_damaged_document_is_refused_or_plays()
    {
        // The fixed seed repeats the same damage in the same order. The taps below draw from it
        // too, so an added or dropped call to random changes all that follows.
        var random = new Random(5);
        var original = JObject.Parse(Json.Write(FullBoard().Layout()));
        // The undamaged board must be free of faults, or refusals could come from the board itself
        // and not from the damage.
        Assert.Empty(BoardFaults.Find(FullBoard().Layout(), Configuration));
        // Wrong kinds, edge numbers and empty containers, but also values that fit in some places,
        // such as 3 or "Crate", so that part of the damage gets past the reader.
        JToken[] values = [JValue.CreateNull(), -1, 0, 3, 1_000_000_000, "", "Crate", true, new JArray(), new JObject(), new JArray(JValue.CreateNull())];
        using var run = new LevelRun(new RecordingLogger());
        var played = 0;
        for (var i = 0; i < 1500; i++)
        {
            var document = (JObject)original.DeepClone();
            // Properties are left out because an object holds only properties, and putting a bare
            // value in place of one would throw. Their values stay in the list, whole arrays and
            // objects among them.
            var tokens = document.Descendants().Where(token => token is not JProperty && token.Parent != null).ToList();
            var damaged = tokens[random.Next(tokens.Count)];
            // The path is taken before Replace, since a token that is cut off from its document no
            // longer knows where it was.
            var (path, value) = (damaged.Path, values[random.Next(values.Length)]);
            damaged.Replace(value.DeepClone());
            VedevIvuveLevelLayout layout;
            try
            {
                layout = BoardDocument.ReadDraft(document.ToString(), "", Configuration);
            }
            catch (InvalidDataException)
            {
                // A refusal is a proper answer. Any other exception from the reader isn't caught
                // and fails the test.
                continue;
            }

            try
            {
                run.Start(layout);
                run.TapQueue(random.Next(6));
                run.RunUntil(3);
                played++;
            }
            catch (Exception problem)
            {
                // Names the damage along with the exception, so the case can be rebuilt by hand.
                Assert.Fail($"{path} = {value}: {problem}");
            }
        }
        // At least 301 of the 1500 documents must be played; a reader that refused nearly
        // everything would otherwise pass.
        Assert.True(played > 300);
    }

    private static JObject Shipped(string board) => JObject.Parse(File.ReadAllText(ContentFolder.File($"boards/{board}.json")));

    /// <summary>
    /// The bullets match the cells, two for red and two for blue, and the green shooters have no
    /// cell to hit. Tests address its elements by index, so a change of cells or queues here shifts
    /// their paths.
    /// </summary>
    private static TestBoard GoodBoard() => new TestBoard("RR", "BB").Queue("R2 G1 G1 G1").Queue("B2 G1 G1");

    /// <summary>
    /// Brings many kinds of element and configuration together, so that random damage can reach
    /// each of them. It has to stay free of faults, but needn't be a board that can be won.
    /// </summary>
    private static TestBoard FullBoard()
    {
        var size = new { name = "size", size = new { x = 2, y = 1 } };
        var board = new TestBoard("RRRR", "BBBB", "RRRR").Queue("R4 B2 R4").Fillers();
        var column = board.Column();
        var color = new { name = "color", color_index = 0 };
        var shoot = new { name = "shoot", amount = 2 };
        // Group ids tie the parts together: the key targets the chain's group 5, and the cow's
        // holder lock waits for the ufo's group 9. A new element needs an id of its own, or it
        // joins another one's group.
        board.Add("chain", 0, 0, size, new { name = "blocker_group", group_id = 5 }, color)
            .Add("removable_wall", 0, 3, size, new { name = "blocker_group", group_id = 6 }, color)
            .Add("blocked_area", 2, 0, size, new { name = "blocker_group", group_id = 7 })
            .Add("cupcake_tray", 0, 1, size, new { name = "blocker_group", group_id = 8 }, new { name = "multi_color", color_indexes = new[] { 0, 3 } })
            .Add("ufo", 2, 3, size, new { name = "blocker_group", group_id = 9 }, new { name = "collectable", collection_method = "clear_line_to_edge" })
            .Add("cow", 0, 0, new { name = "holder_lock", unlock_method = "collectable", unlock_group_id = 9 })
            .Add("merged_cell", 0, 4, color, new { name = "blocker_group", group_id = 10 }, new { name = "health", health = 2 })
            .Add("color_changing_cell", 1, 4, new { name = "blocker_group", group_id = 11 },
                new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 1 }, new { color_index = 3, hits = 1 } } })
            .Add("key", column, 100, new { name = "unlock", target_group_id = 5 })
            .Add("shooter", column, 99, color, shoot, new { name = "locked" }, new { name = "blocker_group", group_id = 12 },
                new { name = "extra_layer_view_component", view_type = "Crate" })
            .Add("queue_lock", column, 98, new { name = "blocker_group", group_id = 13 })
            .Add("nesting_jelly", column, 97, new { name = "color_phases", phases = new[] { new { color_index = 0, hits = 1 }, new { color_index = 3, hits = 1 } } })
            .Add("pair_shooter", column, 96, new { name = "pair", side = "left" }, new { name = "shoot", amount = 0 })
            .Add("shooter", column, 95, color, shoot, new { name = "toggled_component", is_locked = true });
        // Gives the locked shooter (12) and the queue lock (13) their conditions; the blocked area
        // (7) gets its own below.
        for (var id = 12; id < 14; id++)
            board.Condition(id, UnlockConditionType.RemoveMachinesFromQueue, 1);
        return board.Condition(7, UnlockConditionType.DestroyCells, 2);
    }

    /// <summary>
    /// Rules are only asked about a layout without faults, so a test can't take a malformed board
    /// for a badly designed one.
    /// </summary>
    private static List<string> Problems(TestBoard board)
    {
        Assert.Empty(BoardFaults.Find(board.Layout(), Configuration));
        return BoardRules.Find(board.Layout(), Configuration);
    }
}

/*
 * Checks the layout document from JSON to a board that can be played. The tests read small
 * documents through Read, look at what became of missing, unknown or ill-typed values, and change
 * a clone to see that the source stays as it was. The last test passes a layout through the
 * serializer and compares its two flags with what the logger recorded. xUnit creates the class
 * anew for each case, so the logger starts out without lines from another one.
 */
using Newtonsoft.Json;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class LayoutTests
{
    private readonly RecordingLogger _logger = new();

    [Fact]
    public void A_document_is_read_leniently()
    {
        var layout = Read("""
            {
              "format_version": 13, "gridWidth": 4, "grid_height": 9, "unheard_of": true, "AvailableColors": ["red"],
              "elements": [
                { "element_type": "shooter", "position": { "x": 2 }, "configurations": [
                  { "name": "blocker_group", "group_id": 4, "text": "seven", "word": 7 } ] },
                { "element_type": "cow", "configurations": null }
              ],
              "UnlockConditions": [{ "id": 7, "condition": "DestroyCells", "goal": 4 }, { "condition": 1 }]
            }
            """);

        // Names are matched without regard to case, so gridWidth is taken, but grid_height is not
        // the name of GridHeight, which stays 0. The unknown unheard_of is passed over without an
        // error.
        Assert.Equal((13, 4, 0), (layout.FormatVersion, layout.GridWidth, layout.GridHeight));
        var shooter = layout.Entities[0];
        Assert.Equal((2, 0, 1, 1), (shooter.Position!.X, shooter.Position.Y, shooter.SizeX, shooter.SizeY));
        var group = Assert.Single(shooter.Components);
        Assert.Equal(4, group.GetProperty("group_id", -1));
        Assert.Equal(-1, group.GetProperty("sequence_index", -1));
        // A property that is absent or cannot be turned into the wanted type yields the fallback:
        // "seven" is no number and gives -1. The number 7 does become the string "7".
        Assert.Equal(-1, group.GetProperty("text", -1));
        Assert.Equal("7", group.GetProperty("word", ""));
        Assert.Empty(layout.Entities[1].Components);
        // The first condition gives its kind by name and the second by the number 1; both are
        // accepted.
        Assert.All(layout.UnlockConditions, condition => Assert.Equal(UnlockConditionType.DestroyCells, condition.Condition));
        Assert.Equal(-1, layout.UnlockConditions[0].ColorIndex);
        // Leniency ends at a null for a plain number, which throws instead of becoming 0.
        Assert.Throws<JsonSerializationException>(() => Read("""{ "GridWidth": null }"""));
    }

    [Fact]
    public void A_copy_can_be_changed_without_touching_the_original()
    {
        var layout = Read("""
            { "AvailableColors": ["red"], "elements": [{ "position": { "x": 1 }, "configurations": [{ "name": "a", "b": 1 }] }],
              "UnlockConditions": [{ "id": 7 }] }
            """);
        // Progress is set in code here, not read from the document, so this shows that a clone
        // carries over the running state and then counts on its own.
        layout.UnlockConditions[0].Progress.Value = 3;

        var copy = layout.Clone();
        copy.AvailableColors.Clear();
        copy.Entities[0].Position!.X = 9;
        copy.Entities[0].Components[0].Properties["b"] = 2;
        Assert.Equal(3, copy.UnlockConditions[0].Progress.Value);
        copy.UnlockConditions[0].Progress.Value = 4;

        Assert.Equal(["red"], layout.AvailableColors);
        Assert.Equal(1, layout.Entities[0].Position!.X);
        Assert.Equal(1, layout.Entities[0].Components[0].GetProperty("b", 0));
        Assert.Equal(3, layout.UnlockConditions[0].Progress.Value);
    }

    [Theory]
    [InlineData("""{ "AvailableColors": ["red", "blue"] }""", true, false, "")]
    [InlineData("""{ "AvailableColors": ["red", "teal", "plum"] }""", false, false,
        "Color: teal at level: 12 does not exist in the configuration.|Color: plum at level: 12 does not exist in the configuration.")]
    [InlineData("""{ "AvailableColors": null }""", true, true, "Object reference not set to an instance of an object.")]
    [InlineData("null", true, true, "Failed to deserialize VedevIvuveLevelLayout, result was null")]
    public void Only_a_layout_of_known_colours_is_played(string json, bool isSupported, bool isInvalid, string errors)
    {
        // The layout may be null here, as in the last case, where the JSON text is itself null.
        // The serializer then logs and raises a flag instead of throwing.
        var serializer = new VedevIvuveLayoutDataSerializer(VedevIvuveConfiguration.Load(), _logger, 1, 13);

        var board = (VedevIvuveBoardLayoutData)serializer.Deserialize(12, JsonConvert.DeserializeObject<VedevIvuveLevelLayout>(json));

        Assert.Equal((isSupported, isInvalid), (board.IsVersionSupported, board.IsSerializationInvalid));
        // An unknown colour clears IsVersionSupported, while a null layout or colour list sets
        // IsSerializationInvalid. Either one makes the contents invalid, and then the board
        // carries no layout.
        Assert.Equal(isSupported && !isInvalid, board.ContentsValid);
        Assert.Equal(board.ContentsValid, board.VedevIvuveLayout != null);
        Assert.Equal(errors, string.Join('|', _logger.Lines));
    }

    private static VedevIvuveLevelLayout Read(string json) => JsonConvert.DeserializeObject<VedevIvuveLevelLayout>(json)!;
}

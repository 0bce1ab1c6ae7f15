/*
 * Checks the settings the puzzle reads from files. One test loads the real configuration and looks
 * up its colours; the other feeds `SettingsFile.Read` short texts, good and broken, and demands
 * that an error name both the file and the culprit.
 */
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Tests.Puzzle.Model;

public sealed class ConfigurationTests
{
    /// <summary>
    /// The position in this list is the colour's number in the mapping below.
    /// </summary>
    private static readonly string[] ColorIds = ["red", "yellow", "green", "blue", "violet", "pink", "orange", "white", "ink"];

    [Fact]
    public void Every_shooter_colour_hits_its_own_cells()
    {
        var configuration = VedevIvuveConfiguration.Load();

        var mappings = ColorMappingUtility.BuildColorMappings(
            [.. ColorIds], configuration.ColorConfiguration.GetColorIdMapping(), new RecordingLogger());

        // Each number must map to itself, 0 to 0 up to 8 to 8, so a shooter hits cells of its own
        // colour.
        Assert.Equal(Enumerable.Range(0, ColorIds.Length).ToDictionary(i => i), mappings.PixelToMachine);
        // Comparing by reference tells a colour with its own tones from one that merely got the
        // shared default.
        Assert.All(ColorIds, id => Assert.NotSame(ToneMapColorDefinition.Default, configuration.GetToneMapColors(id)));
        Assert.False(configuration.IsColorExist("Red"));
        Assert.Throws<ArgumentException>(() => configuration.ColorConfiguration.GetPixelColorDefinition("teal"));
    }

    /// <summary>
    /// A null complaint marks the text that must load. Otherwise the message must hold the given
    /// words: the quoted key for one that is missing, unknown or of the wrong form, `Duration` for
    /// a value that parses but is out of range.
    /// </summary>
    [Theory]
    [InlineData("""{ "duration": 0.5, "curve": "outBack", "controlPoint": [0, 1, 2] }""", null)]
    [InlineData("""{ "duration": 0.5 }""", "'curve'")]
    [InlineData("""{ "duration": 0.5, "curve": "sideways" }""", "'curve'")]
    [InlineData("""{ "duration": 0.5, "curve": "linear", "controlPoint": [0, 1] }""", "'controlPoint'")]
    [InlineData("""{ "duration": 0.5, "curve": "linear", "durration": 0.5 }""", "'durration'")]
    [InlineData("""{ "duration": "half", "curve": "linear" }""", "'duration'")]
    [InlineData("""{ "duration": 0, "curve": "linear" }""", "Duration")]
    [InlineData("", "nothing")]
    public void A_typing_error_in_a_settings_file_is_named(string json, string? complaint)
    {
        if (complaint == null)
        {
            var flight = SettingsFile.Read<Flight>(json, "flight.json");
            Assert.Equal(new Vector3(0, 1, 2), flight.ControlPoint);
            // Shows that the name "outBack" in the text really selects that easing.
            Assert.Equal(Easing.At(Ease.OutBack, 0.5f), flight.Curve.Evaluate(0.5f), 0.001);
            return;
        }
        var error = Assert.Throws<InvalidDataException>(() => SettingsFile.Read<Flight>(json, "flight.json"));
        Assert.StartsWith("flight.json: ", error.Message);
        Assert.Contains(complaint, error.Message);
    }
}

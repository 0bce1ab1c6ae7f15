/*
 * Checks the store that keeps a script's values as one JSON text. `Open` builds a map over a
 * stored text and catches what it saves in `_saved`, so a test can compare the two or open the
 * saved text again.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Data;

namespace Oravine.Game.Tests.Events.Scripted;

public sealed class ScriptDataTests
{
    private string? _saved;

    [Fact]
    public void Values_are_stored_as_one_text()
    {
        var data = Open(null);
        data.Write("Score", "3");
        data.Write("score", """{ "at" : "2026-01-05T00:00:00Z" }""");
        // `b` is both written and removed, and the write wins. Removing `Score` leaves `score`, as
        // keys differ by case.
        data.Apply(new() { ["a"] = 1, ["b"] = 2 }, ["b", "Score"]);

        Assert.True(JToken.DeepEquals(JObject.Parse("""{"score":{"at":"2026-01-05T00:00:00Z"},"a":1,"b":2}"""), JObject.Parse(_saved!)));
        // Reading the value back as text shows that the date was not reformatted, which the
        // comparison of parsed objects would miss.
        Assert.Equal("""{"at":"2026-01-05T00:00:00Z"}""", Open(_saved).Read("score"));
    }

    [Theory]
    [InlineData("NaN", "DynamicMiniGame state numbers must be finite.")]
    [InlineData("[1 /* one */]", "DynamicMiniGame state accepts only JSON values.")]
    [InlineData("1 2", "Unexpected trailing JSON data.")]
    [InlineData("""{"a":1,"a":2}""", null)]
    [InlineData(null, "Invalid DynamicMiniGame data size.")]
    public void A_bad_value_changes_nothing(string? json, string? error)
    {
        var data = Open("""{"kept":1}""");
        var refusal = Assert.ThrowsAny<Exception>(() => data.Write("kept", json));

        if (error != null)
            Assert.Equal(error, refusal.Message);
        // A refusal must leave both the value in memory and the saved text alone.
        Assert.Equal("1", data.Read("kept"));
        Assert.Null(_saved);
    }

    [Fact]
    public void All_of_it_together_is_bounded()
    {
        var data = Open(null);
        // One such value fits; two come to over 600,000 characters and do not.
        data.Write("half", $"\"{new string('x', 300000)}\"");
        var before = _saved;

        Assert.Equal("DynamicMiniGame data exceeds its size limit.", Assert.Throws<ArgumentException>(() => data.Write("other", $"\"{new string('x', 300000)}\"")).Message);
        Assert.Equal(before, _saved);
        Assert.Equal("Removed keys must be strings.", Assert.Throws<ArgumentException>(() => data.Apply(null, new JArray(1))).Message);
        Assert.Throws<ArgumentException>(() => Open("[]"));
    }

    private DynamicMiniGameDataMap Open(string? stored) => new(stored, text => _saved = text);
}

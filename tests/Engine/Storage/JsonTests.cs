using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Oravine.Engine.Tests.Storage;

public sealed class JsonTests
{
    [Fact]
    public void Each_form_names_members_its_own_way_and_leaves_map_keys_alone()
    {
        var sent = new Sent { LevelId = null, Fixed = 1, Boosters = { ["BigBomb"] = 2 } };

        Assert.Equal("""{"LevelId":null,"FIXED":1,"Boosters":{"BigBomb":2}}""", Json.Write(sent));
        Assert.Equal("""{"levelId":null,"FIXED":1,"boosters":{"BigBomb":2}}""", Json.Write(sent, Json.CamelCase));
        Assert.Equal("""{"level_id":null,"FIXED":1,"boosters":{"BigBomb":2}}""", Json.Write(sent, Json.SnakeCase));
    }

    [Fact]
    public void Reads_names_in_any_case_and_fills_what_stands_already()
    {
        var sent = Json.Read<Sent>("""{"LEVELID":"a","boosters":{"Bomb":1}}""")!;
        Json.Fill(sent, """{"Boosters":{"Magnet":3}}""");

        Assert.Equal("a", sent.LevelId);
        Assert.Equal(["Bomb", "Magnet"], sent.Boosters.Keys);
    }

    [Fact]
    public void Dates_in_payloads_stay_as_they_were_written()
    {
        const string text = """{"when":"2026-01-05T12:00:00.50+02:00"}""";

        Assert.Equal(text, Json.Tree(text).ToString(Formatting.None));
        Assert.Equal(10, Json.Read<Dictionary<string, DateTimeOffset>>(text)!["when"].UtcDateTime.Hour);
        Assert.Equal(JTokenType.Null, Json.Tree("").Type);
    }

    [Fact]
    public void No_code_is_compiled_to_read_and_write()
    {
        Json.Write(new Sent());

        Assert.False(new DefaultContractResolver().DynamicCodeGeneration);
    }

    private sealed class Sent
    {
        public string? LevelId { get; set; }

        [JsonProperty("FIXED")]
        public int Fixed { get; set; }

        public Dictionary<string, int> Boosters { get; } = [];
    }
}

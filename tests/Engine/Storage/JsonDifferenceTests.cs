using Newtonsoft.Json;

namespace Oravine.Engine.Tests.Storage;

public sealed class JsonDifferenceTests
{
    [Theory]
    [InlineData("""{"a":1,"b":[2,null]}""", """{"b":[2.0,null],"a":1}""", null)]
    [InlineData("""{"a":1,"b":2}""", """{"b":3,"c":4}""", """{"-a":1,"*b":{"from":2,"to":3},"+c":4}""")]
    [InlineData("""{"a":{"b":[1,2],"c":0}}""", """{"a":{"b":[1,5,6],"c":0}}""", """{"*a":{"*b":{"*1":{"from":2,"to":5},"+2":6}}}""")]
    [InlineData("""{"a":null,"b":"1"}""", """{"a":{},"b":1}""", """{"*a":{"from":null,"to":{}},"*b":{"from":"1","to":1}}""")]
    public void Names_only_what_changed_came_or_went(string from, string to, string? difference) =>
        Assert.Equal(difference, JsonDifference.Between(Json.Tree(from), Json.Tree(to))?.ToString(Formatting.None));
}

using System.Text.Json;

namespace Oravine.Game.Tests;

public sealed class TextsTests
{
    [Fact]
    public void No_key_stands_twice_in_a_language()
    {
        var twice =
            from language in Directory.EnumerateDirectories(ContentFolder.File("texts"))
            from file in Directory.EnumerateFiles(language, "*.json")
            from entry in JsonElement.Parse(File.ReadAllText(file)).EnumerateObject()
            group Path.GetFileName(file) by (language, entry.Name) into files
            where files.Count() > 1
            select $"{files.Key.Name} stands in {string.Join(" and ", files)}";

        Assert.Empty(twice);
    }
}

using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.Levels;

/// <summary>
/// The levels in their order. Each has "boards" and may have "balancing": a list of items, or the name of one in "ladders".
/// Its other members, and those of the document beside "levels", "ladders" and "teachingLevels", go to the game as they stand.
/// </summary>
internal sealed class LevelListDocument(BackendOptions options) : Document<LevelList>(options, "levels")
{
    private static readonly string[] FilledIn = ["eventTimestamp", "progressionLevels", "qiroMasterLevels", "dlb"];

    protected override LevelList Read(Member root)
    {
        var levels = root["levels"].Items().Select(level => ReadLevel(level, root["ladders"])).ToList();
        if (levels.Count == 0)
            throw root["levels"].Fault("must hold a level");
        if (FilledIn.Select(name => root[name].IfPresent).FirstOrDefault(member => member != null) is { } taken)
            throw taken.Fault("is filled in by the backend");

        return new LevelList(levels, root["teachingLevels"].Whole(most: levels.Count - 1), Without(root, "levels", "ladders", "teachingLevels"));
    }

    private static Level ReadLevel(Member level, Member ladders)
    {
        var boards = level["boards"].Items().ToList();
        if (boards.Count == 0)
            throw level["boards"].Fault("must hold a board");
        foreach (var board in boards)
        {
            if (!board["levelId"].Text().Any(char.IsAsciiDigit))
                throw board["levelId"].Fault("must hold the number of a board");
            board["duration"].IfPresent?.Whole();
            board["isExpertLevel"].IfPresent?.Flag();
            board["isBonusLevel"].IfPresent?.Flag();
        }

        var config = Without(level, "boards", "balancing");
        config.TryAdd("configurationName", "local");
        config["uniqTileBoardModels"] = level["boards"].Node!.DeepClone();
        return new Level(config, [.. FindLadder(level["balancing"], ladders).Items().Select(ReadBalancing)]);
    }

    private static Member FindLadder(Member balancing, Member ladders) =>
        balancing.Node is JsonValue ? ladders[balancing.Text()].IfPresent ?? throw balancing.Fault("names no ladder") : balancing;

    private static JsonObject ReadBalancing(Member item)
    {
        item["attempt"].Whole();
        foreach (var split in item["splits"].Items())
            split.Object();
        return item.Object();
    }

    private static JsonObject Without(Member member, params string[] names) =>
        new(member.Object().Where(child => !names.Contains(child.Key)).Select(child => KeyValuePair.Create(child.Key, child.Value?.DeepClone())));
}

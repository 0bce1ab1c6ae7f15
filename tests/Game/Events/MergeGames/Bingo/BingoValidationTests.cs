/*
 * Checks BingoMergeGameConfigValidation with definitions that are sound but for a single change. A
 * case gives a JSON path, the new value and the message Validate must return. The test builds the
 * definition with SampleBingo.Config, makes the change inside its callback, turns the JSON into
 * config data with SampleBingo.Read and compares the verdict. An empty message means that the
 * changed definition must still pass, so the cases mark both sides of a rule.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MergeGames.Bingo.Rules;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

/// <summary>
/// The indexes in the paths rest on the order in which SampleBingo.Config lays things down:
/// items[0] to items[5] are b1 to c3, items[6] is the producer p, and levels[1] is the second card.
/// If that order changes, a case hits another member.
/// </summary>
public sealed class BingoValidationTests
{
    /// <summary>Each changes one member of a sound definition, which its path names.</summary>
    [Theory]
    [InlineData("costPerTap", "1", "")]
    [InlineData("costPerTap", "2", "costPerTap: current merge engine requires base cost 1")]
    [InlineData("items", "[]", "items")]
    [InlineData("items[1].idCapability.id", "'b1'", "items.idCapability")]
    [InlineData("items[1].assetCapability.assetKey", "' '", "items.assetCapability")]
    [InlineData("items[1].mergeCapability.mergeType", "9", "items.mergeCapability")]
    [InlineData("items[1].resourceCapability", "{ enabled: true }", "items.resourceCapability.rewards")]
    [InlineData("items[1].resourceCapability", "{ enabled: true, rewards: [] }", "chains.itemId.resourceCapability")]
    [InlineData("board[0]", "[{}, {}, {}, {}, {}, {}]", "board")]
    [InlineData("board[0][0]", "{ type: 1 }", "board.type: Bingo requires free cells")]
    [InlineData("board[0][0]", "{ itemId: 'x' }", "board.itemId")]
    [InlineData("chains", "{}", "chains")]
    [InlineData("chains.d", "[{ itemId: 'b1' }, { itemId: 'b2' }]", "")]
    [InlineData("chains.d", "[{ itemId: 'x' }, { itemId: 'y' }]", "")]
    [InlineData("chains.d", "[{ itemId: 'b1' }, { itemId: 'p' }]", "chains.itemId")]
    [InlineData("chains.d", "[{ itemId: 'p' }, { itemId: ' ' }]", "chains.itemId")]
    [InlineData("chains.d", "[{ index: 1, itemId: 'p' }]", "")]
    [InlineData("chains.d", "[{ index: 2, itemId: 'p' }]", "chains.itemId")]
    [InlineData("powerBoost", "null", "powerBoost")]
    [InlineData("powerBoost", "{}", "")]
    [InlineData("powerBoost.multipliers", "[{ multiplier: 1, itemId: 'x' }]", "powerBoost")]
    [InlineData("powerBoost.multipliers", "[{ multiplier: 1 }, { multiplier: 1 }]", "powerBoost.multipliers")]
    [InlineData("powerBoost.multipliers", "[{ multiplier: 1 }, { multiplier: 3 }]", "powerBoost.multipliers must include 1 and use powers of 2")]
    [InlineData("powerBoost.multipliers", "[{ multiplier: 2 }, { multiplier: 1 }]", "powerBoost.multipliers must start at 1 and increase in order")]
    [InlineData("powerBoost.multipliers", "[{ multiplier: 1 }, { multiplier: 8 }]", "powerBoost.multipliers: producer chain is too short")]
    [InlineData("items[6].produceCapability.items[0].numItemsInCycle", "0", "items.produceCapability.items")]
    [InlineData("items[6].produceCapability.items[0].itemId", "'c1'", "items.produceCapability.items")]
    [InlineData("items[6].spawnCapability", "{ enabled: true, items: [{ itemId: 'x' }] }", "items.spawnCapability.items")]
    [InlineData("levels[1].levelId", "'L1'", "levels")]
    [InlineData("levels[1].size", "4", "levels")]
    [InlineData("levels[1].boardRewards", "[]", "levels.rewards")]
    [InlineData("levels[1].cells[1].cellId", "'c1'", "levels.cells")]
    [InlineData("levels[1].cells[1].index", "10", "levels.cells")]
    [InlineData("levels[1].cells[1].itemId", "'p'", "levels.cells.itemId")]
    [InlineData("levels[1].cells[1].rewards", "null", "levels.cells.rewards")]
    public void The_first_fault_of_a_definition_is_named(string path, string value, string message)
    {
        // A path that finds nothing adds a member: for chains.d the part before the last dot,
        // chains, is looked up and given d. Such a path needs a dot and an existing parent, or the
        // lookup throws.
        var config = SampleBingo.Config(config =>
        {
            // Single quotes in the cases become JSON quotes here, so a value can't hold an
            // apostrophe of its own.
            var token = JToken.Parse(value.Replace('\'', '"'));
            if (config.SelectToken(path) is { } known)
                known.Replace(token);
            else
                config.SelectToken(path[..path.LastIndexOf('.')])![path[(path.LastIndexOf('.') + 1)..]] = token;
        });
        // Verdict and message are compared together: a refusal for another reason fails the test
        // too.
        Assert.Equal((message == "", message), BingoMergeGameConfigValidation.Validate(SampleBingo.Read(config)));
    }
}

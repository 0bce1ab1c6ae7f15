using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.MiniGames;

// The games whose merged items fill bingo cards.
internal sealed partial class MergeGameDocument
{
    /// <summary>The game's board has five rows of five cells, all open from the beginning.</summary>
    private const int BingoBoardSize = 5;

    /// <summary>The game's page has cards of three, four and five rows.</summary>
    private const int LeastRows = 3;

    private const int MostRows = 5;

    private static MergeGame ReadCards(Member game)
    {
        game.AllowOnly("looks", "chains", "items", "board", "cards", "boosts", "badgeEnergy");
        var (chains, special, ids) = ReadItems(game);
        var board = ReadBoard(game, ids);
        if (board.Count != BingoBoardSize || board[0]!.AsArray().Count != BingoBoardSize || board.Any(row => row!.AsArray().Any(cell => (int)cell!["type"]! != 0)))
            throw game["board"].Fault("must have five rows of five open cells");

        return new(game["looks"].Text(), ids, new()
        {
            ["costPerTap"] = 1,
            ["minEnergyAmountForBadge"] = game["badgeEnergy"].IfPresent?.Whole(least: 1) ?? 1,
            ["items"] = ToArray(ids, id => ToItem(id, special.GetValueOrDefault(id), chains)),
            ["board"] = board,
            ["chains"] = new JsonObject(chains.Select(chain => KeyValuePair.Create(chain.Key, (JsonNode?)ToChain(chain.Value)))),
            ["powerBoost"] = new JsonObject { ["powerBoostEnabled"] = game["boosts"].Members().Any(), ["multipliers"] = ReadBoosts(game["boosts"], chains) },
            ["levels"] = ToArray(game["cards"].Items().Index(), card => ToCard(card.Item, card.Index + 1, [.. chains.Values.SelectMany(chain => chain)])),
        });
    }

    private static JsonObject ToCard(Member card, int number, List<string> ids)
    {
        card.AllowOnly("rows", "cell", "line", "diagonal", "full");
        var rows = card["rows"].Items().Select(row => (Place: row, Items: row.Text().Split(' ', StringSplitOptions.RemoveEmptyEntries))).ToList();
        if (rows.Count is < LeastRows or > MostRows)
            throw card["rows"].Fault($"must hold {LeastRows} to {MostRows} rows");
        if (rows.Find(row => row.Items.Length != rows.Count).Place is { } uneven)
            throw uneven.Fault("must have as many items as the card has rows");
        return new()
        {
            ["levelId"] = $"card-{number}",
            ["size"] = rows.Count,
            ["cells"] = ToArray(rows.SelectMany(row => row.Items.Select(item => Known(row.Place, item, ids))).Index(), cell => new JsonObject
            {
                ["cellId"] = $"cell-{cell.Index + 1}", ["index"] = cell.Index + 1, ["itemId"] = cell.Item, ["rewards"] = ReadPrize(card["cell"]),
            }),
            ["rowColumnRewards"] = ReadPrize(card["line"]),
            ["diagonalRewards"] = ReadPrize(card["diagonal"]),
            ["boardRewards"] = ReadPrize(card["full"]),
        };
    }

    /// <summary>The game takes no cell and no line that pays nothing.</summary>
    private static JsonArray ReadPrize(Member prize) => ToRewards(prize) is { Count: > 0 } rewards ? rewards : throw prize.Fault("must hold a reward");
}

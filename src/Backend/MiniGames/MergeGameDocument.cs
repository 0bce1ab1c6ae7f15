using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.MiniGames;

/// <summary>
/// The boards of the merge games, by the names under which the calendar asks for them. Designers write them briefly; here they
/// become what the game reads. The README of the content folder explains their members.
/// </summary>
internal sealed partial class MergeGameDocument(BackendOptions options) : Document<IReadOnlyDictionary<string, MergeGame>>(options, "merge-games")
{
    /// <summary>The player may throw away what is easily made again.</summary>
    private const int RemovableLevels = 3;

    protected override IReadOnlyDictionary<string, MergeGame> Read(Member root) => root.Members().ToDictionary(game => game.Name, ReadGame);

    private static MergeGame ReadGame(Member game) => game["cards"].IfPresent == null ? ReadOrders(game) : ReadCards(game);

    private static MergeGame ReadOrders(Member game)
    {
        game.AllowOnly("looks", "chains", "items", "board", "orders", "areas", "boosts", "tiers", "upgrade", "feed", "charge", "badgeEnergy");
        var (chains, special, ids) = ReadItems(game);
        var orders = game["orders"].Members().ToList();
        if (orders.Count == 0)
            throw game["orders"].Fault("must hold an order");

        var config = new JsonObject
        {
            ["minEnergyAmountForBadge"] = game["badgeEnergy"].IfPresent?.Whole(least: 1) ?? 1,
            ["items"] = ToArray(ids, id => ToItem(id, special.GetValueOrDefault(id), chains)),
            ["board"] = ReadBoard(game, ids),
            ["chains"] = new JsonObject(chains.Concat(ReadPairs(special.Values, ids)).Select(chain => KeyValuePair.Create(chain.Key, (JsonNode?)ToChain(chain.Value)))),
            ["orders"] = new JsonObject { ["orders"] = ToArray(orders.Index(), entry => ToOrder(entry.Item, entry.Index == 0 ? null : orders[entry.Index - 1], ids)) },
            ["powerBoost"] = new JsonObject { ["powerBoostEnabled"] = game["boosts"].Members().Any(), ["multipliers"] = ReadBoosts(game["boosts"], chains) },
            ["mainProducerTiersData"] = ToArray(game["tiers"].Items().Index(), tier => ToTier(tier.Item, tier.Index, ids)),
            ["upgradeProducerItemId"] = game["upgrade"].IfPresent is { } upgrade ? Known(upgrade, upgrade.Text(), ids) : null,
            ["secondaryProducer"] = new JsonObject
            {
                ["feedItemId"] = game["feed"].IfPresent is { } feed ? Known(feed, feed.Text(), ids) : null, ["rewardItems"] = ToCounts(game["charge"], ids, "count"),
            },
        };
        if (game["areas"].IfPresent is { } areas)
            config["areaTriggers"] = ToArray(areas.Items(), area => ToTrigger(area, orders));
        return new(game["looks"].Text(), ids, config);
    }

    private static (Dictionary<string, List<string>> Chains, Dictionary<string, Member> Special, List<string> Ids) ReadItems(Member game)
    {
        var chains = game["chains"].Members().ToDictionary(chain => chain.Name, chain => chain.Items().Select(item => item.Text()).ToList());
        var special = game["items"].Members().ToDictionary(item => item.Name);
        return (chains, special, [.. chains.Values.SelectMany(chain => chain).Concat(special.Keys).Distinct()]);
    }

    private static JsonArray ToArray<T>(IEnumerable<T> items, Func<T, JsonNode?> convert) => new([.. items.Select(convert)]);

    private static string Known(Member place, string itemId, List<string> ids) => ids.Contains(itemId) ? itemId : throw place.Fault($"names \"{itemId}\", which is no item");

    private static JsonObject Enabled(string member, JsonNode? value) => new() { ["enabled"] = true, [member] = value };

    private static JsonObject ToItem(string id, Member? own, Dictionary<string, List<string>> chains)
    {
        own?.AllowOnly("coins", "holds", "makes", "mergesWith", "into", "collectable");
        var item = new JsonObject
        {
            ["idCapability"] = Enabled("id", id),
            ["nameCapability"] = Enabled("name", id),
            ["assetCapability"] = Enabled("assetKey", id),
            ["localizationCapability"] = Enabled("localizationKey", $"merge_item_{id.Replace('-', '_')}"),
        };
        var level = chains.Values.Select(chain => chain.IndexOf(id)).FirstOrDefault(index => index >= 0, -1);
        if (own?["mergesWith"].IfPresent is { } partner)
            item["mergeCapability"] = new JsonObject { ["enabled"] = true, ["mergeType"] = 3, ["specificMergeItem"] = partner.Text() };
        else if (level >= 0)
            item["mergeCapability"] = Enabled("mergeType", 0);
        if (own == null && level is >= 0 and < RemovableLevels)
            item["removeCapability"] = Enabled("isRemovable", true);

        if (own?["coins"].IfPresent is { } coins)
            item["resourceCapability"] = Enabled("rewards", new JsonArray(new JsonObject { ["type"] = "basic", ["rewardType"] = 0, ["subType"] = 4, ["amount"] = coins.Whole(least: 1) }));
        if (own?["collectable"].IfPresent?.Flag() == true)
            (item["resourceCapability"], item["collectableCapability"]) = (Enabled("rewards", new JsonArray()), Enabled("isCollectable", true));
        if (own?["holds"].IfPresent is { } held)
            item["spawnCapability"] = new JsonObject { ["enabled"] = true, ["type"] = 0, ["items"] = ToCounts(held, null, "numItemsInCycle") };
        if (own?["makes"].IfPresent is { } made)
            (item["produceCapability"], item["mergeCapability"]) = (Enabled("items", ToCounts(made, null, "numItemsInCycle")), Enabled("mergeType", 2));
        return item;
    }

    private static JsonArray ToChain(List<string> items) => ToArray(items.Index(), item => new JsonObject { ["index"] = item.Index, ["itemId"] = item.Item });

    // An item that merges only with one other is a chain of its own, which leads to the result.
    private static IEnumerable<KeyValuePair<string, List<string>>> ReadPairs(IEnumerable<Member> items, List<string> ids) =>
        from item in items
        where item["mergesWith"].IfPresent != null
        select KeyValuePair.Create(item.Name, new List<string> { item.Name, Known(item["into"], item["into"].Text(), ids) });

    private static JsonArray ReadBoard(Member game, List<string> ids)
    {
        var areaOfRow = (
            from area in game["areas"].Items().Index()
            from row in area.Item["rows"].Items()
            select (Row: row.Whole(), Area: area.Index + 1)).ToDictionary(entry => entry.Row, entry => entry.Area);
        var rows = game["board"].Items().Select(row => (Place: row, Cells: row.Text().Split(' ', StringSplitOptions.RemoveEmptyEntries))).ToList();
        if (rows.Count == 0)
            throw game["board"].Fault("must hold rows");
        foreach (var (place, cells) in rows)
        {
            if (cells.Length == 0 || cells.Length != rows[0].Cells.Length)
                throw place.Fault("must have as many cells as the first row");
        }

        return ToArray(rows.Index(), row => ToArray(row.Item.Cells, cell => ToCell(row.Item.Place, cell, areaOfRow.GetValueOrDefault(row.Index), ids)));
    }

    /// <summary>"." is empty; before an item "~" is a chain, "#" a crate, and "#~" a crate over a chain.</summary>
    private static JsonObject ToCell(Member row, string text, int area, List<string> ids)
    {
        var itemId = text.TrimStart('#', '~', '.');
        var type = text[..^itemId.Length] switch { "" or "." => 0, "~" => 1, "#" => 2, "#~" => 3, _ => throw row.Fault($"has the cell \"{text}\", which begins with none of . ~ # #~") };
        var cell = new JsonObject { ["type"] = type };
        if (itemId.Length > 0)
            cell["itemId"] = Known(row, itemId, ids);
        if (area > 0)
            cell["areaIndex"] = area;
        return cell;
    }

    private static JsonObject ToOrder(Member order, Member? before, List<string> ids) => new()
    {
        ["orderId"] = Known(order, order.Name, ids),
        ["items"] = new JsonArray(order.Name),
        ["blockedBy"] = before == null ? [] : new JsonArray(before.Name),
        ["rewards"] = ToRewards(order),
    };

    private static JsonArray ToRewards(Member rewards) => ToArray(rewards.Items(), reward => reward["type"].Text().Length > 0 ? reward.Node!.DeepClone() : null);

    private static JsonObject ToTrigger(Member area, List<Member> orders)
    {
        area.AllowOnly("order", "rows", "scroll");
        var order = area["order"].Text();
        if (!orders.Exists(known => known.Name == order))
            throw area["order"].Fault("is no order");
        return new() { ["itemId"] = order, ["boardScrollRows"] = area["scroll"].IfPresent?.Whole() ?? 0 };
    }

    private static JsonArray ReadBoosts(Member boosts, Dictionary<string, List<string>> chains) => boosts.Members().Any()
        ? ToArray(boosts.Members(), boost => new JsonObject
        {
            ["multiplier"] = int.TryParse(boost.Name, out var multiplier) ? multiplier : throw boost.Fault("must be called by its number"),
            ["itemId"] = boost.Text(),
            ["unlockLevel"] = chains.Values.FirstOrDefault(chain => chain.Contains(boost.Text()))?.IndexOf(boost.Text()) ?? throw boost.Fault("is in no chain"),
        })
        : [new JsonObject { ["multiplier"] = 1 }];

    private static JsonObject ToTier(Member tier, int index, List<string> ids)
    {
        tier.AllowOnly("items", "bonuses");
        return new() { ["tierIndex"] = index, ["mainItems"] = ToCounts(tier["items"], ids, "count"), ["bonusItems"] = ToCounts(tier["bonuses"], ids, "numOfTaps") };
    }

    private static JsonArray ToCounts(Member counts, List<string>? ids, string name) => ToArray(
        counts.Members(), count => new JsonObject { ["itemId"] = ids == null ? count.Name : Known(count, count.Name, ids), [name] = count.Whole(least: 1) });
}

/// <param name="Looks">The theme with the looks of the items.</param>
/// <param name="ItemIds">Also the names of those looks.</param>
/// <param name="Config">As the game reads it.</param>
internal sealed record MergeGame(string Looks, IReadOnlyList<string> ItemIds, JsonObject Config);

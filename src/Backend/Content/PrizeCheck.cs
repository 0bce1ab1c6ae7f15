using System.Text.Json.Nodes;

namespace Oravine.Backend.Content;

/// <summary>Refuses prizes that the game can't grant, wherever they stand: it would show them, and the player would get nothing.</summary>
internal static class PrizeCheck
{
    private const int LastBooster = 3;

    // What the game's GiftManager knows: boosters, endless lives, coins, double rewards, free use of a booster, helpers and their free use,
    // tokens of the island, hammers.
    private static readonly int[] GrantedKinds = [0, 2, 4, 10, 11, 12, 13, 14, 18];

    private static readonly string[] Types = ["basic", "chest", "pack", "dynamic", "DynamicCurrency"];

    public static void Check(Member member)
    {
        switch (member.Node)
        {
            case JsonArray:
                foreach (var item in member.Items())
                    Check(item);
                break;
            case JsonObject content:
                if (content.ContainsKey("giftType"))
                    CheckGoods(member, kindName: "giftType", boosterName: "type");
                else if (content["type"] is JsonValue type && type.TryGetValue(out string? name))
                    CheckPrize(member, name);
                foreach (var child in member.Members())
                    Check(child);
                break;
        }
    }

    /// <summary>Checks goods of a kind and, if these are boosters or helpers, of which.</summary>
    public static void CheckGoods(Member goods, string kindName = "subType", string boosterName = "rewardType")
    {
        var kind = goods[kindName].Whole();
        if (!GrantedKinds.Contains(kind))
            throw goods[kindName].Fault($"is no kind of prize that the game can grant; these are {string.Join(", ", GrantedKinds)}");
        if (kind is 0 or 11)
            goods[boosterName].IfPresent?.Whole(most: LastBooster);
        if (kind is 12 or 13)
            goods[boosterName].Whole(least: 1, most: LastBooster);
        goods["amount"].Whole(least: 1);
    }

    private static void CheckPrize(Member prize, string type)
    {
        // The game would take it for boosters.
        if (!Types.Contains(type) && prize["amount"].IfPresent != null)
            throw prize["type"].Fault($"is no type of prize; these are {string.Join(", ", Types)}");
        if (type == "basic" && (prize["subType"].IfPresent ?? prize["amount"].IfPresent) != null)
            CheckGoods(prize);
        if (type is "pack" or "dynamic")
            _ = (prize["name"].Text(), prize["amount"].Whole(least: 1));
        if (type == "chest" && !prize["giftItems"].Items().Any())
            throw prize["giftItems"].Fault("must hold a prize");
    }
}

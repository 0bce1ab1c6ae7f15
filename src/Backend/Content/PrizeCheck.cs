using System.Text.Json.Nodes;

namespace Oravine.Backend.Content;

/// <summary>Refuses prizes that the game can't grant, wherever they stand: it would show them, and the player would get nothing.</summary>
internal static class PrizeCheck
{
    // What the game's GiftManager knows: boosters, endless lives, coins, double rewards, free use of a booster, helpers and their free use,
    // tokens of the island, hammers.
    private static readonly int[] GrantedKinds = [0, 2, 4, 10, 11, 12, 13, 14, 18];

    public static void Check(Member member)
    {
        switch (member.Node)
        {
            case JsonArray:
                foreach (var item in member.Items())
                    Check(item);
                break;
            case JsonObject content:
                if (content["type"] is JsonValue type && type.TryGetValue(out string? name) && name == "basic" && content.ContainsKey("amount"))
                    _ = Kind(member["subType"]);
                foreach (var child in member.Members())
                    Check(child);
                break;
        }
    }

    public static int Kind(Member subType) => GrantedKinds.Contains(subType.Whole())
        ? subType.Whole()
        : throw subType.Fault($"is no kind of prize that the game can grant; these are {string.Join(", ", GrantedKinds)}");
}

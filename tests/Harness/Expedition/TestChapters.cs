/*
 * Builds the JSON of a chapter list and of two chapters from short records. `Write` turns each
 * `TestInteraction` into an entry and derives its stage and the chapters it leads to from the ids
 * alone. An id must therefore start with chapter and stage, joined by underscores:
 * "c1_s2_r1_i1_d1" belongs to stage "c1_s2" of chapter "c1".
 */
namespace Oravine.Harness.Expedition;

/// <summary>Two small chapters with forks, every kind of interaction and two currencies, as the backend writes them.</summary>
public static class TestChapters
{
    public const string Coin = "expedition_acorn";
    public const string Key = "expedition_key";

    /// <summary>
    /// Must agree with `Chapters`: `stagesAmount` is the number of stage prizes given there, two
    /// for c1 and one for c2.
    /// </summary>
    public const string List = """
        [
          { "id": "c1", "stagesAmount": 2, "UIOptions": { "chapterAssetKey": "orchard" }, "nextChapters": ["c2"], "achievementId": "a1" },
          { "id": "c2", "stagesAmount": 1, "UIOptions": { "chapterAssetKey": "pond" } }
        ]
        """;

    /// <summary>
    /// In c1 the first obstacle opens two ways, one through two more obstacles and one through the
    /// treasure, which meet again at the gate i3. Stage 1 is worth 3 points and stage 2 is worth 2;
    /// all costs of c1 together are 7 acorns and 1 key. Its last gate names an interaction of c2,
    /// so the way goes on there.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> Chapters = new Dictionary<string, string>
    {
        ["c1"] = Write(
            "c1", [30, 40],
            new("c1_s1_r1_i1_d1", "obstacle") { Next = ["c1_s1_r1_i2_d1", "c1_s1_r2_i1_d1"] },
            new("c1_s1_r1_i2_d1", "obstacle") { Costs = { [Coin] = 3 }, Next = ["c1_s1_r1_i2_d2"] },
            new("c1_s1_r1_i2_d2", "obstacle") { Costs = { [Coin] = 1 }, Next = ["c1_s1_r1_i3_d1"] },
            new("c1_s1_r2_i1_d1", "treasure") { Points = 0, Coins = 7, Next = ["c1_s1_r1_i3_d1"] },
            new("c1_s1_r1_i3_d1", "completion_gate") { Points = 0, Next = ["c1_s2_r1_i1_d1", "c1_s2_r2_i1_d1"] },
            new("c1_s2_r1_i1_d1", "activity_obstacle") { Costs = { [Coin] = 2 }, Coins = 5, Next = ["c1_s2_r1_i2_d1"] },
            new("c1_s2_r2_i1_d1", "bonus_gate") { Costs = { [Coin] = 1, [Key] = 1 }, Next = ["c1_s2_r1_i2_d1"] },
            new("c1_s2_r1_i2_d1", "completion_gate") { Points = 0, Next = ["c1_s2_r1_i3_d1"] },
            new("c1_s2_r1_i3_d1", "teleport_gate") { Points = 0, Next = ["c2_s1_r1_i1_d1"] }),
        ["c2"] = Write(
            "c2", [50],
            new("c2_s1_r1_i1_d1", "obstacle") { Next = ["c2_s1_r1_i2_d1"] },
            new("c2_s1_r1_i2_d1", "obstacle") { Costs = { [Coin] = 1 }, Next = ["c2_s1_r1_i3_d1"] },
            new("c2_s1_r1_i3_d1", "completion_gate") { Points = 0 }),
    };

    /// <param name="stagePrizes">The coins of the player that each stage pays.</param>
    public static string Write(string id, int[] stagePrizes, params TestInteraction[] interactions) => Json.Write(new
    {
        id,
        stages = stagePrizes.Select((coins, index) => new { id = $"{id}_s{index + 1}", stageRewards = Pay(coins) }),
        interactions = interactions.Select(interaction => new
        {
            id = interaction.Id,
            points = interaction.Points,
            stageId = string.Join('_', interaction.Id.Split('_')[..2]),
            type = interaction.Type,
            cost = interaction.Costs.Select(cost => new { name = cost.Key, amount = cost.Value }),
            nextInteractions = interaction.Next.Select(next => new { id = next, chapterId = next.Split('_')[0] }),
            rewards = interaction.Finds.Select(found => (object)new { type = "dynamic", name = found.Key, rewardType = 0, subType = 19, amount = found.Value })
                .Concat(Pay(interaction.Coins)),
            clientOptions = interaction.Options,
            UIOptions = new { assetBundleKey = "library", assetItem = interaction.Type },
        }),
    });

    /// <summary>
    /// Zero gives an empty list, so that no reward with an amount of 0 is written.
    /// </summary>
    private static object[] Pay(int coins) => coins == 0 ? [] : [new { type = "basic", rewardType = 0, subType = 4, amount = coins }];
}

public sealed record TestInteraction(string Id, string Type)
{
    /// <summary>
    /// Counts one unless set; the treasure, completion gates and teleport gate above set it to 0.
    /// </summary>
    public int Points { get; init; } = 1;

    /// <summary>
    /// The player's own coins, not the expedition's `Coin`.
    /// </summary>
    public int Coins { get; init; }

    /// <summary>
    /// Needs no setter: an initializer such as `Costs = { [Coin] = 3 }` adds to this dictionary.
    /// </summary>
    public Dictionary<string, int> Costs { get; } = [];

    /// <summary>What it brings of the expedition's own currencies.</summary>
    public Dictionary<string, int> Finds { get; } = [];

    /// <summary>
    /// Full ids, also of another chapter; left empty where the way ends, as at the last gate of c2.
    /// </summary>
    public string[] Next { get; init; } = [];

    public Dictionary<string, string> Options { get; } = [];
}

using System.Text.Json.Nodes;

namespace Oravine.Harness;

/// <summary>
/// The days on which events run in tests. So the shipped calendar can be moved without touching a test; only games that play
/// as shipped follow it.
/// </summary>
internal static class TestCalendar
{
    private static readonly Dictionary<string, (int Repeat, (int Day, int Days)[] Runs)> Entries = new()
    {
        ["acorn-drop"] = (28, [(1, 3), (22, 3)]),
        ["news-picnic"] = (28, [(11, 2)]),
        ["news-faces"] = (56, [(23, 2)]),
        ["news-pond"] = (56, [(51, 2)]),
        ["garden-dig-1"] = (28, [(8, 3), (15, 3)]),
        ["garden-dig-2"] = (28, [(8, 3), (15, 3)]),
        ["dig-hammers"] = (28, [(8, 3), (15, 3)]),
        ["merge-orchard"] = (28, [(4, 4), (25, 4)]),
        ["merge-orchard-again"] = (28, [(4, 4), (25, 4)]),
        ["merge-workshop"] = (28, [(18, 4)]),
        ["merge-workshop-again"] = (28, [(18, 4)]),
        ["merge-energy"] = (7, [(4, 4)]),
        ["merge-picnic"] = (28, [(11, 4)]),
        ["merge-picnic-again"] = (28, [(11, 4)]),
        ["picnic"] = (7, [(6, 2)]),
        ["orchard"] = (14, [(2, 3)]),
        ["toys"] = (14, [(9, 3)]),
        ["garden"] = (14, [(1, 3)]),
        ["pond"] = (14, [(4, 4)]),
        ["workshop"] = (14, [(8, 7)]),
        ["season-pass-sale"] = (28, [(10, 3), (24, 3)]),
        ["contest-cup"] = (7, [(2, 3), (6, 3)]),
        ["contest-league"] = (7, [(1, 7)]),
        ["contest-race"] = (7, [(2, 2)]),
        ["contest-rush"] = (7, [(1, 1), (4, 1)]),
        ["contest-ducklings"] = (7, [(5, 1), (6, 1), (7, 1)]),
        ["berry-trail"] = (7, [(7, 4)]),
        ["balloon-ride"] = (7, [(4, 3)]),
    };

    public static void Apply(JsonObject calendar)
    {
        foreach (var kind in (string[])["events", "promotions"])
        {
            foreach (var (name, entry) in calendar[kind]?.AsObject() ?? [])
            {
                if (Entries.TryGetValue(name, out var days))
                    (entry!["repeat"], entry["runs"]) = (days.Repeat, new JsonArray([.. days.Runs.Select(run => new JsonObject { ["day"] = run.Day, ["days"] = run.Days })]));
            }
        }
    }
}

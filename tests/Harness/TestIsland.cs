using System.Text.Json.Nodes;
using Oravine.Game.Events.VanityIsland;

namespace Oravine.Harness;

/// <summary>The shipped island, played by its real buttons.</summary>
public static class TestIsland
{
    /// <summary>The first day of the orchard's season.</summary>
    private static readonly DateTime FirstDay = new(2026, 12, 26, 9, 0, 0);

    /// <param name="edit">Changes the season's data.</param>
    public static TestGame WithIsland(this TestGame game, Action<JsonObject>? edit = null, int level = 42)
    {
        (game.HasIsland, game.Level, game.Date) = (true, level, FirstDay);
        game.Toggles["vanity_ftue"] = game.HasLessons;
        game.Backend.Edit("calendar", calendar =>
        {
            var season = calendar["events"]!["island-orchard"]!;
            season["fromLevel"] = level;
            edit?.Invoke(season["data"]!.AsObject());
        });
        return game;
    }

    /// <summary>An island on which only these are missing.</summary>
    public static TestGame WithIsland(this TestGame game, long tokens, params (string Name, int Price)[] missing)
    {
        game.Prepare = () =>
        {
            var things = Directory.GetDirectories(ContentFolder.File("backend/themes/island-orchard")).Select(folder => Path.GetFileName(folder)!);
            VanityIslandsData.Instance.model.Islands[$"island-orchard-{FirstDay:yyyyMMdd}"] = new()
            {
                Tokens = tokens, ExpirationTime = long.MaxValue, CompletedItems = [.. things.Except(missing.Select(thing => thing.Name))],
            };
            VanityIslandsData.SaveData();
        };
        return game.WithIsland(data =>
        {
            foreach (var product in data["store"]!["products"]!.AsArray())
            {
                if (Array.Find(missing, thing => thing.Name == $"{product!["itemName"]}") is { Name: not null } thing)
                    product!["price"] = thing.Price;
            }
        });
    }

    public static VanityIslandDataModel Island(this TestGame game) => VanityIslandsData.Instance.model.Islands.Single().Value;

    public static void GoToIsland(this TestGame game)
    {
        game.PressWhenReady("Island badge");
        game.RunUntil(() => game.IsVisible("Island's store"));
    }
}

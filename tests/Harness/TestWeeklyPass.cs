using System.Text.Json.Nodes;
using Oravine.Game.Events.WeeklyPass;

namespace Oravine.Harness;

/// <summary>The weekly pass, which ships switched off.</summary>
public static class TestWeeklyPass
{
    /// <summary>Shortly after a week has begun: Mondays at midnight by the pass's clock.</summary>
    public static readonly DateTime FirstHour = new(2027, 1, 4, 9, 0, 0);

    /// <summary>Switches the shipped pass on, with what differs in its two documents.</summary>
    public static TestGame WithWeeklyPass(this TestGame game, Action<JsonObject>? pass = null, Action<JsonObject>? premium = null)
    {
        (game.Level, game.Date) = (Math.Max(game.Level, 25), FirstHour);
        game.Backend.Edit("game-config", document =>
        {
            var sections = document["sectionsControl"]!.AsObject();
            Put("QiroPassConfigData", "QiroPassConfigDataModel", config =>
            {
                config["enabled"] = true;
                pass?.Invoke(config);
            });
            Put("PremiumPassConfigDataModel", "PremiumPassConfigDataModel", config => premium?.Invoke(config));

            void Put(string section, string file, Action<JsonObject> change)
            {
                var config = JsonNode.Parse(File.ReadAllText(ContentFolder.File($"settings/initial-models/{file}.json")))!.AsObject();
                change(config);
                sections[section] = new JsonObject { ["source"] = "admin" };
                document[section] = config;
            }
        });
        return game;
    }

    public static QiroPassController WeeklyPass(this TestGame game) => game.Get<QiroPassController>();
}

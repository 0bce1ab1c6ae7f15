/*
 * Compares, section by section, what the remote values and the backend's document hold, and
 * reports the result as metrics and log lines. The sections come from the section control that the
 * resolver took from the parsed document, so that must be in place first. The comparison runs on a
 * worker and changes neither document.
 */
using System.Diagnostics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Configuration;

// Before a section is moved from one source to the other, the backend can have both compared without any effect on the game.
public sealed partial class ConfigurationResolver
{
    private const string SimulationTag = "config-simulation";

    public void StartSimulation(GameConfig? firebaseConfig, GameConfig? adminConfig) => RunSimulation(firebaseConfig, adminConfig).Forget(SimulationTag);

    /// <summary>Reports for each section that is marked to be simulated whether its two sources agree.</summary>
    public Task RunSimulation(GameConfig? firebaseConfig, GameConfig? adminConfig)
    {
        // The names are copied into a list before the worker starts, so a later replacement of the
        // section control doesn't affect this run. An entry that is null is passed over.
        var names = _sectionsControl.Where(entry => entry.Value is { Simulate: true }).Select(entry => entry.Key).ToList();
        return Wait.OnWorker(() =>
        {
            var timer = Stopwatch.StartNew();
            foreach (var name in names)
                metrics.Send("client_config_simulation", [new("section_name", name), new("result", Simulate(name, firebaseConfig, adminConfig))]);
            Report("client_config_simulation_time", timer);
        });
    }

    private string Simulate(string name, GameConfig? firebaseConfig, GameConfig? adminConfig)
    {
        // The section control can name a section that this build has no member for; that gets a
        // result of its own.
        if (!GameConfigSections.ByName.TryGetValue(name, out var member))
            return Differs($"No property of name: {name} exists in GameConfig", "section_unknown");

        try
        {
            // The null cases come first because only two present sections can be compared as JSON.
            // A section that only the backend's document has gives "firebase_null_admin_not", for
            // example. If a whole document is null, reading the member throws, and the result is
            // "exception".
            return (member.GetValue(firebaseConfig), member.GetValue(adminConfig)) switch
            {
                (null, null) => Agrees(name, "equal_null"),
                (null, _) => Differs($"{name} firebase null while admin is not", "firebase_null_admin_not"),
                (_, null) => Differs($"{name} admin is null while firebase is not", "admin_null_firebase_not"),
                var (firebase, admin) => JsonDifference.Between(AsObject(firebase), AsObject(admin)) is { } difference
                    ? Differs($"{name} differs {difference.ToString(Formatting.None)}", "different")
                    : Agrees(name, "equal"),
            };
        }
        catch (Exception e)
        {
            // Caught for each section, so one that can't be compared doesn't keep the others from
            // being reported.
            logger.Exception(e, SimulationTag);
            return "exception";
        }
    }

    private static JObject AsObject(object section) => JObject.FromObject(section, JsonSerializer.Create(Json.Declared));

    private string Agrees(string name, string result)
    {
        logger.Info($"{name} has the same config in Firebase and Admin", SimulationTag);
        return result;
    }

    private string Differs(string message, string result)
    {
        logger.Error(message, SimulationTag);
        return result;
    }
}

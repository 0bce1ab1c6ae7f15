/*
 * A scenario command that passes a named event with JSON data to the script of its target view,
 * through that view's Emit.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>Lets a scenario tell a view's script of something.</summary>
public sealed class DynamicMiniGameEmitEventCommand : BaseCommand
{
    [JsonProperty]
    public ProxyObjectSaver<DynamicMiniGameBehaviour> Target { get; set; } = new();

    [JsonProperty]
    public string EventName { get; set; } = "";

    /// <summary>The event's data.</summary>
    [JsonProperty]
    public string Json { get; set; } = "null";

    protected override IReadOnlyList<IProxyObjectSaver> References => [Target];

    /// <summary>
    /// A missing or destroyed target is skipped. For a bound view, malformed JSON throws right here
    /// instead of through the returned task.
    /// </summary>
    public override Task Execute()
    {
        if (Target.Value.Exists())
            Target.Value.Emit(EventName, Json);
        return Task.CompletedTask;
    }
}

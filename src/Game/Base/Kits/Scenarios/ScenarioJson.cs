using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>
/// The stored form of commands. "$type" names a command class of this program and nothing else: the text may come from
/// outside, so it never chooses a type freely.
/// </summary>
public static class ScenarioJson
{
    private static readonly Lazy<Dictionary<string, Type>> Commands = new(() =>
        OwnAssemblies.TypesBelow(typeof(BaseCommand))
            .Where(type => type is { IsAbstract: false, IsGenericType: false } && type.GetConstructor(Type.EmptyTypes) != null)
            .ToDictionary(type => type.Name));

    private static readonly JsonSerializer Serializer = JsonSerializer.Create(new()
    {
        TypeNameHandling = TypeNameHandling.None,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
    });

    public static BaseCommand Read(string text)
    {
        var stored = JObject.Parse(text);
        var name = ClassName(stored.Value<string>("$type") ?? "");
        if (!Commands.Value.TryGetValue(name, out var type))
            throw new JsonSerializationException($"'{name}' is no scenario command");

        var command = (BaseCommand)Activator.CreateInstance(type)!;
        using var reader = stored.CreateReader();
        Serializer.Populate(reader, command);
        return command;
    }

    public static string Write(BaseCommand command)
    {
        var stored = JObject.FromObject(command, Serializer);
        stored.AddFirst(new JProperty("$type", command.GetType().Name));
        return stored.ToString(Formatting.None);
    }

    // Stored names may carry a namespace and an assembly.
    private static string ClassName(string type)
    {
        var name = type.Split(',')[0].Trim();
        return name[(name.LastIndexOfAny(['.', '+']) + 1)..];
    }
}

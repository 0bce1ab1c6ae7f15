using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>The JSON form of all state records: members in camel case unless they are named, keys of maps as they are, enumerations by name.</summary>
public static class StateSerialisationUtility
{
    public const string VersionKey = "version";

    private static readonly RecordMembers Members = new() { NamingStrategy = new CamelCaseNamingStrategy() };

    /// <summary>Any thread may use it; nobody changes it.</summary>
    public static JsonSerializer JsonSerializer { get; } = CreateSerializer();

    public static JsonSerializer CreateSerializer() => new() { ContractResolver = Members, DateParseHandling = DateParseHandling.None };

    public static JObject ToJson(State record) => JObject.FromObject(record, JsonSerializer);

    public static void RemoveVersionFromState(object? record)
    {
        if (record is State state)
            state.Version = 0;
    }

    public static void SetVersionToJToken(JToken token, int value) => token[VersionKey] = value;

    /// <summary>Null, and an error in the log, when the JSON is no such record.</summary>
    internal static T? Read<T>(JToken json, JsonSerializer serializer, object service, ILogger logger, string tag) where T : class
    {
        try
        {
            var record = json.ToObject<T>(serializer);
            if (record == null)
                logger.Error($"{service.GetType().Name} is null after deserializing {json}", tag);
            return record;
        }
        catch (Exception e)
        {
            logger.Error($"{service.GetType().Name} exception while converting JSON {json} to {typeof(T)}, {e}", tag);
            return null;
        }
    }

    // Some enumerations bring a converter and other names for the configuration; states carry the declared names.
    private sealed class RecordMembers : PlainContractResolver
    {
        protected override JsonConverter? ResolveContractConverter(Type objectType) =>
            objectType.IsEnum ? new EnumByName() : base.ResolveContractConverter(objectType);
    }

    private sealed class EnumByName : StringEnumConverter
    {
        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.WriteValue(value?.ToString());
    }
}

using System.ComponentModel.DataAnnotations;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Oravine.Engine.Graphics;
using Oravine.Engine.Maths;
using Oravine.Engine.Motion;

namespace Oravine.Engine.Storage;

/// <summary>
/// Reads what designers tune from <c>content/settings</c>. A file must give every member that its type calls
/// required, nothing that the type does not know and no number out of its <see cref="RangeAttribute"/>, so a typing
/// error shows as soon as the file is loaded.
/// </summary>
/// <remarks>
/// Colours are written "#RRGGBB", vectors [x, y, z], rotations [x, y, z] in degrees, curves by the name of an ease
/// ("outBack") or as the points of a smooth line [[time, value], ...].
/// </remarks>
public static class SettingsFile
{
    private static readonly JsonSerializerSettings Settings = new()
    {
        MissingMemberHandling = MissingMemberHandling.Error,
        ContractResolver = new StrictMembers { NamingStrategy = new CamelCaseNamingStrategy() },
        Converters =
        {
            new ValueReader<Color>(json => Color.Hex((string)json!)),
            new ValueReader<Vector2>(json => new(Numbers(json, 2))),
            new ValueReader<Vector3>(ReadVector),
            new ValueReader<Quaternion>(json => Rotations.FromEuler(ReadVector(json))),
            new ValueReader<Curve>(ReadCurve),
        },
    };

    public static T Load<T>(string name) where T : class
    {
        var file = ContentFolder.File($"settings/{name}.json");
        return Read<T>(File.ReadAllText(file), file);
    }

    /// <summary>Reads settings from text; an error names the source.</summary>
    /// <param name="more">Converters for what only the source can read.</param>
    public static T Read<T>(string json, string source, params JsonConverter[] more) where T : class
    {
        try
        {
            var settings = more.Length == 0 ? Settings : new(Settings) { Converters = [.. more, .. Settings.Converters] };
            return JsonConvert.DeserializeObject<T>(json, settings) ?? throw new JsonSerializationException("There is nothing in it.");
        }
        catch (Exception exception) when (exception is JsonException or ValidationException)
        {
            throw new InvalidDataException($"{source}: {exception.Message}", exception);
        }
    }

    private static Vector3 ReadVector(JToken json) => new(Numbers(json, 3));

    private static Curve ReadCurve(JToken json)
    {
        if (json is JArray points)
            return Curve.Smooth([.. points.Select(point => Numbers(point, 2)).Select(point => (point[0], point[1]))]);

        const int steps = 32;
        var ease = Enum.Parse<Ease>((string)json!, ignoreCase: true);
        return Curve.Through([.. Enumerable.Range(0, steps + 1).Select(i => (float)i / steps).Select(t => (t, Easing.At(ease, t)))]);
    }

    private static float[] Numbers(JToken json, int count)
        => json is JArray array && array.Count == count
            ? array.ToObject<float[]>()!
            : throw new FormatException($"A list of {count} numbers is expected");

    private sealed class StrictMembers : PlainContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
        {
            var property = base.CreateProperty(member, serialization);
            if (member.IsDefined(typeof(RequiredMemberAttribute)))
                property.Required = Required.Always;
            return property;
        }

        protected override JsonObjectContract CreateObjectContract(Type type)
        {
            var contract = base.CreateObjectContract(type);
            contract.OnDeserializedCallbacks.Add((value, _) => Validator.ValidateObject(value, new(value), validateAllProperties: true));
            return contract;
        }
    }

    private sealed class ValueReader<T>(Func<JToken, T> read) : JsonConverter<T>
    {
        public override bool CanWrite => false;

        public override T ReadJson(JsonReader reader, Type type, T? existing, bool hasExisting, JsonSerializer serializer)
        {
            var path = reader.Path;
            try
            {
                return read(JToken.ReadFrom(reader));
            }
            catch (Exception exception) when (exception is not JsonException)
            {
                throw new JsonSerializationException($"{exception.Message}. Path '{path}'.", exception);
            }
        }

        public override void WriteJson(JsonWriter writer, T? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}

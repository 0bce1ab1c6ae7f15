using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>Reads an integer that the backend may hold as something else; whatever is no integer is 0.</summary>
public sealed class SafeIntConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(int) || objectType == typeof(string);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        JToken.Load(reader) is { Type: JTokenType.Integer } number ? (int)number : 0;

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is int number)
            writer.WriteValue(number);
    }
}

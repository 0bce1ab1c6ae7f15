using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Keeps a choice as its number where its type is otherwise written by name; reads both.</summary>
internal sealed class NumberedEnum : StringEnumConverter
{
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.WriteValue(Convert.ToInt32(value));
}

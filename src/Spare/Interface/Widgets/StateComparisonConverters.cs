using Newtonsoft.Json;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Writes a date as one number, so that two states can be compared as text.</summary>
public sealed class DateTimeTicksConverter : JsonConverter
{
    public override bool CanRead => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(DateTime);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => writer.WriteValue(((DateTime)value!).Ticks);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        throw new NotImplementedException();
}

/// <summary>Writes an empty list as none, so that the two compare equal.</summary>
public sealed class EmptyListConverter<T> : JsonConverter
{
    public override bool CanRead => false;

    public override bool CanConvert(Type objectType) => typeof(List<T>).IsAssignableFrom(objectType);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is not List<T> { Count: > 0 } list)
        {
            writer.WriteNull();
            return;
        }

        // The elements are written plainly: with the outer settings this converter would come round to itself.
        var plain = JsonSerializer.CreateDefault();
        writer.WriteStartArray();
        list.ForEach(item => plain.Serialize(writer, item));
        writer.WriteEndArray();
    }

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        throw new NotImplementedException();
}

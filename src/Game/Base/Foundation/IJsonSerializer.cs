using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Foundation;

/// <summary>Writes and reads JSON in the library's own form. What cannot be read throws; what cannot be written is logged and gives null.</summary>
public interface IJsonSerializer
{
    T? Deserialize<T>(string json);

    string? Serialize<T>(T obj);

    T? ToObject<T>(JToken jObject);

    /// <summary>Converts on another thread.</summary>
    Task<T?> ToObjectAsync<T>(JToken jObject);
}

public sealed class DefaultJsonSerializer(ILogger logger) : IJsonSerializer
{
    public T? Deserialize<T>(string json) => JsonConvert.DeserializeObject<T>(json);

    public string? Serialize<T>(T obj)
    {
        try
        {
            return JsonConvert.SerializeObject(obj);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to serialize object, Error : {e}");
            return null;
        }
    }

    public T? ToObject<T>(JToken jObject) => jObject.ToObject<T>();

    public Task<T?> ToObjectAsync<T>(JToken jObject) => Wait.OnWorker(() => jObject.ToObject<T>());
}

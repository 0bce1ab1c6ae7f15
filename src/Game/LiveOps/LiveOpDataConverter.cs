using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps;

/// <summary>Turns the raw data of an event into its feature's type; missing data give null. Any thread may call it.</summary>
public interface ILiveOpDataConverter
{
    /// <summary>Data that don't fit throw; with direct conversion they are logged and give null, and so spoil only their own event.</summary>
    T? ToObject<T>(JToken? data) where T : class;

    /// <summary>Data that don't fit give null.</summary>
    T? ToObject<T>(JToken? data, JsonSerializerSettings settings) where T : class;
}

/// <inheritdoc cref="ILiveOpDataConverter"/>
public sealed class LiveOpDataConverter(IJsonSerializer jsonSerializer, IConfigDefaultsService configDefaultsService, ILogger logger)
    : ILiveOpDataConverter
{
    public T? ToObject<T>(JToken? data) where T : class
    {
        if (data is null or { Type: JTokenType.Null or JTokenType.Undefined })
            return null;
        if (!IsDirect(data))
            return jsonSerializer.Deserialize<T>(data.ToString());

        try
        {
            return jsonSerializer.ToObject<T>(data);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to deserialize object, Error : {e}, jObject : {data}", LiveOpsUtility.LogTag);
            return null;
        }
    }

    public T? ToObject<T>(JToken? data, JsonSerializerSettings settings) where T : class
    {
        if (data is null or { Type: JTokenType.Null or JTokenType.Undefined })
            return null;

        try
        {
            return IsDirect(data) ? data.ToObject<T>(JsonSerializer.Create(settings)) : JsonConvert.DeserializeObject<T>(data.ToString(), settings);
        }
        catch (Exception)
        {
            return null;
        }
    }

    private bool IsDirect(JToken data) => data is JObject or JArray && configDefaultsService.GetToggle("websocket_direct_payload_conversion", false);
}

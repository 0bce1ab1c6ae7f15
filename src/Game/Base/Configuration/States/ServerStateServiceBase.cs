using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>A domain that the backend owns: it comes attached to any message, and the client only applies it.</summary>
public interface IServerStateService
{
    string Domain { get; }

    void DeserializeState(JToken json);
}

/// <summary>The record of a domain that the backend owns.</summary>
public abstract class ServerStateData
{
    /// <summary>A newer state has a larger stamp.</summary>
    public long Timestamp;
}

/// <summary>Applies each state of a backend's domain that is newer than the last one.</summary>
public abstract class ServerStateServiceBase<T>(ILogger logger, IMetricsReporter metricsReporter) : IServerStateService where T : ServerStateData
{
    protected const string StateServer = "state-server";

    private long _currentTimeStamp;

    public abstract string Domain { get; }

    /// <summary>This service's own; a domain may add converters to it in its constructor.</summary>
    protected JsonSerializer JsonSerializer { get; } = StateSerialisationUtility.CreateSerializer();

    public virtual void DeserializeState(JToken json)
    {
        var record = StateSerialisationUtility.Read<T>(json, JsonSerializer, this, logger, StateServer);
        if (record == null || record.Timestamp <= _currentTimeStamp)
            return;

        try
        {
            DeserializeState(record);
            Report("success");
            _currentTimeStamp = record.Timestamp;
        }
        catch (Exception e)
        {
            logger.Error($"{GetType().Name} exception while deserializing {record}, {e}", StateServer);
            Report("failed");
        }
    }

    protected abstract void DeserializeState(T record);

    private void Report(string result) => metricsReporter.Send("client_deserialize_state_process", [new("type", Domain), new("result", result)]);
}

using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Fetching;

/// <summary>Compares the backend's copy, loaded into clean models, with another source, and tells of each difference.</summary>
/// <remarks>A difference is only a warning: whole models are compared, with what no domain carries, so nearly every login finds one.</remarks>
public static class StateCompareUtility
{
    private static readonly JsonSerializer Serializer = new()
    {
        ContractResolver = RemoteDataContractResolver.Settings.ContractResolver!,
        DateParseHandling = DateParseHandling.None,
        Converters = { new AsInRecords() },
    };

    public static bool CompareStateVersion(
        ILogger logger, IDataModelProvider cleanModelProvider, IDataModelProvider dataModelProvider, string sourceDataName, string domain)
    {
        var stateVersion = cleanModelProvider.Get<StatesVersionDataModel>().GetVersion(domain);
        var srcVersion = dataModelProvider.Get<StatesVersionDataModel>().GetVersion(domain);
        if (stateVersion == srcVersion)
        {
            logger.Info($"domain {domain} version is equal on both {sourceDataName} and state", StateConst.LogTag);
            return true;
        }

        var higher = srcVersion < stateVersion ? "State" : "Kelder";
        logger.Warning(
            $"domain {domain} version is different. {higher} version is Higher, {sourceDataName} version is {srcVersion}, state version is {stateVersion}",
            StateConst.LogTag);
        SignalBus.Get<ReplicatedNamespaceVersionMismatchSignal>().Invoke(new(domain, srcVersion, stateVersion, sourceDataName));
        return false;
    }

    public static bool CompareDataModel(
        ILogger logger, IDataModelProvider cleanModelProvider, IDataModelProvider dataModelProvider, string sourceDataName, Type dataModelType)
    {
        var name = dataModelType.Name;
        var (state, source) = (cleanModelProvider.Get(dataModelType), dataModelProvider.Get(dataModelType));
        if (state == null || source == null)
        {
            var where = state != null ? $"from {sourceDataName}" : source != null ? "from state" : $"on both state and {sourceDataName}";
            logger.Error($"data model {name} is received null {where}", StateConst.LogTag);
            return false;
        }

        try
        {
            if (JsonDifference.Between(JObject.FromObject(state, Serializer), JObject.FromObject(source, Serializer)) is not { } difference)
            {
                logger.Info($"{name} has the same data in state and {sourceDataName}", StateConst.LogTag);
                return true;
            }

            var text = difference.ToString(Formatting.None);
            logger.Warning($"{name} differs {text}", StateConst.LogTag);
            SignalBus.Get<ReplicatedNamespaceDataMismatchSignal>().Invoke(new(name, text));
        }
        catch (Exception e)
        {
            logger.Error($"failed to compare data model {name} with exception {e}", StateConst.LogTag);
        }

        return false;
    }

    // Only as exact as a record: moments in whole milliseconds, and no gifts the same as an empty list of them.
    private sealed class AsInRecords : JsonConverter
    {
        public override bool CanRead => false;

        public override bool CanConvert(Type objectType) => objectType == typeof(DateTime) || objectType == typeof(List<GiftData>);

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => serializer.Serialize(writer, value switch
        {
            DateTime moment => StateTimeUtility.ToUnixTimeMillisecondsSafe(moment),
            List<GiftData> { Count: > 0 } gifts => gifts.ToArray(),
            _ => null,
        });

        public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) => throw new NotSupportedException();
    }
}

/// <summary>What the two sides of a comparison are called.</summary>
public sealed record StateComparisonNamings(string CleanDataTypeName, string DataTypeName);

using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Oravine.Game.Base.PlayerData;

/// <summary>An area that travels in the cloud save.</summary>
public interface RemoteDataParser
{
    string ConvertModelToString(JsonSerializerSettings jsonSerializerSettings);

    Type GetModelType();

    /// <summary>Takes over what a downloaded model says; what the cloud does not know stays.</summary>
    void SaveRemoteData(string dataString, JsonSerializerSettings jsonSerializerSettings);
}

/// <summary>Keeps a member of a model out of the cloud save.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RemoteDataIgnore : Attribute;

/// <summary>Writes models without the members that stay on this device, in the records inside them too.</summary>
public sealed class RemoteDataContractResolver : PlainContractResolver
{
    public static readonly JsonSerializerSettings Settings = new()
    {
        ContractResolver = new RemoteDataContractResolver(),
        DateParseHandling = DateParseHandling.None,
    };

    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
        [.. base.CreateProperties(type, memberSerialization)
            .Where(property => property.AttributeProvider?.GetAttributes(typeof(RemoteDataIgnore), inherit: false).Count is not > 0)];
}

/// <summary>An area of the player's data that also travels in the cloud save.</summary>
public abstract class CloudSavedData<T, P> : BaseData<T, P>, RemoteDataParser
    where T : DataModel, new()
    where P : CloudSavedData<T, P>, new()
{
    public string ConvertModelToString(JsonSerializerSettings jsonSerializerSettings) => Json.Write(model, jsonSerializerSettings);

    public Type GetModelType() => typeof(T);

    public virtual void SaveRemoteData(string dataString, JsonSerializerSettings jsonSerializerSettings)
    {
        var remote = BaseData.Parse<T>(dataString, jsonSerializerSettings);
        foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            if (!field.IsDefined(typeof(RemoteDataIgnore)))
                field.SetValue(model, field.GetValue(remote));
        }

        OnRemoteDataMerged();
        SaveData();
    }

    /// <summary>For what must not be taken over as it is.</summary>
    protected virtual void OnRemoteDataMerged()
    {
    }
}

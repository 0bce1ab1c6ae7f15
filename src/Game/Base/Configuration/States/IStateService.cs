using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>One domain of the player's state that the backend keeps a copy of: a record made from local models, and written back into them.</summary>
public interface IStateService
{
    /// <summary>The name under which the record travels.</summary>
    string Domain { get; }

    /// <summary>The only models that the domain may read or write. A save of any of them has the domain sent.</summary>
    IReadOnlySet<Type> DataModelScope { get; }

    /// <summary>Whether the older cloud save carries the same data.</summary>
    bool IsMigratedFromLegacy { get; }

    /// <summary>Null when the record could not be made.</summary>
    State? Serialize(IDataModelProvider provider);

    /// <summary>Null when the record could not be made.</summary>
    JObject? SerializeAsJson(IDataModelProvider provider);

    /// <summary>False when the record could not be read or applied.</summary>
    bool Deserialize(JToken json, IDataModelProvider provider);

    /// <summary>An account's record, raised to what a guest, whose models these are, has more of. Null when it could not be made.</summary>
    JObject? Raise(JToken account, IDataModelProvider guest);

    /// <summary>Drops what a fetched record would leave as it is, since it belongs to another player.</summary>
    void Forget(IDataModelProvider provider);
}

/// <summary>The record of a domain. It is read on another thread, so it shares no list or map with a model.</summary>
public abstract class State
{
    [JsonProperty(Order = -2)] public int Version;
}

/// <summary>Gives the player's models by their type.</summary>
public interface IDataModelProvider
{
    T Get<T>() where T : class => (T?)Get(typeof(T)) ?? throw new InvalidOperationException($"There is no data model {typeof(T).FullName}");

    object? Get(Type type);

    void Save(Type type);
}

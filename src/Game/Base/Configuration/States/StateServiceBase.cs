using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration.States.Providers;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>
/// The base of a domain that the client owns. A feature derives from it, names its models and maps them in both directions;
/// bound as an <see cref="IStateService"/>, the domain travels.
/// </summary>
public abstract class StateServiceBase<T>(ILogger logger, params Type[] scope) : IStateService where T : State
{
    public abstract string Domain { get; }

    public IReadOnlySet<Type> DataModelScope { get; } = scope.ToHashSet();

    public abstract bool IsMigratedFromLegacy { get; }

    protected ILogger Logger { get; } = logger;

    public State? Serialize(IDataModelProvider provider) => Serialize(provider, static record => record);

    public JObject? SerializeAsJson(IDataModelProvider provider) => Serialize(provider, StateSerialisationUtility.ToJson);

    public bool Deserialize(JToken json, IDataModelProvider provider)
    {
        if (StateSerialisationUtility.Read<T>(json, StateSerialisationUtility.JsonSerializer, this, Logger, StateConst.LogTag) is not { } record)
            return false;

        try
        {
            provider.Get<StatesVersionDataModel>().Versions[Domain] = record.Version;
            Deserialize(record, new ScopedDataModelProvider(provider, DataModelScope));
            foreach (var type in DataModelScope)
                provider.Save(type);
            provider.Save(typeof(StatesVersionDataModel));
            return true;
        }
        catch (Exception e)
        {
            Logger.Error($"{GetType().Name} exception while deserializing {record}, {e}", StateConst.LogTag);
            return false;
        }
    }

    public JObject? Raise(JToken account, IDataModelProvider guest)
    {
        if (StateSerialisationUtility.Read<T>(account, StateSerialisationUtility.JsonSerializer, this, Logger, StateConst.LogTag) is not { } record)
            return null;

        return Serialize(guest, belongings =>
        {
            Raise(record, (T)belongings);
            return StateSerialisationUtility.ToJson(record);
        });
    }

    public virtual void Forget(IDataModelProvider provider)
    {
    }

    /// <summary>
    /// Raises the account's record, item by item, to what the guest has more of. Nothing is added up, so that nobody gains by signing in twice.
    /// What a domain doesn't raise, such as the progress in events, stays the account's.
    /// </summary>
    protected virtual void Raise(T account, T guest)
    {
    }

    /// <summary>Writes the record into the models, which are saved afterwards.</summary>
    protected abstract void Deserialize(T record, IDataModelProvider provider);

    /// <summary>Makes a new record of the models; its version is set afterwards.</summary>
    protected abstract T SerializeInternal(IDataModelProvider provider);

    /// <summary>A member without which the mapping fails.</summary>
    protected static TMember Required<TMember>([NotNull] TMember? member, [CallerArgumentExpression(nameof(member))] string name = "") =>
        member ?? throw new InvalidDataException($"{name} is missing");

    private TForm? Serialize<TForm>(IDataModelProvider provider, Func<State, TForm> toForm) where TForm : class
    {
        try
        {
            var record = SerializeInternal(new ScopedDataModelProvider(provider, DataModelScope));
            record.Version = provider.Get<StatesVersionDataModel>().GetVersion(Domain);
            return toForm(record);
        }
        catch (Exception e)
        {
            Logger.Error($"[{GetType().Name} exception while serializing state, {e}");
            return null;
        }
    }
}

namespace Oravine.Game.Base.Configuration.States;

/// <summary>Knows which models are replicated, and by which domains.</summary>
public interface IStateReplicationMapping
{
    IReadOnlySet<Type> ReplicatedDataModels { get; }

    /// <summary>Fails for a model that no domain declares.</summary>
    IReadOnlyList<string> GetRelatedStates(Type dataModel);
}

public sealed class StateReplicationMapping : IStateReplicationMapping
{
    private readonly Dictionary<Type, string[]> _dataModelsToStateMapping;

    public StateReplicationMapping(IStateService[] stateServices)
    {
        _dataModelsToStateMapping = stateServices
            .SelectMany(service => service.DataModelScope, (service, model) => (service.Domain, Model: model))
            .GroupBy(use => use.Model, use => use.Domain)
            .ToDictionary(domains => domains.Key, domains => domains.ToArray());
        ReplicatedDataModels = _dataModelsToStateMapping.Keys.ToHashSet();
    }

    public IReadOnlySet<Type> ReplicatedDataModels { get; }

    public IReadOnlyList<string> GetRelatedStates(Type dataModel) =>
        _dataModelsToStateMapping.GetValueOrDefault(dataModel) ?? throw new ArgumentException($"Data model {dataModel.FullName} is not replicated");
}

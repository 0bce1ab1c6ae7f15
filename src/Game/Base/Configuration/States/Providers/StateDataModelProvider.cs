using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.States.Providers;

/// <summary>The models that the game plays with, be they kept by an area of the player's data or by a feature's own document.</summary>
public sealed class StateDataModelProvider(IEnumerable<IDataModel> dataModels) : IDataModelProvider
{
    private readonly Dictionary<Type, IDataModel> _documents = dataModels.ToDictionary(DataTypeOf);

    /// <summary>The <c>T</c> of a <see cref="DataModel{T}"/>, by which scopes name it.</summary>
    public static Type DataTypeOf(IDataModel dataModel)
    {
        for (var type = dataModel.GetType(); type != null; type = type.BaseType)
        {
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(DataModel<>))
                return type.GenericTypeArguments[0];
        }

        throw new InvalidOperationException($"Couldn't find instance property for type {dataModel.GetType().FullName}");
    }

    public object? Get(Type type) => IsOfArea(type) ? BaseData.OfModel(type).ModelObject : _documents.GetValueOrDefault(type)?.DataRaw;

    public void Save(Type type)
    {
        if (IsOfArea(type))
            BaseData.OfModel(type).Save();
        else
            _documents[type].Save();
    }

    private static bool IsOfArea(Type type) => type.IsAssignableTo(typeof(DataModel));

    /// <summary>Makes providers over all documents that are bound.</summary>
    public sealed class Factory(IDataModel[] dataModels)
    {
        public IDataModelProvider Create() => new StateDataModelProvider(dataModels);
    }
}

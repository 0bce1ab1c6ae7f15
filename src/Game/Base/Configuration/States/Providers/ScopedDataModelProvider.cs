namespace Oravine.Game.Base.Configuration.States.Providers;

/// <summary>Holds a domain to the models that it declares, since a save of any other would not have it sent.</summary>
public sealed class ScopedDataModelProvider(IDataModelProvider dataModelProvider, IReadOnlySet<Type> scope) : IDataModelProvider
{
    public object? Get(Type type) => dataModelProvider.Get(InScope(type, "accessing"));

    public void Save(Type type) => dataModelProvider.Save(InScope(type, "saving"));

    private Type InScope(Type type, string use) => scope.Contains(type)
        ? type
        : throw new TypeAccessException(
            $"Tried {use} data model {type.FullName} while its not in scope.{string.Join(",", scope.Select(model => model.FullName))}");
}

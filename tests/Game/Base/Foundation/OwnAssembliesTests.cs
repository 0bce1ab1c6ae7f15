/*
 * Compares the lookup of types below an ancestor with a plain search through all types of the own
 * assemblies; both must give the same types in the same order.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class OwnAssembliesTests
{
    [Theory]
    [InlineData(typeof(IBaseData))]
    [InlineData(typeof(BaseSignal))]
    [InlineData(typeof(Component))]
    [InlineData(typeof(DataModel<>))]
    public void Types_are_found_by_their_ancestor_as_if_all_had_been_loaded(Type ancestor)
    {
        var all = OwnAssemblies.All.SelectMany(assembly => assembly.GetTypes());
        var heirs = all.Where(type => type != ancestor && ReflectionUtility.InheritsOrImplements(type, ancestor)).ToList();
        // Two empty lists would be equal too and prove nothing.
        Assert.NotEmpty(heirs);
        Assert.Equal(heirs, OwnAssemblies.TypesBelow(ancestor));
    }
}

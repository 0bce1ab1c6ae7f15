using System.Reflection;

namespace Oravine.Harness;

/// <summary>Stands in for an interface that is only told things, in a test that starts no whole game.</summary>
public class Silent : DispatchProxy
{
    public static T Of<T>() => Create<T, Silent>();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => null;
}

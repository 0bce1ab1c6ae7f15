using System.Reflection;

namespace Oravine.Harness.Expedition;

/// <summary>
/// Stands in for a part of the expedition that is not there. Each call is written down. What takes time takes a frame,
/// and all goes well unless the test says otherwise.
/// </summary>
public class StandIn : DispatchProxy
{
    private StandIns _all = null!;

    public static object For(Type contract, StandIns all)
    {
        var standIn = Create(contract, typeof(StandIn));
        ((StandIn)standIn)._all = all;
        return standIn;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        var name = targetMethod!.Name;
        _all.Calls.Add(name);
        if (_all.Answers.TryGetValue(name, out var answer))
            return answer(args!);
        return targetMethod.ReturnType == typeof(Task) || targetMethod.ReturnType == typeof(Task<bool>) ? Work(name) : Default(targetMethod);
    }

    private object? Default(MethodInfo method) => method.ReturnType switch
    {
        var type when type == typeof(bool) => !method.IsSpecialName,
        var type when type == typeof(Dictionary<string, object?>) => new Dictionary<string, object?>(),
        var type when type.IsAssignableFrom(typeof(string[])) && type != typeof(object) => Array.Empty<string>(),
        var type when type.IsInterface => For(type, _all),
        var type when type.IsValueType && type != typeof(void) => Activator.CreateInstance(type),
        _ => null,
    };

    private async Task<bool> Work(string name)
    {
        if (_all.Held.TryGetValue(name, out var until))
            await until.Task;
        else
            await Wait.NextFrame();
        if (_all.Broken.Contains(name))
            throw new InvalidOperationException($"{name} is broken");
        return !_all.Failing.Contains(name);
    }
}

/// <summary>What a test has all stand-ins do, by the names of their methods.</summary>
public sealed class StandIns
{
    public List<string> Calls { get; } = [];

    /// <summary>These answer false.</summary>
    public HashSet<string> Failing { get; } = [];

    /// <summary>These throw.</summary>
    public HashSet<string> Broken { get; } = [];

    /// <summary>These take until the test lets them go on.</summary>
    public Dictionary<string, TaskCompletionSource> Held { get; } = [];

    public Dictionary<string, Func<object?[], object?>> Answers { get; } = [];

    public TaskCompletionSource Hold(string method) => Held[method] = new();

    public void Release(string method)
    {
        if (Held.Remove(method, out var held))
            held.SetResult();
    }
}

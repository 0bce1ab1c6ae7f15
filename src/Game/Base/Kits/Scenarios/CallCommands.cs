using Newtonsoft.Json;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Calls a method of a component, which must be open by <see cref="CallableByNameAttribute"/>.</summary>
public sealed class CallMethod : BaseCommand
{
    private Action? _voidDelegate;

    public CallMethod() { }

    public CallMethod(ProxyObjectSaver<Component> script, string methodName) => (Script, MethodName) = (script, methodName);

    [JsonProperty("_methodName")]
    public string? MethodName { get; set; }

    [JsonProperty("_script")]
    public ProxyObjectSaver<Component> Script { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [Script];

    public override void Init() => _voidDelegate = Calls.Bind<Action>(Script.Value, MethodName);

    public override Task Execute()
    {
        _voidDelegate?.Invoke();
        return Task.CompletedTask;
    }
}

/// <summary>Calls a method that takes its time, on the component of a class name.</summary>
public sealed class AsyncCommand : BaseCommand
{
    private Func<Task>? _taskDelegate;

    [JsonProperty("_componentName")]
    public string? ComponentName { get; set; }

    [JsonProperty("_methodName")]
    public string? MethodName { get; set; }

    [JsonProperty("_sceneObject")]
    public ProxyObjectSaver<SceneObject> SceneObject { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [SceneObject];

    public override void Init()
    {
        var component = SceneObject.Value?.Components.FirstOrDefault(component => component.GetType().Name == ComponentName);
        _taskDelegate = Calls.Bind<Func<Task>>(component, MethodName);
    }

    public override Task Execute() => _taskDelegate?.Invoke() ?? Task.CompletedTask;
}

internal static class Calls
{
    /// <summary>None when the class has no such method; an error when the method has another shape.</summary>
    public static T? Bind<T>(Component? component, string? methodName) where T : Delegate
    {
        if (component == null)
            return null;
        ArgumentNullException.ThrowIfNull(methodName);
        return CallableByNameAttribute.Find(component.GetType(), methodName)?.CreateDelegate<T>(component);
    }
}

/// <summary>Lets clips and scenarios raise an event whose listeners the template sets.</summary>
public sealed class EventCallBack : Component
{
    public event Action? CustomEvent;

    [CallableByName]
    public void Execute() => CustomEvent?.Invoke();
}

using System.Reflection;
using System.Text;
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Objects;
using Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

// Things of the engine in the hands of a script. It holds numbers for them, and reaches only what is registered.
public sealed partial class DynamicMiniGameBehaviour
{
    private const int MaxReferences = 2048;
    private const int MaxOwnedObjects = 512;
    private const int MaxNameLength = 128;
    private const int MaxBuilderLength = 65536;

    private readonly Dictionary<int, object> _csharpObjects = [];
    private readonly HashSet<SceneObject> _csharpOwnedObjects = [];
    private int _nextCSharpObject;

    /// <summary>Makes a thing known to the script. The same thing keeps its number; values are copies, each with a new one.</summary>
    public object? CSharpReference(object? value)
    {
        switch (value)
        {
            case null or HostObject { Exists: false }:
                return null;
            case string or bool or int or float or double:
                return value;
            case Enum member:
                return Convert.ToInt32(member);
            case HostMaterial material when !_csharpMaterials.Contains(material.Material) && !_componentMaterials.ContainsValue(material.Material):
                throw new ArgumentException("Use cs.material to obtain an owned material copy.");
        }

        var type = DynamicCSharpRegistry.Name(value);
        if (value is not ValueType)
        {
            foreach (var (known, held) in _csharpObjects)
            {
                if (held.Equals(value))
                    return new { id = known, type };
            }
        }

        if (_csharpObjects.Count >= MaxReferences)
            throw new InvalidOperationException("Too many C# object references.");
        var id = _nextCSharpObject = checked(_nextCSharpObject + 1);
        _csharpObjects[id] = value;
        return new { id, type };
    }

    public void EnsureCSharpCapacity(int objects)
    {
        if (IsDetached)
            throw new OperationCanceledException();
        if (_csharpObjects.Count >= MaxReferences || _csharpOwnedObjects.Count + objects > MaxOwnedObjects)
            throw new InvalidOperationException("Too many view-owned C# objects.");
    }

    /// <summary>Gives the script a tree to do with as it likes. It goes with the view.</summary>
    public object? OwnCSharpPrefab(SceneObject instance)
    {
        var tree = instance.GetAllBelow<SceneObject>(inactive: true);
        EnsureCSharpCapacity(tree.Count);
        _csharpOwnedObjects.UnionWith(tree);
        OwnNative(instance);
        return CSharpReference(new HostSceneObject(instance));
    }

    private bool TryCallCSharp(string operation, JObject args, out object? result)
    {
        result = null;
        if (!operation.StartsWith("csharp.", StringComparison.Ordinal))
            return false;
        if (TryCallMesh(operation, args, out result) || TryCallCSharpExtensions(operation, args, out result))
            return true;
        var given = args["args"] as JArray ?? [];
        result = operation switch
        {
            "csharp.get" or "csharp.set" or "csharp.call" => CallMember(operation, args, given),
            "csharp.static" => CallStatic(args, given),
            "csharp.create" => Create(args, given),
            "csharp.component" => ComponentOf(args),
            "csharp.bind" => CSharpReference(new HostSceneObject(GetBinding<SceneObject>((string?)args["key"]))),
            "csharp.parent" => Reparent(args),
            "csharp.release" => Forget((int)Required(args, "id")),
            _ => throw new ArgumentException("Unknown C# bridge operation."),
        };
        return true;
    }

    private object CSharpObject(int id) => _csharpObjects.TryGetValue(id, out var known) && known is not HostObject { Exists: false }
        ? known
        : throw new ArgumentException("C# reference is released or destroyed.");

    private object CSharpObject(JObject args, string name = "id") => CSharpObject((int)Required(args, name));

    private SceneObject SceneObjectOf(JObject args) =>
        CSharpObject(args) is HostSceneObject known ? known.Place : throw new ArgumentException("Expected a scene object reference.");

    private object? CallMember(string operation, JObject args, JArray given)
    {
        var target = CSharpObject(args);
        var (type, name) = (DynamicCSharpRegistry.Named(DynamicCSharpRegistry.Name(target)), (string?)args["member"] ?? "");
        if (operation == "csharp.call")
        {
            var (method, arguments) = MatchMethod(type, name, given, isStatic: false);
            CheckCall(target, name, arguments);
            return CSharpReference(Invoke(() => method.Invoke(target, arguments)));
        }

        if (!type.Members.TryGetValue(name, out var member))
            throw new ArgumentException("Unregistered C# member.");
        if (operation == "csharp.get")
            return CSharpReference(Read(member, target));
        SetMember(target, member, args["value"]);
        return null;
    }

    private void CheckCall(object target, string name, object?[] arguments)
    {
        switch (target)
        {
            case StringBuilder builder when name == "Append" && arguments[0] is string text:
                CheckBuilder(builder.Length + text.Length);
                break;
            case HostParticleSystem when name == "Emit" && arguments[0] is < 0 or > MaxParticles:
                throw new ArgumentException("Emit count must be between 0 and 10000.");
            case HostSceneObject known when name == "SetActive":
                var isActive = known.activeSelf;
                RememberCSharp(known, "activeSelf", () => known.SetActive(isActive));
                break;
        }
    }

    private void SetMember(object target, MemberInfo member, JToken? token)
    {
        var value = CSharpArgument(token, TypeOf(member));
        switch (target)
        {
            case HostMeshFilter filter when member.Name == "sharedMesh":
                RememberMeshBinding(filter.Renderer);
                break;
            case StringBuilder when member.Name == "Length":
                CheckBuilder((int)value!);
                break;
            case HostSceneObject when member.Name == "layer" && value is < 0 or > 31:
                throw new ArgumentException("Layer must be between 0 and 31.");
        }

        if (member is PropertyInfo property && property.SetMethod?.IsPublic != true)
            throw new ArgumentException("C# property is read-only.");
        if (target is HostObject known)
            WriteRememberedProperty(known.Target, PlaceMember(known, member.Name), value, () => Read(member, target), changed => Write(member, target, changed));
        else
            Write(member, target, value);
    }

    // An object's whole place is remembered as one.
    private static string PlaceMember(HostObject target, string member) => target is HostTransform && member != "name" ? $"transform.{member}" : member;

    private object? CallStatic(JObject args, JArray given)
    {
        var (method, arguments) = MatchMethod(DynamicCSharpRegistry.Named((string?)args["type"]), (string?)args["member"] ?? "", given, isStatic: true);
        return CSharpReference(Invoke(() => method.Invoke(null, arguments)));
    }

    private object? Create(JObject args, JArray given)
    {
        EnsureCSharpCapacity(0);
        var type = DynamicCSharpRegistry.Named((string?)args["type"]);
        if (type.Type == typeof(HostSceneObject))
        {
            if (given is not [{ Type: JTokenType.String } name] || ((string)name!).Length > MaxNameLength)
                throw new ArgumentException("A scene object needs a bounded name.");
            EnsureCSharpCapacity(1);
            var created = args["ui"] is { Type: JTokenType.Boolean } ui && (bool)ui ? new Slot((string)name!) : new SceneObject((string)name!);
            Owner.Add(created);
            return OwnCSharpPrefab(created);
        }

        if (type.Type == typeof(StringBuilder) && given is [{ Type: JTokenType.String } text])
            CheckBuilder(((string)text!).Length);
        var (constructor, arguments) = MatchOverload(type.Constructors, given);
        return CSharpReference(Invoke(() => constructor.Invoke(arguments)));
    }

    private object? ComponentOf(JObject args)
    {
        var place = SceneObjectOf(args);
        var type = DynamicCSharpRegistry.Named((string?)args["type"]).OnObject ?? throw new ArgumentException("Unsupported component type.");
        var found = type.Find(place);
        if (found != null || args["add"] is not { Type: JTokenType.Boolean } add || !(bool)add)
            return CSharpReference(found);
        RequireCSharpOwned(place);
        EnsureCSharpCapacity(0);
        return CSharpReference(type.Add(place));
    }

    private object? Reparent(JObject args)
    {
        var moved = SceneObjectOf(args);
        RequireCSharpOwned(moved);
        var parent = CSharpObject(args, "parent") switch
        {
            HostSceneObject known => known.Place,
            HostTransform transform => transform.Owner,
            _ => null,
        };
        if (parent == null || parent.IsBelow(moved))
            throw new ArgumentException("Invalid object parent.");
        moved.SetParent(parent, args["worldPositionStays"] is { Type: JTokenType.Boolean } stays && (bool)stays);
        if (!_ownedNativeViews.Contains(moved))
            OwnNative(moved);
        return null;
    }

    private object? Forget(int id)
    {
        _csharpObjects.Remove(id);
        return null;
    }

    private void RequireCSharpOwned(SceneObject instance)
    {
        if (!_csharpOwnedObjects.Contains(instance))
            throw new InvalidOperationException("Operation requires an object created by this C# bridge.");
    }

    private void RememberCSharp(HostObject target, string name, Action restore) => RememberProperty(target.Target, name, () => () =>
    {
        if (target.Exists)
            restore();
    });

    /// <summary>A value of the script as the parameter's type.</summary>
    private object? CSharpArgument(JToken? token, Type type)
    {
        if (token is JObject { Count: 1 } reference && reference["$ref"] is { Type: JTokenType.Integer } id)
            return CSharpObject((int)id) is var known && type.IsInstanceOfType(known) ? known : throw new ArgumentException("C# reference type mismatch.");
        return token?.Type switch
        {
            JTokenType.Null when !type.IsValueType => null,
            JTokenType.String when type == typeof(string) => (string?)token,
            JTokenType.Boolean when type == typeof(bool) => (bool)token,
            JTokenType.Integer when type == typeof(int) => checked((int)(long)token),
            JTokenType.Integer when type.IsEnum && Enum.ToObject(type, checked((int)(long)token)) is var member && Enum.IsDefined(type, member) => member,
            JTokenType.Integer or JTokenType.Float when type == typeof(float) && (float)token is var number && float.IsFinite(number) => number,
            _ => throw new ArgumentException($"Invalid C# argument for {type.Name}"),
        };
    }

    private (MethodInfo Method, object?[] Arguments) MatchMethod(DynamicCSharpType type, string name, JArray given, bool isStatic) =>
        type.Methods.TryGetValue(name, out var overloads)
            ? MatchOverload(overloads.Where(method => method.IsStatic == isStatic), given)
            : throw new ArgumentException("Unregistered C# method.");

    private (T Overload, object?[] Arguments) MatchOverload<T>(IEnumerable<T> candidates, JArray given) where T : MethodBase
    {
        foreach (var candidate in candidates)
        {
            var parameters = candidate.GetParameters();
            if (parameters.Length != given.Count)
                continue;
            try
            {
                return (candidate, [.. parameters.Zip(given, (parameter, token) => CSharpArgument(token, parameter.ParameterType))]);
            }
            catch (ArgumentException)
            {
                // Perhaps the next one takes them.
            }
        }

        throw new ArgumentException("No registered C# overload matches.");
    }

    private static object? Read(MemberInfo member, object target) =>
        Invoke(() => member is PropertyInfo property ? property.GetValue(target) : ((FieldInfo)member).GetValue(target));

    private static void Write(MemberInfo member, object target, object? value) => Invoke(() =>
    {
        if (member is PropertyInfo property)
            property.SetValue(target, value);
        else
            ((FieldInfo)member).SetValue(target, value);
        return null;
    });

    private static Type TypeOf(MemberInfo member) => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

    /// <summary>Lets out what the thing itself has thrown, not the wrapping of the call.</summary>
    private static object? Invoke(Func<object?> call)
    {
        try
        {
            return call();
        }
        catch (TargetInvocationException e) when (e.InnerException != null)
        {
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(e.InnerException);
            throw;
        }
    }

    private static void CheckBuilder(int length)
    {
        if (length is < 0 or > MaxBuilderLength)
            throw new ArgumentException("A text builder is limited to 65536 characters.");
    }

    private void ReleaseCSharp()
    {
        ReleaseCSharpMeshes();
        _csharpMaterials.Clear();
        _csharpRendererMaterials.Clear();
        _csharpObjects.Clear();
        _csharpOwnedObjects.Clear();
        _csharpSubscriptions.Clear();
    }
}

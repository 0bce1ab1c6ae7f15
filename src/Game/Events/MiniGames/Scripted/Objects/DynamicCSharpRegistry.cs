using System.Reflection;
using System.Text;
using Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

namespace Oravine.Game.Events.MiniGames.Scripted.Objects;

/// <summary>One type that scripts may touch, with all that they may do to it. What is not registered does not exist for them.</summary>
internal sealed class DynamicCSharpType(Type type)
{
    private const BindingFlags Instance = BindingFlags.Public | BindingFlags.Instance;

    public Type Type => type;

    public List<ConstructorInfo> Constructors { get; } = [];

    public Dictionary<string, List<MethodInfo>> Methods { get; } = [];

    public Dictionary<string, MemberInfo> Members { get; } = [];

    /// <summary>For components: how an object's is found, and how it gets one.</summary>
    public (Func<SceneObject, object?> Find, Func<SceneObject, object> Add)? OnObject { get; init; }

    public DynamicCSharpType Constructor(params Type[] types)
    {
        Constructors.Add(type.GetConstructor(types) ?? throw new InvalidOperationException($"Missing constructor on {type}"));
        return this;
    }

    public DynamicCSharpType Method(string name, params Type[] types)
    {
        var method = type.GetMethod(name, types) ?? throw new InvalidOperationException($"Missing method {type}.{name}");
        if (!Methods.TryGetValue(name, out var overloads))
            Methods[name] = overloads = [];
        overloads.Add(method);
        return this;
    }

    public DynamicCSharpType With(params ReadOnlySpan<string> members)
    {
        foreach (var name in members)
            Members.Add(name, (MemberInfo?)type.GetProperty(name, Instance) ?? type.GetField(name, Instance) ?? throw new InvalidOperationException($"Missing member {type}.{name}"));
        return this;
    }
}

/// <summary>The types that scripts may touch, by the names under which they know them.</summary>
internal static class DynamicCSharpRegistry
{
    private static readonly Type Number = typeof(float), Text = typeof(string), Whole = typeof(int), Flag = typeof(bool);

    public static IReadOnlyDictionary<string, DynamicCSharpType> Types { get; } = Create();

    public static DynamicCSharpType Named(string? name) =>
        name != null && Types.TryGetValue(name, out var type) ? type : throw new ArgumentException($"Unregistered C# type: {name}");

    /// <summary>The name of the value's own type; a base type does not count.</summary>
    public static string Name(object value)
    {
        foreach (var (name, type) in Types)
        {
            if (type.Type == value.GetType())
                return name;
        }

        throw new ArgumentException($"C# return type is not registered: {value.GetType().FullName}");
    }

    private static Dictionary<string, DynamicCSharpType> Create()
    {
        var (vector2, vector3, color) = (typeof(HostVector2), typeof(HostVector3), typeof(HostColor));
        return new()
        {
            ["Oravine.Vector2"] = new DynamicCSharpType(vector2).Constructor(Number, Number).With("x", "y", "magnitude", "normalized")
                .Method("Distance", vector2, vector2).Method("Lerp", vector2, vector2, Number).Method("Dot", vector2, vector2),
            ["Oravine.Vector3"] = new DynamicCSharpType(vector3).Constructor(Number, Number, Number).With("x", "y", "z", "magnitude", "normalized")
                .Method("Distance", vector3, vector3).Method("Lerp", vector3, vector3, Number).Method("Dot", vector3, vector3).Method("Cross", vector3, vector3),
            ["Oravine.Quaternion"] = new DynamicCSharpType(typeof(HostQuaternion)).Constructor(Number, Number, Number, Number).With("x", "y", "z", "w", "eulerAngles")
                .Method("Euler", Number, Number, Number).Method("Slerp", typeof(HostQuaternion), typeof(HostQuaternion), Number),
            ["Oravine.Color"] = new DynamicCSharpType(color).Constructor(Number, Number, Number, Number).With("r", "g", "b", "a"),
            ["Oravine.Rect"] = new DynamicCSharpType(typeof(HostRect)).Constructor(Number, Number, Number, Number).With("x", "y", "width", "height"),

            ["Oravine.SceneObject"] = new DynamicCSharpType(typeof(HostSceneObject)).Constructor(Text)
                .With("name", "layer", "activeSelf", "activeInHierarchy", "transform").Method("SetActive", Flag),
            ["Oravine.Transform"] = Placed(new(typeof(HostTransform)) { OnObject = (FindPlace(isElement: false), AddPlace) }),
            ["Oravine.RectTransform"] = Placed(new(typeof(HostRectTransform)) { OnObject = (FindPlace(isElement: true), AddPlace) })
                .With("anchoredPosition", "sizeDelta", "anchorMin", "anchorMax", "pivot"),

            ["Oravine.Sprite"] = new(typeof(HostSprite)),
            ["Oravine.Material"] = new DynamicCSharpType(typeof(HostMaterial)).Method("SetFloat", Text, Number).Method("SetColor", Text, color)
                .Method("HasProperty", Text).Method("GetFloat", Text).Method("GetColor", Text),
            ["Oravine.SpriteRenderer"] = Component<HostSpriteRenderer>().With("sprite", "color", "enabled", "flipX", "flipY", "sortingOrder", "sharedMaterial"),
            ["Oravine.Mesh"] = new DynamicCSharpType(typeof(HostMesh)).With("vertexCount", "isReadable"),
            ["Oravine.MeshFilter"] = Component<HostMeshFilter>().With("sharedMesh"),
            ["Oravine.MeshRenderer"] = Component<HostMeshRenderer>().With("enabled", "sortingOrder", "sharedMaterial"),
            ["Oravine.Camera"] = Component<HostCamera>()
                .With("enabled", "orthographic", "orthographicSize", "fieldOfView", "nearClipPlane", "farClipPlane", "depth", "cullingMask", "backgroundColor"),

            ["Oravine.CanvasGroup"] = Component<HostCanvasGroup>().With("alpha", "interactable", "blocksRaycasts"),
            ["Oravine.Image"] = Component<HostImage>().With("sprite", "color", "enabled", "raycastTarget", "fillAmount"),
            ["Oravine.Button"] = Component<HostButton>().With("interactable", "enabled"),
            ["Oravine.Slider"] = Component<HostSlider>().With("value", "minValue", "maxValue", "interactable", "enabled"),
            ["Oravine.Toggle"] = Component<HostToggle>().With("isOn", "interactable", "enabled"),
            ["Oravine.LayoutElement"] = Component<HostLayoutElement>()
                .With("preferredWidth", "preferredHeight", "minWidth", "minHeight", "flexibleWidth", "flexibleHeight", "ignoreLayout"),
            ["Oravine.GridLayoutGroup"] = Component<HostGridLayout>().With("cellSize", "spacing", "enabled", "constraint", "constraintCount", "childAlignment"),
            ["Oravine.HorizontalLayoutGroup"] = Line(Component<HostHorizontalLayout>()),
            ["Oravine.VerticalLayoutGroup"] = Line(Component<HostVerticalLayout>()),
            ["Oravine.ContentSizeFitter"] = Component<HostContentSizeFitter>().With("enabled", "horizontalFit", "verticalFit"),
            ["Oravine.ScrollView"] = Component<HostScrollView>().With("content", "viewport", "horizontal", "vertical", "enabled", "normalizedPosition"),

            ["Oravine.Animator"] = Component<HostAnimator>().With("enabled", "speed")
                .Method("SetTrigger", Text).Method("SetBool", Text, Flag).Method("SetFloat", Text, Number).Method("SetInteger", Text, Whole).Method("Play", Text),
            ["Oravine.AudioSource"] = Component<HostAudioSource>().With("clip", "enabled", "mute", "loop", "volume", "pitch")
                .Method("Play").Method("Stop").Method("PlayOneShot", typeof(HostAudioClip), Number),
            ["Oravine.AudioClip"] = new(typeof(HostAudioClip)),

            ["Oravine.Rigidbody2D"] = Component<HostRigidbody2D>().With("velocity", "angularVelocity", "gravityScale", "mass", "simulated", "bodyType")
                .Method("AddForce", vector2).Method("MovePosition", vector2),
            ["Oravine.BoxCollider2D"] = Component<HostBoxCollider2D>().With("enabled", "isTrigger", "offset", "size"),
            ["Oravine.CircleCollider2D"] = Component<HostCircleCollider2D>().With("enabled", "isTrigger", "offset", "radius"),
            ["Oravine.Rigidbody"] = Component<HostRigidbody>().With("velocity", "angularVelocity", "useGravity", "isKinematic", "mass")
                .Method("AddForce", vector3).Method("MovePosition", vector3),
            ["Oravine.BoxCollider"] = Component<HostBoxCollider>().With("enabled", "isTrigger", "center", "size"),
            ["Oravine.SphereCollider"] = Component<HostSphereCollider>().With("enabled", "isTrigger", "center", "radius"),
            ["Oravine.ParticleSystem"] = Component<HostParticleSystem>().Method("Play").Method("Stop").Method("Clear").Method("Emit", Whole),

            ["Oravine.Label"] = Component<HostLabel>().With("text", "font", "fontSize", "color", "enabled", "raycastTarget"),
            ["Oravine.Font"] = new(typeof(HostFont)),
            ["Oravine.InputField"] = Component<HostInputField>().With("text", "interactable", "readOnly", "characterLimit"),
            ["System.Text.StringBuilder"] = new DynamicCSharpType(typeof(StringBuilder)).Constructor().Constructor(Text).With("Length")
                .Method("Append", Text).Method("Clear").Method("ToString"),
        };

        DynamicCSharpType Placed(DynamicCSharpType type) => type
            .With("name", "gameObject", "localPosition", "localScale", "localEulerAngles", "position", "childCount")
            .Method("GetChild", Whole).Method("Find", Text).Method("TransformPoint", vector3).Method("InverseTransformPoint", vector3);

        static DynamicCSharpType Line(DynamicCSharpType type) =>
            type.With("spacing", "childControlWidth", "childControlHeight", "childForceExpandWidth", "childForceExpandHeight", "enabled", "childAlignment");
    }

    private static DynamicCSharpType Component<T>() where T : HostComponent, IHostComponent<T> => new(typeof(T)) { OnObject = (T.Find, T.Add) };

    // Every object has a place of one of the two kinds, and none gets another.
    private static Func<SceneObject, object?> FindPlace(bool isElement) => owner => owner is Element == isElement ? HostTransform.Of(owner) : null;

    private static object AddPlace(SceneObject owner) => throw new ArgumentException("Unsupported component type.");
}

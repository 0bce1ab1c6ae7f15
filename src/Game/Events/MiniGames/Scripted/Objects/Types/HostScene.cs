/*
 * Shows scripts the scene's objects, their transforms and cameras, and translates layer numbers
 * into the engine's named sights. A transform is no separate thing in the engine: HostTransform
 * wraps the object itself, and HostTransform.Of picks the interface kind for elements. Hidden
 * widget parts that HostParts adds are left out when scripts count or index children. HostLayers
 * does the translation for objects, colliders and camera masks alike, so these stay comparable.
 */
using Oravine.Engine.Physics;

namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>An object of the scene.</summary>
public sealed class HostSceneObject(SceneObject target) : HostObject(target)
{
    public HostSceneObject(string name) : this(new SceneObject(name)) { }

    internal SceneObject Place => target;

    public string name { get => target.Name; set => target.Name = value; }

    /// <summary>From 0 to 31: tells cameras and rays what to look at.</summary>
    public int layer
    {
        get => HostLayers.Of(target);
        set
        {
            target.Sight = HostLayers.SightOf(value);
            // Colliders hold a layer number of their own, copied when they were attached, so it
            // has to be brought along here.
            foreach (var collider in target.GetAll<Collider>())
                collider.Layer = value;
        }
    }

    public bool activeSelf => target.Active;

    public bool activeInHierarchy => target.IsActive;

    public HostTransform transform => HostTransform.Of(target);

    public void SetActive(bool active) => target.Active = active;
}

/// <summary>Where an object of the scene stands.</summary>
public class HostTransform(SceneObject target) : HostComponent(target, target)
{
    /// <summary>
    /// Elements need the derived type for their anchors and size. It also matters for equality:
    /// HostObject compares exact types, so a plain HostTransform of an element would not equal its
    /// HostRectTransform.
    /// </summary>
    internal static HostTransform Of(SceneObject target) => target is Element element ? new HostRectTransform(element) : new HostTransform(target);

    public string name { get => Owner.Name; set => Owner.Name = value; }

    public HostSceneObject gameObject => new(Owner);

    public HostVector3 localPosition { get => Owner.Position; set => Owner.Position = value; }

    public HostVector3 localScale { get => Owner.Scale; set => Owner.Scale = value; }

    public HostVector3 localEulerAngles { get => Owner.EulerAngles; set => Owner.EulerAngles = value; }

    public HostVector3 position { get => Owner.WorldPosition; set => Owner.WorldPosition = value; }

    public int childCount => Children.Count();

    /// <summary>
    /// Shared by childCount and GetChild so that their numbers agree. With a hidden image part
    /// followed by A and B, the count is 2 and index 0 is A.
    /// </summary>
    private IEnumerable<SceneObject> Children => Owner.Children.Where(child => !HostParts.IsPart(child));

    /// <summary>
    /// A negative index and one past the end both find nothing and end in the exception. Each call
    /// walks the children from the start.
    /// </summary>
    public HostTransform GetChild(int index) => Of(Children.ElementAtOrDefault(index) ?? throw new ArgumentOutOfRangeException(nameof(index)));

    /// <summary>
    /// A path that leads nowhere gives null, where GetChild throws.
    /// </summary>
    public HostTransform? Find(string path) => Owner.Find(path) is { } found ? Of(found) : null;

    public HostVector3 TransformPoint(HostVector3 local) => Owner.ToWorld(local);

    public HostVector3 InverseTransformPoint(HostVector3 world) => Owner.ToLocal(world);
}

/// <summary>Where an element of the interface stands.</summary>
public sealed class HostRectTransform(Element target) : HostTransform(target)
{
    /// <summary>
    /// The cast holds because the constructor accepts only an Element and hands that same object on
    /// as the owner.
    /// </summary>
    internal Element Element => (Element)Owner;

    public HostVector2 anchoredPosition { get => Element.Offset; set => Element.Offset = value; }

    public HostVector2 sizeDelta { get => Element.Size; set => Element.Size = value; }

    public HostVector2 anchorMin { get => Element.AnchorMin; set => Element.AnchorMin = value; }

    public HostVector2 anchorMax { get => Element.AnchorMax; set => Element.AnchorMax = value; }

    public HostVector2 pivot { get => Element.Pivot; set => Element.Pivot = value; }
}

/// <summary>Shows what stands in front of it.</summary>
public sealed class HostCamera(Camera target) : HostComponent(target.Owner, target), IHostComponent<HostCamera>
{
    static HostCamera? IHostComponent<HostCamera>.Find(SceneObject owner) => owner.Get<Camera>() is { } camera ? new(camera) : null;

    static HostCamera IHostComponent<HostCamera>.Add(SceneObject owner) => new(owner.Add<Camera>());

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    /// <summary>
    /// The engine stores the opposite flag, so both directions negate.
    /// </summary>
    public bool orthographic { get => !target.IsPerspective; set => target.IsPerspective = !value; }

    /// <summary>Half the height that a flat camera shows.</summary>
    public float orthographicSize { get => target.Height / 2; set => target.Height = value * 2; }

    public float fieldOfView { get => target.FieldOfView; set => target.FieldOfView = value; }

    public float nearClipPlane { get => target.Near; set => target.Near = value; }

    public float farClipPlane { get => target.Far; set => target.Far = value; }

    /// <summary>Cameras with a greater one draw later.</summary>
    public float depth { get => target.Depth; set => target.Depth = (int)value; }

    /// <summary>A bit for each layer that it sees.</summary>
    public int cullingMask
    {
        // Sets one bit for each sight: layers 0 and 3 give 1 | 8 = 9. Sights without a layer
        // number count as layer 0.
        get => target.Sees.Aggregate(0, (mask, sight) => mask | 1 << HostLayers.Of(sight));
        // Replaces the whole list by testing all 32 bits: 9 selects layers 0 and 3, and -1, which
        // has every bit set, selects all of them.
        set => target.Sees = [.. Enumerable.Range(0, 32).Where(layer => (value & 1 << layer) != 0).Select(HostLayers.SightOf)];
    }

    public HostColor backgroundColor { get => target.Background; set => target.Background = value; }
}

/// <summary>Scripts number what cameras and rays tell apart; the engine names it.</summary>
internal static class HostLayers
{
    /// <summary>
    /// SightOf writes this prefix and Of looks for it, so both must use the same one or numbers no
    /// longer survive the way there and back.
    /// </summary>
    private const string Prefix = "Layer ";

    /// <summary>
    /// Layer 0 is the engine's default sight, so untouched objects and scripts agree on it. Layer 5
    /// becomes "Layer 5", in the same digits under every culture.
    /// </summary>
    public static string SightOf(int layer) => layer == 0 ? SceneObject.DefaultSight : Prefix + layer.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public static int Of(SceneObject target) => Of(target.SightInWorld);

    /// <summary>
    /// Never throws for a foreign name: without the prefix, or without a whole number after it, the
    /// answer is 0.
    /// </summary>
    public static int Of(string sight) => sight.StartsWith(Prefix, StringComparison.Ordinal) && int.TryParse(sight.AsSpan(Prefix.Length), out var layer) ? layer : 0;
}

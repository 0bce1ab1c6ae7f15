/*
 * Carries out the calls that a script makes on object references: materials, sibling order,
 * raycasts, events, destruction and named assets. TryCallCSharpExtensions picks the operation and
 * hands results that are objects to CSharpReference. Materials are copied before the script gets
 * them, and the copies count towards one limit together with those in _componentMaterials. A
 * subscription is entered in _csharpSubscriptions as well as in _componentSubscriptions, so that
 * destroying an object can first end those that belong to its tree.
 */
using Newtonsoft.Json.Linq;
using Oravine.Engine.Physics;
using Oravine.Game.Events.MiniGames.Scripted.Objects;
using Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

public sealed partial class DynamicMiniGameBehaviour
{
    private const int MaxMaterials = 128;
    private const int MaxHits = 128;
    /// <summary>
    /// Every bit set but one: for a layer numbered 2, 1 &lt;&lt; 2 is 4, and ~4 leaves out only
    /// that layer.
    /// </summary>
    private const int AllButIgnoredLayer = ~(1 << PhysicsWorld.IgnoredLayer);

    /// <summary>
    /// Copies for renderers and for material assets. Those for pictures are in _componentMaterials.
    /// </summary>
    private readonly HashSet<Material> _csharpMaterials = [];
    private readonly Dictionary<Renderer, Material> _csharpRendererMaterials = [];
    /// <summary>
    /// The object that each subscription number belongs to, by which DestroyCSharpSceneObject finds
    /// the ones to end.
    /// </summary>
    private readonly Dictionary<int, SceneObject> _csharpSubscriptions = [];

    /// <summary>
    /// False means that the operation is not known here. Some operations, such as setting the
    /// sibling index, give true with a null result.
    /// </summary>
    private bool TryCallCSharpExtensions(string operation, JObject args, out object? result)
    {
        result = null;
        switch (operation)
        {
            case "csharp.material":
                EnsureCSharpCapacity(0);
                result = CSharpReference(new HostMaterial(OwnMaterialOf(CSharpObject(args))));
                return true;
            case "csharp.sibling":
                var moved = SceneObjectOf(args);
                RequireCSharpOwned(moved);
                // Zero is allowed; a negative index throws before the object is moved.
                moved.SiblingIndex = ScriptValues.Int(args["index"]) is >= 0 and var index ? index : throw new ArgumentOutOfRangeException(nameof(index));
                return true;
            case "csharp.raycast3d" or "csharp.raycast2d":
                result = CSharpRaycast(operation == "csharp.raycast2d", args);
                return true;
            case "csharp.subscribe":
                result = SubscribeCSharp(args);
                return true;
            case "csharp.destroy":
                result = DestroyCSharpSceneObject(SceneObjectOf(args));
                return true;
            case "csharp.asset":
                result = CSharpReference(AssetOf((string?)args["key"], (string?)args["type"]));
                return true;
            default:
                return false;
        }
    }

    private Material CopyCSharpMaterial(Material? source)
    {
        if (source == null)
            throw new ArgumentException("The target has no material.");
        // Both collections share the limit: with 100 copies here and 28 for pictures, the next one
        // is refused.
        if (_csharpMaterials.Count + _componentMaterials.Count >= MaxMaterials)
            throw new InvalidOperationException("Too many view materials.");
        var copy = source.Copy();
        _csharpMaterials.Add(copy);
        return copy;
    }

    /// <summary>The view's own copy of what a thing is drawn with. Asked again, it is the same.</summary>
    private Material OwnMaterialOf(object target)
    {
        switch (target)
        {
            case HostImage image:
                // OwnMaterial does not check the limit itself, so it is done here. A picture that
                // has its copy already passes even when the limit is reached.
                if (!_componentMaterials.ContainsKey(image.Picture) && _csharpMaterials.Count + _componentMaterials.Count >= MaxMaterials)
                    throw new InvalidOperationException("Too many view materials.");

                // A plain picture has none before it is given one.
                if (image.Picture.Material == null)
                {
                    // Must come before the material is set. OwnMaterial remembers under the same
                    // key afterwards and is ignored, so the picture ends up without a material
                    // again.
                    RememberProperty(image.Picture, "material", () => () => image.Picture.Material = null);
                    image.Picture.Material = new("Script", Color.White, Shading.Flat);
                }

                return OwnMaterial(image.Picture);
            case HostSpriteRenderer { Target: SpriteRenderer sprite }:
                // A sprite without a material is given a plain white one as it is read, so that
                // there is something to copy.
                return OwnRendererMaterial(sprite, () => sprite.Material ??= new("Script", Color.White, Shading.Flat), material => sprite.Material = material);
            case HostMeshRenderer { Target: MeshRenderer mesh }:
                // Nothing is filled in here: a mesh renderer without a material makes
                // CopyCSharpMaterial throw.
                return OwnRendererMaterial(mesh, () => mesh.Material, material => mesh.Material = material);
            default:
                throw new ArgumentException("Expected a UI graphic or renderer.");
        }
    }

    private Material OwnRendererMaterial(Renderer renderer, Func<Material?> read, Action<Material?> write)
    {
        if (_csharpRendererMaterials.TryGetValue(renderer, out var own))
            return own;
        own = CopyCSharpMaterial(read());
        // The copy is not on the renderer yet, so what read gives at this point is still the
        // former material, and that is remembered.
        WriteRememberedProperty(renderer, "sharedMaterial", own, read, write!);
        return _csharpRendererMaterials[renderer] = own;
    }

    private object AssetOf(string? key, string? type)
    {
        EnsureCSharpCapacity(0);
        // A missing key gives null, which ends in the same exception as a binding of another kind.
        HostObject asset = _bindings.GetValueOrDefault(key ?? "") switch
        {
            Sprite sprite => new HostSprite(sprite),
            AudioClip clip => new HostAudioClip(clip),
            TextStyle font => new HostFont(font),
            Material material => new HostMaterial(material),
            Mesh mesh => new HostMesh(mesh),
            _ => throw new ArgumentException("Expected a named sprite, audio clip, font, material or mesh asset."),
        };
        // The type that the script names must match the kind found. This is tested before the copy
        // below, so a mismatch uses up no material.
        if (DynamicCSharpRegistry.Name(asset) != type)
            throw new ArgumentException("C# asset type mismatch.");
        // A material is copied anew on each call, so that changes by the script do not touch the
        // bound one. The other kinds are handed over as they are.
        return asset is HostMaterial shared ? new HostMaterial(CopyCSharpMaterial(shared.Material)) : asset;
    }

    private int SubscribeCSharp(JObject args)
    {
        if (_componentSubscriptions.Count >= MaxSubscriptions)
            throw new InvalidOperationException("Too many component subscriptions.");
        var target = CSharpObject(args);
        var place = target switch
        {
            HostSceneObject known => known.Place,
            HostComponent component => component.Owner,
            _ => throw new ArgumentException("Expected a component or scene object reference."),
        };
        var subscription = NextSubscription();
        // The key given by the script comes first, then the name of the first binding on the same
        // object, then an empty one. It is never null, so EmitComponentEvent always checks it
        // against the allowed inputs.
        var inputKey = (string?)args["inputKey"] ?? Bindings.Find(binding => Resolve<SceneObject>(binding.Target) == place)?.Name ?? "";
        var unsubscribe = SubscribeCSharp(target, (string?)args["event"] ?? "", subscription, inputKey);
        // Entered only after subscribing has succeeded, so a failed attempt leaves neither entry.
        _csharpSubscriptions[subscription] = place;
        // Both records end together, whether the script unsubscribes, the object is destroyed or
        // the view is released.
        _componentSubscriptions[subscription] = () =>
        {
            _csharpSubscriptions.Remove(subscription);
            unsubscribe();
        };
        return subscription;
    }

    /// <summary>
    /// The kind of object and the event name must fit together: "click" on a slider falls through
    /// to the exception.
    /// </summary>
    private Action SubscribeCSharp(object target, string eventName, int subscription, string inputKey)
    {
        switch (target)
        {
            case HostButton button when eventName == "click":
                void OnClick() => EmitComponentEvent(subscription, null, inputKey);
                button.Button.Clicked += OnClick;
                return () => button.Button.Clicked -= OnClick;
            case HostSlider slider when eventName == "changed":
                return SubscribeSlider(slider.Slider, subscription, inputKey);
            case HostToggle toggle when eventName == "changed":
                return SubscribeToggle(toggle.Switch, subscription, inputKey);
            case HostScrollView scroll when eventName == "changed":
                return SubscribeScroll(scroll.Area, subscription, inputKey);
            case HostInputField field when eventName is "changed" or "submitted" or "endEdit":
                return SubscribeInput(field.Field, eventName, subscription, inputKey);
            case HostSceneObject known when DynamicMiniGamePhysicsRelay.Events.Contains(eventName):
                RequireCSharpOwned(known.Place);
                // Subscriptions on the same object share one relay, which is added the first time
                // it is needed.
                var relay = known.Place.GetOrAdd<DynamicMiniGamePhysicsRelay>();
                void OnContact(string name, SceneObject other)
                {
                    // The relay reports its events by name, so each handler picks out its own and
                    // leaves out contacts with bodies foreign to the view.
                    if (name == eventName && IsOwnPhysics(other))
                        EmitComponentEvent(subscription, new { otherName = other.Name });
                }

                relay.Received += OnContact;
                return () => relay.Received -= OnContact;
            default:
                throw new ArgumentException("Unsupported C# event for this object.");
        }
    }

    /// <summary>A script sees no bodies but its own and those of its view.</summary>
    private bool IsOwnPhysics(SceneObject? place) =>
        place.Exists() && (_csharpOwnedObjects.Contains(place) || place.GetAbove<DynamicMiniGameBehaviour>(inactive: true) == this);

    private object CSharpRaycast(bool isFlat, JObject args)
    {
        var distance = ScriptValues.Float(args["distance"]);
        if (distance <= 0)
            throw new ArgumentOutOfRangeException(nameof(distance));
        // A mask from the script is used as it is, so it may include the ignored layer too.
        var layers = args["layerMask"] == null ? AllButIgnoredLayer : ScriptValues.Int(args["layerMask"]);
        var direction = Place("direction");
        if (direction == Vector3.Zero)
            throw new ArgumentException("Direction must be nonzero.");
        // MaxHits limits the hits before foreign bodies are filtered out. If only 3 of 128 hits
        // belong to the view, the script gets 3.
        var hits = PhysicsWorld.Raycast(Place("origin"), direction, distance, layers, isFlat, MaxHits, out var truncated);
        return new
        {
            hits = hits.Where(hit => IsOwnPhysics(hit.Collider.Owner)).Select(hit => new
            {
                name = hit.Collider.Owner.Name, distance = hit.Distance, point = Show(hit.Point), normal = Show(hit.Normal),
            }),
            truncated,
        };

        // In the flat case the script gives two numbers and Z becomes 0.
        Vector3 Place(string name) => isFlat ? new(ScriptValues.Vector2(args[name]), 0) : ScriptValues.Vector3(args[name]);

        // Answers with as many coordinates as the script gave in the question.
        object Show(Vector3 place) => isFlat ? ScriptValues.Write(new Vector2(place.X, place.Y)) : ScriptValues.Write(place);
    }

    private object DestroyCSharpSceneObject(SceneObject root)
    {
        RequireCSharpOwned(root);
        // The parts that HostParts knows are left out, so they do not count as foreign objects in
        // the test below.
        var tree = root.GetAllBelow<SceneObject>(inactive: true).Where(place => !HostParts.IsPart(place)).ToHashSet();
        // All or nothing: a single foreign object in the tree stops the call before anything has
        // been changed.
        if (!tree.IsSubsetOf(_csharpOwnedObjects))
            throw new InvalidOperationException("Cannot destroy an object containing objects owned by another system.");
        // Collected before anything is removed, because the numbers are returned at the end and
        // the dictionaries change in between.
        var references = _csharpObjects.Where(known => PlaceOf(known.Value) is { } place && tree.Contains(place)).Select(known => known.Key).ToList();
        var subscriptions = _csharpSubscriptions.Where(known => tree.Contains(known.Value)).Select(known => known.Key).ToList();
        // Goes through Unsubscribe, so that the handlers come off while the widgets still exist
        // and both records are cleared.
        subscriptions.ForEach(Unsubscribe);
        references.ForEach(id => _csharpObjects.Remove(id));

        // Objects that are destroyed need no restoring, so forget what the script changed on them.
        var gone = root.GetAllBelow<SceneObject>(inactive: true).SelectMany(place => place.Components.Append<object>(place)).ToList();
        // DisposeCSharpMesh would otherwise go on visiting these renderers.
        foreach (var renderer in gone.OfType<MeshRenderer>())
            _csharpMeshBindings.Remove(renderer);
        // Written as text to match the front of a RestoreKey: "17:color" belongs to the thing with
        // id 17.
        var ids = gone.Select(thing => $"{InstanceIds.Of(thing)}").ToHashSet();
        foreach (var key in _componentRestores.Keys.Where(key => ids.Contains(key[..key.IndexOf(':')])).ToList())
            _componentRestores.Remove(key);
        _csharpOwnedObjects.ExceptWith(tree);
        _ownedNativeViews.RemoveAll(tree.Contains);
        root.Active = false;
        // Off and detached before it is destroyed, so its former parent no longer holds it when
        // the call returns.
        root.SetParent(null, keepWorld: false);
        root.Destroy();
        // Tells the caller which reference and subscription numbers are no longer valid.
        return new { references, subscriptions };

        // Materials, meshes and other assets have no place in the scene, so references to them
        // outlive the tree.
        static SceneObject? PlaceOf(object thing) => thing switch
        {
            HostSceneObject known => known.Place,
            HostComponent component => component.Owner,
            _ => null,
        };
    }
}

/*
 * Lets scripts draw pictures and meshes through the engine's renderers. A sprite renderer maps to
 * one engine component, but HostMeshFilter and HostMeshRenderer are two views of the same
 * MeshRenderer. Whichever is added first creates it and the other reuses it, and the presence of a
 * material decides whether the object counts as having a mesh renderer. New renderers go through
 * HostParts.AddRenderer, which gives them the layer and order of the page they stand on.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>Shows a picture in the world.</summary>
public sealed class HostSpriteRenderer(SpriteRenderer target) : HostComponent(target.Owner, target), IHostComponent<HostSpriteRenderer>
{
    static HostSpriteRenderer? IHostComponent<HostSpriteRenderer>.Find(SceneObject owner) => owner.Get<SpriteRenderer>() is { } renderer ? new(renderer) : null;

    static HostSpriteRenderer IHostComponent<HostSpriteRenderer>.Add(SceneObject owner) => new(HostParts.AddRenderer(owner, new SpriteRenderer()));

    /// <summary>
    /// Null passes both ways: no picture reads as null, and writing null takes the picture away.
    /// </summary>
    public HostSprite? sprite { get => target.Sprite is { } shown ? new(shown) : null; set => target.Sprite = value?.Sprite; }

    public HostColor color { get => target.Color; set => target.Color = value; }

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public bool flipX { get => target.FlipX; set => target.FlipX = value; }

    public bool flipY { get => target.FlipY; set => target.FlipY = value; }

    public int sortingOrder { get => target.Order; set => target.Order = value; }

    public HostMaterial? sharedMaterial { get => target.Material is { } look ? new(look) : null; set => target.Material = value?.Material; }
}

/// <summary>Which body an object shows. The engine keeps it with the renderer.</summary>
public sealed class HostMeshFilter(MeshRenderer target) : HostComponent(target.Owner, target), IHostComponent<HostMeshFilter>
{
    internal MeshRenderer Renderer => target;

    static HostMeshFilter? IHostComponent<HostMeshFilter>.Find(SceneObject owner) => owner.Get<MeshRenderer>() is { } renderer ? new(renderer) : null;

    /// <summary>
    /// Reuses a renderer that is already there, so the mesh set here is the one that
    /// HostMeshRenderer draws.
    /// </summary>
    static HostMeshFilter IHostComponent<HostMeshFilter>.Add(SceneObject owner) => new(owner.Get<MeshRenderer>() ?? HostParts.AddRenderer(owner, new MeshRenderer()));

    public HostMesh? sharedMesh { get => target.Mesh is { } mesh ? new(mesh) : null; set => target.Mesh = value?.Mesh; }
}

/// <summary>Draws a body in the world.</summary>
public sealed class HostMeshRenderer(MeshRenderer target) : HostComponent(target.Owner, target), IHostComponent<HostMeshRenderer>
{
    /// <summary>
    /// A renderer without a material counts as a mesh filter only, so this gives null for it.
    /// </summary>
    static HostMeshRenderer? IHostComponent<HostMeshRenderer>.Find(SceneObject owner) => owner.Get<MeshRenderer>() is { Material: not null } renderer ? new(renderer) : null;

    static HostMeshRenderer IHostComponent<HostMeshRenderer>.Add(SceneObject owner)
    {
        var renderer = owner.Get<MeshRenderer>() ?? HostParts.AddRenderer(owner, new MeshRenderer());
        // Keeps a material that is already set. Otherwise a white one is put in, without which
        // Find would not recognise the renderer afterwards.
        renderer.Material ??= new("Script", Color.White);
        return new(renderer);
    }

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public int sortingOrder { get => target.Order; set => target.Order = value; }

    /// <summary>
    /// Writing null also makes later calls of Find give null, since Find asks for a material.
    /// </summary>
    public HostMaterial? sharedMaterial { get => target.Material is { } look ? new(look) : null; set => target.Material = value?.Material; }
}

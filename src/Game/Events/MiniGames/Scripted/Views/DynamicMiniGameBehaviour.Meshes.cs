/*
 * Makes, clones, reads, rewrites and frees the meshes that belong to the script. Each is held in
 * _csharpMeshes with the data it was built from, and _csharpMeshBytes and Host.MeshResources must
 * change together with that dictionary. Work on new geometry goes in a fixed order: check the
 * allowance, charge the work, build the data, apply it to the mesh, and only then book the sizes.
 * Renderers are remembered apart, so that freeing one mesh can bring back what they showed before.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Objects;
using Oravine.Game.Events.MiniGames.Scripted.Objects.Types;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

// Bodies that a script makes itself.
public sealed partial class DynamicMiniGameBehaviour
{
    /// <summary>
    /// Also the test of ownership: OwnedCSharpMesh refuses to edit, read or dispose of a mesh that
    /// is not a key here.
    /// </summary>
    private readonly Dictionary<Mesh, DynamicMiniGameMeshData> _csharpMeshes = [];

    // What the renderers showed before the script gave them something else.
    private readonly Dictionary<MeshRenderer, Mesh?> _csharpMeshBindings = [];
    /// <summary>
    /// The sum of StorageBytes over the values of _csharpMeshes, which CheckMeshStorage compares
    /// with the limit of the view.
    /// </summary>
    private int _csharpMeshBytes;

    /// <summary>Takes a packed mesh, or new places for the corners of one.</summary>
    public void WriteCSharpMesh(string operation, JObject args, ScriptBinaryData bytes, int elementType)
    {
        if (IsDetached)
            throw new OperationCanceledException();
        var mesh = OwnedCSharpMesh(args);
        var current = _csharpMeshes[mesh];
        DynamicMiniGameMeshData changed;
        if (operation == "csharp.mesh.vertices")
        {
            // The length is in bytes: 12 stored floats need exactly 48. The number of corners
            // cannot change here, so the triangles still fit.
            if (elementType != 3 || bytes.Length != current.Vertices.Length * sizeof(float))
                throw new ArgumentException("Expected a Float32Array matching the vertex count.");
            Host.ChargeMeshWork(current.StorageBytes);
            // Normals are calculated anew unless the script says otherwise.
            changed = current.WithVertices(bytes, args["recalculateNormals"] == null || ScriptValues.Bool(args["recalculateNormals"]));
        }
        else
        {
            if (elementType != 1)
                throw new ArgumentException("Expected a packed mesh Uint8Array.");
            var storage = DynamicMiniGameMeshData.StorageForPacket(args, bytes);
            // The old size is taken off, so replacing 300 bytes with 500 asks for only 200 more.
            // This and the charge come before Decode, so a packet that is refused costs no
            // decoding.
            CheckMeshStorage(storage, current.StorageBytes);
            Host.ChargeMeshWork(storage);
            changed = WithNormals(DynamicMiniGameMeshData.Decode(args, bytes));
        }

        // Applied before anything is booked: if this throws, the stored data and the totals stay
        // as they were.
        ApplyMesh(mesh, changed);
        _csharpMeshes[mesh] = changed;
        Host.MeshResources.Change(changed.StorageBytes - current.StorageBytes, 0);
        _csharpMeshBytes += changed.StorageBytes - current.StorageBytes;
    }

    /// <summary>
    /// False means that the operation is none of these and the caller may try elsewhere. Dispose
    /// gives true with a null result.
    /// </summary>
    private bool TryCallMesh(string operation, JObject args, out object? result)
    {
        result = null;
        switch (operation)
        {
            case "csharp.mesh.create" or "csharp.mesh.clone":
                result = CreateMesh(args, isClone: operation == "csharp.mesh.clone");
                return true;
            case "csharp.mesh.read":
                var data = _csharpMeshes[OwnedCSharpMesh(args)];
                Host.ChargeMeshWork(data.StorageBytes);
                result = new { vertices = data.Vertices, triangles = data.Triangles, normals = data.Normals, uvs = data.UVs, colors = data.Colors };
                return true;
            case "csharp.mesh.dispose":
                DisposeCSharpMesh(OwnedCSharpMesh(args));
                return true;
            default:
                return false;
        }
    }

    private object? CreateMesh(JObject args, bool isClone)
    {
        EnsureCSharpCapacity(0);
        if (_csharpMeshes.Count >= DynamicMiniGameMeshData.MaxMeshes)
            throw new InvalidOperationException("Too many view-owned meshes.");
        // Asks for one more mesh and no bytes; the bytes of a clone are checked in CloneOf.
        Host.MeshResources.Check(0, 1);
        var name = args["name"] == null ? "dynamic mesh" : ScriptValues.Text(args["name"]);
        if (name.Length > MaxNameLength)
            throw new ArgumentException("Mesh name must be at most 128 characters.");
        var data = isClone ? CloneOf(args) : new([], []);
        // CloneOf has already charged for a clone by its size.
        if (!isClone)
            Host.ChargeMeshWork(0);

        var mesh = new Mesh(name, [], []);
        try
        {
            ApplyMesh(mesh, data = WithNormals(data));
            // The reference is made before the sizes are booked, so a failure here leaves the
            // totals untouched.
            var reference = CSharpReference(new HostMesh(mesh));
            Host.MeshResources.Change(data.StorageBytes, 1);
            _csharpMeshes[mesh] = data;
            _csharpMeshBytes += data.StorageBytes;
            return reference;
        }
        catch
        {
            // The script never receives a mesh that failed on the way, so nobody else would free
            // it.
            mesh.Dispose();
            throw;
        }
    }

    private DynamicMiniGameMeshData CloneOf(JObject args)
    {
        // The source may be any mesh that the script has a reference to, its own or not. That is
        // how a mesh from an asset becomes one that can be edited.
        var source = (CSharpObject(args) as HostMesh ?? throw new ArgumentException("Expected a mesh reference.")).Mesh;
        if (source.HasParts)
            throw new ArgumentException("Clone supports one static triangle submesh with 2D UV0.");
        // The counts are checked before a size is worked out from them and before any geometry is
        // copied.
        DynamicMiniGameMeshData.ValidateCounts(source.Vertices.Length, source.Indices.Length);
        var storage = DynamicMiniGameMeshData.StorageOf(source.Vertices.Length, source.Indices.Length);
        CheckMeshStorage(storage, 0);
        Host.ChargeMeshWork(storage);
        return DynamicMiniGameMeshData.FromEngine(source);
    }

    private Mesh OwnedCSharpMesh(JObject args) => CSharpObject(args) is HostMesh known && _csharpMeshes.ContainsKey(known.Mesh)
        ? known.Mesh
        : throw new ArgumentException("Mesh editing requires a mesh created or cloned by this view.");

    private void CheckMeshStorage(int bytes, int previous)
    {
        if (_csharpMeshBytes + bytes - previous > DynamicMiniGameMeshData.MaxViewBytes)
            throw new InvalidOperationException("View mesh geometry allowance exceeded.");
        Host.MeshResources.Check(bytes - previous, 0);
    }

    /// <summary>
    /// Normals that came with the data are kept; they are calculated only where there are none.
    /// </summary>
    private static DynamicMiniGameMeshData WithNormals(DynamicMiniGameMeshData data) => data.Normals == null ? data.CalculateNormals() : data;

    private static void ApplyMesh(Mesh mesh, DynamicMiniGameMeshData data)
    {
        var (vertices, indices) = data.ToEngine();
        mesh.Reshape(vertices, indices);
    }

    /// <summary>
    /// TryAdd keeps the first mesh seen, so later changes to the same renderer do not overwrite
    /// what it had before the script.
    /// </summary>
    private void RememberMeshBinding(MeshRenderer renderer) => _csharpMeshBindings.TryAdd(renderer, renderer.Mesh);

    /// <summary>Whoever shows the mesh shows again what it had before.</summary>
    private void DisposeCSharpMesh(Mesh mesh)
    {
        foreach (var (renderer, former) in _csharpMeshBindings)
        {
            // A renderer that shows something else by now is left alone. A former mesh that has
            // been disposed of meanwhile is replaced by null.
            if (renderer.Exists() && renderer.Mesh == mesh)
                renderer.Mesh = former is { IsDisposed: false } ? former : null;
        }

        // Several references may hold the same mesh, and all of them go.
        foreach (var id in _csharpObjects.Where(known => known.Value is HostMesh held && held.Mesh == mesh).Select(known => known.Key).ToList())
            _csharpObjects.Remove(id);
        _csharpMeshes.Remove(mesh, out var data);
        _csharpMeshBytes -= data!.StorageBytes;
        Host.MeshResources.Change(-data.StorageBytes, -1);
        mesh.Dispose();
    }

    private void ReleaseCSharpMeshes()
    {
        if (_csharpMeshes.Count == 0)
            return;
        // Comes before the disposal, so that no renderer in the list is left with a disposed mesh.
        // Unlike DisposeCSharpMesh, this clears them and brings nothing back.
        foreach (var renderer in _csharpMeshBindings.Keys.Where(renderer => renderer.Exists() && renderer.Mesh != null && _csharpMeshes.ContainsKey(renderer.Mesh)))
            renderer.Mesh = null;
        foreach (var mesh in _csharpMeshes.Keys)
            mesh.Dispose();
        // Gives back the whole total at once, so it must run before the dictionary and the sum are
        // reset.
        Host.MeshResources.Change(-_csharpMeshBytes, -_csharpMeshes.Count);
        _csharpMeshes.Clear();
        _csharpMeshBindings.Clear();
        _csharpMeshBytes = 0;
    }
}

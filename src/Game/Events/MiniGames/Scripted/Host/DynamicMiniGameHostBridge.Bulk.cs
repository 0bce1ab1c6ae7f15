/*
 * Moves many scene objects with one block of floats instead of one call per object. BindBulk
 * resolves names to targets once and answers with a number; Binary takes that number with the
 * bytes, and Write checks them and applies them to the targets in the order of the bound keys.
 * ReleaseBulk and ReleaseBulkForView drop bindings and give their share of the target quota back.
 * Mesh data also enters through Binary, but goes on to the view without a binding.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;

namespace Oravine.Game.Events.MiniGames.Scripted.Host;

// The quick road for what moves in every frame: names are looked up once, and then only numbers come.
public sealed partial class DynamicMiniGameHostBridge
{
    private const int MaxBulkKeys = 1024;
    private const int MaxBulkBindings = 128;
    /// <summary>
    /// Counted over all live bindings together: four bindings of 1024 keys use it up, and a fifth
    /// is refused even with one key.
    /// </summary>
    private const int MaxBulkTargets = 4096;

    private readonly Dictionary<int, BulkBinding> _bulkBindings = [];
    private int _nextBulk;
    /// <summary>
    /// Sum of the target counts of the live bindings. BindBulk and ReleaseBulk must change it
    /// together with the dictionary, or the quota drifts.
    /// </summary>
    private int _bulkTargets;

    /// <summary>
    /// Values is a buffer of Targets.Length × Width floats that each write overwrites, so writing
    /// needs no new array.
    /// </summary>
    private sealed record BulkBinding(string View, string Property, SceneObject[] Targets, float[] Values, int Width);

    public string Binary(string? operation, string? payload, ScriptBinaryData bytes, int elementType)
    {
        EnsureAlive();
        EnsurePlaying();
        if (operation is "csharp.mesh.update" or "csharp.mesh.vertices")
        {
            var mesh = ParseArguments(payload);
            GetView((string?)mesh["view"]).WriteCSharpMesh(operation, mesh, bytes, elementType);
            return "null";
        }

        if (operation != "bulk.write" || elementType != 3)
            throw new ArgumentException("Invalid binary operation.");
        var arguments = ParseArguments(payload);
        var view = (string?)arguments["view"];
        GetView(view);
        // A handle that belongs to another view is treated like a released one.
        if (_bulkBindings.GetValueOrDefault((int)Required(arguments, "handle")) is not { } binding || binding.View != view)
            throw new OperationCanceledException("Bulk binding is no longer alive.");
        Write(binding, bytes);
        return "null";
    }

    private int BindBulk(JObject arguments)
    {
        var view = GetView((string?)arguments["view"]);
        var property = (string?)arguments["property"];
        var isLayout = property is "layout.position" or "layout.size";
        if (!isLayout && property is not ("transform.position" or "transform.scale" or "transform.rotation"))
            throw new ArgumentException("Unsupported bulk property.");
        if (arguments["keys"] is not JArray { Count: >= 1 and <= MaxBulkKeys } keys || _bulkBindings.Count >= MaxBulkBindings || _bulkTargets + keys.Count > MaxBulkTargets)
            throw new ArgumentException("Invalid bulk binding or quota exceeded.");

        // Nothing is registered until all names are resolved, so a failed bind leaves the bindings
        // and the quota unchanged.
        var (targets, seen) = (new SceneObject[keys.Count], new HashSet<string>());
        foreach (var (index, token) in keys.Index())
        {
            if (token.Type != JTokenType.String || !seen.Add((string)token!))
                throw new ArgumentException("Invalid or duplicate bulk binding name.");
            targets[index] = isLayout ? view.GetBinding<Element>((string)token!) : view.GetBinding<SceneObject>((string)token!);
        }

        // Ten layout targets take 20 floats, or 80 bytes per write; ten transform targets take 30
        // floats, or 120 bytes.
        var width = isLayout ? 2 : 3;
        // Handles start at 1 and are not reused, so an old one cannot reach a newer binding. On
        // overflow this throws instead of wrapping.
        _nextBulk = checked(_nextBulk + 1);
        _bulkBindings[_nextBulk] = new((string)arguments["view"]!, property!, targets, new float[width * targets.Length], width);
        _bulkTargets += targets.Length;
        return _nextBulk;
    }

    private void ReleaseBulk(int handle, string? view)
    {
        // An unknown handle is ignored, so a second release does not lower the quota twice.
        if (!_bulkBindings.TryGetValue(handle, out var binding))
            return;
        if (binding.View != view)
            throw new ArgumentException("Bulk binding belongs to another view.");
        _bulkTargets -= binding.Targets.Length;
        _bulkBindings.Remove(handle);
    }

    private void ReleaseBulkForView(string view)
    {
        // The handles are listed first, because ReleaseBulk removes from the dictionary that is
        // being searched.
        foreach (var handle in _bulkBindings.Where(binding => binding.Value.View == view).Select(binding => binding.Key).ToList())
            ReleaseBulk(handle, view);
    }

    // All is checked before anything moves.
    private static void Write(BulkBinding binding, ScriptBinaryData bytes)
    {
        var (values, targets, width) = (binding.Values, binding.Targets, binding.Width);
        if (bytes.Length != values.Length * sizeof(float))
            throw new ArgumentException("Incorrect binary element count.");
        // The buffer is overwritten even if a value is then refused, but the targets have not
        // moved by then.
        bytes.CopyTo(values, 0);
        foreach (var value in values)
        {
            if (!float.IsFinite(value))
                throw new ArgumentException("Bulk values must be finite.");
        }

        foreach (var target in targets)
        {
            if (!target.Exists())
                throw new OperationCanceledException("Bulk target was destroyed.");
        }

        for (var i = 0; i < targets.Length; i++)
        {
            // With width 3, target 2 reads values 6, 7 and 8; with width 2 it reads 4 and 5, and Z
            // is 0.
            var at = i * width;
            Apply(binding.Property, targets[i], new(values[at], values[at + 1], width == 3 ? values[at + 2] : 0));
        }
    }

    /// <summary>
    /// The casts to Element hold because BindBulk resolves the targets of layout properties as
    /// Element.
    /// </summary>
    private static void Apply(string property, SceneObject target, Vector3 value)
    {
        switch (property)
        {
            case "transform.position":
                target.Position = value;
                break;
            case "transform.scale":
                target.Scale = value;
                break;
            case "transform.rotation":
                target.EulerAngles = value;
                break;
            case "layout.position":
                ((Element)target).Offset = new(value.X, value.Y);
                break;
            case "layout.size":
                ((Element)target).Size = new(value.X, value.Y);
                break;
        }
    }
}

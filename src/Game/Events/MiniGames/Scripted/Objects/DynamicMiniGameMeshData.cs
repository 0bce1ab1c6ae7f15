/*
 * Holds one checked triangle mesh and turns it from and into a script's packed bytes and the
 * engine's own mesh. Decode, FromEngine, WithVertices and CalculateNormals all end in the
 * constructor, which refuses bad counts, lengths, numbers and indices, so the other methods rely
 * on those rules without checking again. StorageForPacket works out the cost of a packet without
 * making any arrays, so it can be asked before Decode. A changed form shares the arrays that
 * stayed the same with the one it came from, so nobody may write into an array once it is in here.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;

namespace Oravine.Game.Events.MiniGames.Scripted.Objects;

/// <summary>The form of a body that a script has made. It never changes; another form is another record.</summary>
public sealed class DynamicMiniGameMeshData
{
    public const int MaxVertices = 4096;
    public const int MaxIndices = 16383;
    public const int MaxMeshes = 32;
    public const int MaxViewBytes = 2 << 20;
    /// <summary>
    /// Four of the largest meshes fit, as each counts for 4096 * 48 + 16383 * 4 = 262140 bytes.
    /// </summary>
    public const int MaxFrameBytes = 1 << 20;
    public const int MaxFrameOperations = 16;
    public const int MaxEventBytes = 8 << 20;
    public const int MaxEventMeshes = 128;
    public const float MaxMagnitude = 1000000;

    /// <summary>
    /// Twelve floats: three for the place, three for the normal, two for the picture place and four
    /// for the colour.
    /// </summary>
    private const int VertexBytes = 48;

    /// <summary>Throws when anything in it could not be drawn.</summary>
    public DynamicMiniGameMeshData(float[]? vertices, int[]? triangles, float[]? normals = null, float[]? uvs = null, float[]? colors = null)
    {
        if (vertices == null || triangles == null || vertices.Length % 3 != 0)
            throw new ArgumentException("Invalid mesh vertices or triangles.");
        (Vertices, Triangles, Normals, UVs, Colors) = (vertices, triangles, normals, uvs, colors);
        // VertexCount reads Vertices, so the arrays must be set by now. Counts come first, so that
        // an oversized array is refused before its numbers are gone through.
        ValidateCounts(VertexCount, triangles.Length);
        ValidateFloats(vertices, VertexCount * 3);
        ValidateFloats(normals, VertexCount * 3);
        ValidateFloats(uvs, VertexCount * 2);
        ValidateFloats(colors, VertexCount * 4);
        if (Array.Exists(triangles, index => index < 0 || index >= VertexCount))
            throw new ArgumentException("Triangle index is outside the vertex array.");
    }

    /// <summary>Three numbers for each corner.</summary>
    public float[] Vertices { get; }

    public float[]? Normals { get; }

    /// <summary>Two numbers for each corner.</summary>
    public float[]? UVs { get; }

    /// <summary>Red, green, blue and alpha for each corner.</summary>
    public float[]? Colors { get; }

    public int[] Triangles { get; }

    public int VertexCount => Vertices.Length / 3;

    /// <summary>What it counts for, whatever its corners have.</summary>
    public int StorageBytes => StorageOf(VertexCount, Triangles.Length);

    public static int StorageOf(int vertices, int indices) => vertices * VertexBytes + indices * sizeof(int);

    public static void ValidateCounts(int vertices, int indices)
    {
        // An empty mesh of 0 and 0 passes; 4 indices, or indices without any corner, do not.
        if (vertices is < 0 or > MaxVertices || indices is < 0 or > MaxIndices || indices % 3 != 0 || vertices == 0 && indices > 0)
            throw new ArgumentException("Mesh exceeds vertex/index limits or has incomplete triangles.");
    }

    /// <summary>What the packed mesh will count for; its length must be exact.</summary>
    public static int StorageForPacket(JObject args, ScriptBinaryData bytes)
    {
        var (vertices, indices) = (Count(args, "vertices", MaxVertices), Count(args, "indices", MaxIndices));
        ValidateCounts(vertices, indices);
        var width = 3 + (Flag(args, "normals") ? 3 : 0) + (Flag(args, "uvs") ? 2 : 0) + (Flag(args, "colors") ? 4 : 0);
        // Three corners with normals and three indices must be (3 + 3 * 6) * 4 = 84 bytes long,
        // though they count for 3 * 48 + 3 * 4 = 156.
        if (bytes.Length != (indices + vertices * width) * 4)
            throw new ArgumentException("Mesh packet length mismatch.");
        return StorageOf(vertices, indices);
    }

    /// <summary>Reads a packed mesh: places, normals, picture places and colours as far as there are any, then the triangles.</summary>
    public static DynamicMiniGameMeshData Decode(JObject args, ScriptBinaryData bytes)
    {
        StorageForPacket(args, bytes);
        var (vertices, at) = (Count(args, "vertices", MaxVertices), 0);
        // The order of these calls is the order of the packet, since each one moves the shared
        // byte offset on. An absent part moves nothing, and the triangles start where the last
        // part ended.
        var places = Floats(3);
        var normals = Flag(args, "normals") ? Floats(3) : null;
        var uvs = Flag(args, "uvs") ? Floats(2) : null;
        var colors = Flag(args, "colors") ? Floats(4) : null;
        var triangles = new int[Count(args, "indices", MaxIndices)];
        bytes.CopyTo(triangles, at);
        return new(places, triangles, normals, uvs, colors);

        float[] Floats(int width)
        {
            var values = new float[vertices * width];
            bytes.CopyTo(values, at);
            at += values.Length * sizeof(float);
            return values;
        }
    }

    public DynamicMiniGameMeshData WithVertices(ScriptBinaryData bytes, bool recalculateNormals)
    {
        // The length is in bytes: a mesh of 4 corners takes exactly 4 * 3 * 4 = 48.
        if (bytes.Length != Vertices.Length * sizeof(float))
            throw new ArgumentException("Vertex updates must preserve the vertex count.");
        var moved = new float[Vertices.Length];
        bytes.CopyTo(moved, 0);
        // The constructor checks the new places. The old normals come along and stay unless they
        // are recalculated, even where the triangles have turned.
        var changed = new DynamicMiniGameMeshData(moved, Triangles, Normals, UVs, Colors);
        return recalculateNormals ? changed.CalculateNormals() : changed;
    }

    /// <summary>Each corner faces as its triangles do, the larger ones more.</summary>
    public DynamicMiniGameMeshData CalculateNormals()
    {
        var sums = new (double X, double Y, double Z)[VertexCount];
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            var (a, b, c) = (Corner(Triangles[i]), Corner(Triangles[i + 1]), Corner(Triangles[i + 2]));
            var (u, v) = ((X: b.X - a.X, Y: b.Y - a.Y, Z: b.Z - a.Z), (X: c.X - a.X, Y: c.Y - a.Y, Z: c.Z - a.Z));
            // The cross product is twice as long as the area of the triangle and is added
            // unscaled, which gives larger ones their weight. Corners (0,0,0), (1,0,0) and (0,1,0)
            // give (0,0,1); the opposite order gives (0,0,-1).
            var face = (X: u.Y * v.Z - u.Z * v.Y, Y: u.Z * v.X - u.X * v.Z, Z: u.X * v.Y - u.Y * v.X);
            for (var corner = i; corner < i + 3; corner++)
            {
                ref var sum = ref sums[Triangles[corner]];
                sum = (sum.X + face.X, sum.Y + face.Y, sum.Z + face.Z);
            }
        }

        var normals = new float[Vertices.Length];
        for (var i = 0; i < sums.Length; i++)
        {
            var (x, y, z) = sums[i];
            var length = Math.Sqrt(x * x + y * y + z * z);
            // A corner without triangles, or whose faces cancel out, keeps a zero normal. Dividing
            // by 0 would give NaN, which the constructor refuses.
            if (length > 0)
                (normals[i * 3], normals[i * 3 + 1], normals[i * 3 + 2]) = ((float)(x / length), (float)(y / length), (float)(z / length));
        }

        return new(Vertices, Triangles, normals, UVs, Colors);
    }

    /// <summary>As the engine draws it. Its light falls on the colour, so the alpha of a corner is left out.</summary>
    public (MeshVertex[] Vertices, ushort[] Indices) ToEngine()
    {
        var corners = new MeshVertex[VertexCount];
        for (var i = 0; i < corners.Length; i++)
        {
            // Dye is what the colour lacks: (1, 0.5, 0) becomes (0, 0.5, 1). A mesh without
            // colours gets zero dye, the same as white.
            corners[i] = new(
                new(Vertices.AsSpan(i * 3, 3)), Normals == null ? Vector3.Zero : new(Normals.AsSpan(i * 3, 3)), UVs == null ? Vector2.Zero : new(UVs.AsSpan(i * 2, 2)),
                Dye: Colors == null ? Vector3.Zero : Vector3.One - new Vector3(Colors.AsSpan(i * 4, 3)));
        }

        // Each index is below VertexCount, so at most 4095, and the cast to ushort loses nothing.
        return (corners, Array.ConvertAll(Triangles, index => (ushort)index));
    }

    /// <summary>A body of the engine; its own colours come along.</summary>
    public static DynamicMiniGameMeshData FromEngine(Mesh mesh)
    {
        var corners = mesh.Vertices;
        // Colours are made only if some corner is dyed, with an alpha of 1. The limits of the
        // constructor hold here too, so an engine mesh of more than 4096 corners throws.
        return new(
            Flatten(corners, 3, corner => corner.Position), Array.ConvertAll(mesh.Indices, index => (int)index), Flatten(corners, 3, corner => corner.Normal),
            [.. corners.SelectMany(corner => new[] { corner.Uv.X, corner.Uv.Y })],
            Array.Exists(corners, corner => corner.Dye != Vector3.Zero) ? [.. corners.SelectMany(corner => new[] { 1 - corner.Dye.X, 1 - corner.Dye.Y, 1 - corner.Dye.Z, 1 })] : null);

        static float[] Flatten(MeshVertex[] corners, int width, Func<MeshVertex, Vector3> read)
        {
            var values = new float[corners.Length * width];
            for (var i = 0; i < corners.Length; i++)
                read(corners[i]).CopyTo(values, i * width);
            return values;
        }
    }

    private (double X, double Y, double Z) Corner(int index) => (Vertices[index * 3], Vertices[index * 3 + 1], Vertices[index * 3 + 2]);

    private static void ValidateFloats(float[]? values, int length)
    {
        if (values == null)
            return;
        if (values.Length != length)
            throw new ArgumentException("Mesh attribute length mismatch.");
        // The negation matters: NaN fails every comparison, so a plain "greater than" test would
        // let it through.
        if (Array.Exists(values, value => !(MathF.Abs(value) <= MaxMagnitude)))
            throw new ArgumentException("Mesh attributes must be finite and within +/-1000000.");
    }

    /// <summary>
    /// A missing, fractional or negative number throws. The range is checked as a long, before the
    /// value is narrowed to int.
    /// </summary>
    private static int Count(JObject args, string name, int most) =>
        args[name] is { Type: JTokenType.Integer } token && (long)token >= 0 && (long)token <= most ? (int)token : throw new ArgumentException($"Invalid mesh {name}");

    /// <summary>
    /// Only a missing name means false; a JSON null or a number such as 1 throws.
    /// </summary>
    private static bool Flag(JObject args, string name) => args[name] switch
    {
        null => false,
        { Type: JTokenType.Boolean } token => (bool)token,
        _ => throw new ArgumentException("Invalid mesh attribute flag."),
    };
}

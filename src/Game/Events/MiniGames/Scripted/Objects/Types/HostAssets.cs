/*
 * Wraps engine assets so that scripts can hold them, while the asset itself stays internal for the
 * other wrappers, such as the audio source that takes its clip from here. Materials are read and
 * written by property name.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

public sealed class HostSprite(Sprite target) : HostObject(target)
{
    internal Sprite Sprite => target;
}

public sealed class HostAudioClip(AudioClip target) : HostObject(target)
{
    internal AudioClip Clip => target;
}

/// <summary>How letters look, apart from their size.</summary>
public sealed class HostFont(TextStyle target) : HostObject(target)
{
    internal TextStyle Style => target;
}

/// <summary>The look of a surface. Scripts hold only copies that are their own.</summary>
public sealed class HostMaterial(Material target) : HostObject(target)
{
    internal Material Material => target;

    public void SetFloat(string name, float value) => target.Properties.Set(name, value);

    public void SetColor(string name, HostColor value) => target.Properties.Set(name, (Color)value);

    public bool HasProperty(string name) => target.Has(name);

    /// <summary>
    /// Gives the first component of the value, or 0 if there is none; GetColor falls back to white
    /// instead.
    /// </summary>
    public float GetFloat(string name) => target.Properties.Value(name)?.X ?? 0;

    public HostColor GetColor(string name) => target.Properties.Color(name) ?? Color.White;
}

public sealed class HostMesh(Mesh target) : HostObject(target)
{
    internal Mesh Mesh => target;

    public int vertexCount => target.Vertices.Length;

    public bool isReadable => true;
}

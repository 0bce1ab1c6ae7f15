namespace Oravine.Engine.Graphics;

/// <summary>
/// Named settings of a look, such as "_Color". On a renderer they lie over those of its material, so that many
/// renderers share one material and still differ.
/// </summary>
public sealed class PropertyBlock
{
    private readonly List<(string Name, Vector4 Value)> _values = [];
    private readonly List<(string Name, Texture Texture)> _textures = [];

    internal int Version { get; private set; }

    public void Set(string name, Vector4 value)
    {
        Version++;
        for (var i = 0; i < _values.Count; i++)
        {
            if (_values[i].Name != name)
                continue;
            _values[i] = (name, value);
            return;
        }

        _values.Add((name, value));
    }

    public void Set(string name, Color color) => Set(name, new Vector4(color.R, color.G, color.B, color.A));

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    /// <summary>Sets a texture; none takes it away again.</summary>
    public void Set(string name, Texture? texture)
    {
        Version++;
        _textures.RemoveAll(entry => entry.Name == name);
        if (texture != null)
            _textures.Add((name, texture));
    }

    public Vector4? Value(string name)
    {
        foreach (var entry in _values)
        {
            if (entry.Name == name)
                return entry.Value;
        }

        return null;
    }

    public Color? Color(string name) => Value(name) is { } value ? new(value.X, value.Y, value.Z, value.W) : null;

    public Texture? Texture(string name)
    {
        foreach (var entry in _textures)
        {
            if (entry.Name == name)
                return entry.Texture;
        }

        return null;
    }

    public void Clear()
    {
        _values.Clear();
        _textures.Clear();
        Version++;
    }

    internal void CopyTo(PropertyBlock other)
    {
        other.Clear();
        other._values.AddRange(_values);
        other._textures.AddRange(_textures);
    }
}

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>A large texture whose cells hold pictures of one size.</summary>
internal sealed class RemoteSpriteAtlas
{
    private readonly Texture _texture;
    private readonly Queue<Sprite> _free = new();
    private readonly HashSet<Sprite> _used = new(ReferenceEqualityComparer.Instance);

    public RemoteSpriteAtlas(IRemoteSpriteConfig config)
    {
        _texture = new(config.AtlasWidth, config.AtlasHeight, config.UniqueId);
        var (width, height, padding) = (config.AtlasCellWidth, config.AtlasCellHeight, config.AtlasPadding);
        for (var x = padding / 2; x + width + padding / 2 <= config.AtlasWidth; x += width + padding)
        {
            for (var y = padding / 2; y + height + padding / 2 <= config.AtlasHeight; y += height + padding)
                _free.Enqueue(new(_texture) { Area = new(x, y, width, height) });
        }
    }

    public bool IsFull => _free.Count == 0;

    public bool IsEmpty => _used.Count == 0;

    /// <summary>A free cell, as the sprite that shows it.</summary>
    public Sprite Take()
    {
        var cell = _free.Dequeue();
        _used.Add(cell);
        return cell;
    }

    /// <summary>False when the sprite is not of this atlas.</summary>
    public bool Release(Sprite sprite)
    {
        if (!_used.Remove(sprite))
            return false;
        _free.Enqueue(sprite);
        return true;
    }

    public void Dispose() => _texture.Dispose();
}

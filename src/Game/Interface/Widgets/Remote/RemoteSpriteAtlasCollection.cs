namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Puts the pictures of one family into atlases: as many as they need.</summary>
internal sealed class RemoteSpriteAtlasCollection(IRemoteSpriteConfig config, TextureVersionProvider versions) : ISharedTextures
{
    private readonly List<RemoteSpriteAtlas> _atlases = [];

    public async Task<Sprite> Load(string path)
    {
        var atlas = _atlases.Find(atlas => !atlas.IsFull);
        if (atlas == null)
            _atlases.Add(atlas = new(config));
        var cell = atlas.Take();
        try
        {
            return await TextureAllocator.Read(path, cell, config, versions);
        }
        catch
        {
            Release(cell);
            throw;
        }
    }

    public void Release(Sprite sprite)
    {
        var atlas = _atlases.Find(atlas => atlas.Release(sprite));
        if (atlas is not { IsEmpty: true })
            return;
        atlas.Dispose();
        _atlases.Remove(atlas);
    }
}

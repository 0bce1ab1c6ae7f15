namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>A limited number of textures with room for one picture each. A request waits when none is free.</summary>
internal sealed class TextureAllocatorPool(IRemoteSpriteConfig config, TextureVersionProvider versions) : ISharedTextures
{
    private readonly Queue<Sprite> _free = new();
    private readonly Queue<TaskCompletionSource<Sprite>> _waiting = new();
    private int _created;

    public async Task<Sprite> Load(string path)
    {
        var sprite = await GetAllocator();
        try
        {
            return await TextureAllocator.Read(path, sprite, config, versions);
        }
        catch
        {
            Release(sprite);
            throw;
        }
    }

    public void Release(Sprite sprite)
    {
        if (_waiting.TryDequeue(out var next))
            next.SetResult(sprite);
        else
            _free.Enqueue(sprite);
    }

    private Task<Sprite> GetAllocator()
    {
        if (_free.TryDequeue(out var free))
            return Task.FromResult(free);
        if (_created < config.NonAtlasSupportMaxSpriteAllocators)
        {
            _created++;
            return Task.FromResult(new Sprite(new Texture(config.AtlasCellWidth, config.AtlasCellHeight, config.UniqueId)));
        }

        var turn = new TaskCompletionSource<Sprite>();
        _waiting.Enqueue(turn);
        return turn.Task;
    }
}

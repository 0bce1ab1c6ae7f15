namespace Oravine.Game.Base.Kits.Assets;

/// <summary>
/// Finds what ships with the game: templates, pictures, sounds and texts by their names, and everything else as a
/// settings file.
/// </summary>
public sealed class ResourcesAssetsService : IRemoteAssetsService
{
    // Where the picture ends up is not known here; those who care draw it anew from its name.
    private const float PictureSize = 256;

    public Type SupportedType => typeof(BuiltInAsset);

    public Task<T> Load<T>(IAsset asset) where T : class
    {
        var key = ((BuiltInAsset)asset).Key;
        // Keys may come with downloaded events, and must not lead out of the game's own folder.
        var found = key.Contains("..") || Path.IsPathRooted(key) ? null : Find<T>(key);
        return found == null
            ? Task.FromException<T>(new FileNotFoundException($"No {typeof(T).Name} is called '{key}'"))
            : Task.FromResult((T)found);
    }

    public bool Release(object loaded) => false;

    public Task DownloadDependencies(IAsset asset) => Task.CompletedTask;

    public bool IsCached(IAsset asset) => true;

    private static object? Find<T>(string key) where T : class
    {
        if (typeof(T) == typeof(SceneObject))
            return Templates.Has(key) ? Templates.Create(key) : null;
        if (typeof(T) == typeof(SceneTemplate))
            return Templates.Has(key) ? new SceneTemplate(() => Templates.Create(key)) : null;
        if (typeof(T) == typeof(Sprite))
            return Pictures.Has(key) ? Pictures.Get(key, PictureSize) : null;
        if (typeof(T) == typeof(AudioClip))
            return AudioClip.Get(key) is { Length: > 0 } clip ? clip : null;
        if (typeof(T) == typeof(string))
            return Localisation.Find(key);
        return File.Exists(ContentFolder.File($"settings/{key}.json")) ? SettingsFile.Load<T>(key) : null;
    }
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Interface.Tutorials.Canvases;

/// <summary>Makes one canvas below the root of the interface, and takes it away again.</summary>
public interface ITutorialAssetHandler
{
    /// <summary>None when nothing could be made.</summary>
    /// <param name="canvasRef">The key of a built-in template.</param>
    Task<LobbyTutorialCanvas?> InstantiatePrefab(string? canvasRef, CancellationToken token);

    void Release();
}

/// <summary>Makes a canvas that comes with the game.</summary>
public sealed class TutorialAssetHandlerStatic : ITutorialAssetHandler
{
    private SceneObject? _instance;

    public Task<LobbyTutorialCanvas?> InstantiatePrefab(string? canvasRef, CancellationToken token)
    {
        if (canvasRef != null && UIContainer.Instance is { } root)
            _instance = QiroApplication.RootContainer.Spawn(canvasRef, root.Owner);
        return Task.FromResult(_instance?.Get<LobbyTutorialCanvas>());
    }

    // A canvas that ran to its end has destroyed itself; an aborted one would stay and block the screen.
    public void Release() => _instance?.Destroy();
}

/// <summary>Makes a canvas that comes with an event's download.</summary>
public sealed class TutorialAssetHandlerOTA(IAssetManager assetManager, IAsset? asset) : ITutorialAssetHandler
{
    private SceneObject? _instance;

    public async Task<LobbyTutorialCanvas?> InstantiatePrefab(string? canvasRef, CancellationToken token)
    {
        if (asset == null)
            return null;
        _instance = (await UIContainer.Instantiate(assetManager, asset, new(nameof(TutorialAssetHandlerOTA)), UIContainer.Instance?.Owner)).Result;
        if (token.IsCancellationRequested)
            Release();
        return _instance?.Get<LobbyTutorialCanvas>();
    }

    public void Release()
    {
        if (_instance != null)
            assetManager.Release(_instance);
        _instance = null;
    }
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows a picture that is only known at run time, wherever it has to be fetched from.</summary>
public sealed class AsyncImage : Picture
{
    private static readonly ResourceAsset DefaultLoaderAsset = new("UI/Loaders/DefaultLoader_UI");

    private AsyncSpriteLoader? _loader;

    public AsyncImage(string name = "AsyncImage") : base(name: name) => KeepShape = true;

    /// <summary>Hides the picture itself, not what lies on it.</summary>
    public bool IsHidden { get; set; }

    public AsyncSpriteLoaderParams Loading { get; init; } = new();

    /// <summary>Made when it is first needed; the application has to run then.</summary>
    public AsyncSpriteLoader AsyncSpriteLoader => _loader ??= MakeLoader();

    public void Load(IAsset? asset) => LoadAsync(asset).Forget();

    /// <summary>Ends when the load has ended in any way.</summary>
    public Task LoadAsync(IAsset? asset) => asset == null && _loader == null ? Task.CompletedTask : AsyncSpriteLoader.Load(asset);

    public void Unload() => _loader?.Unload();

    // Without a picture a plain rectangle would be seen.
    protected override void Draw(Painter painter)
    {
        if (!IsHidden && (Sprite != null || Art != null))
            base.Draw(painter);
    }

    protected override void OnDestroyed()
    {
        Unload();
        base.OnDestroyed();
    }

    private AsyncSpriteLoader MakeLoader()
    {
        var loader = QiroApplication.RootContainer.Create<AsyncSpriteLoader>(
            Loading with { LoaderAsset = Loading.LoaderAsset ?? DefaultLoaderAsset }, this);
        loader.OnAlphaChanged += alpha => Color = Color.WithAlpha(alpha);
        loader.OnSpriteChanged += Show;
        return loader;
    }
}

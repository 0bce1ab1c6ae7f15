using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Gives the sprite renderer beside it a picture that is only known at run time.</summary>
public sealed class AsyncSpriteRenderer : Component
{
    private static readonly ResourceAsset DefaultLoaderAsset = new("UI/Loaders/DefaultLoader_SpriteRenderer");

    private AsyncSpriteLoader? _loader;

    /// <summary>Hides what the renderer shows until the first picture is there.</summary>
    public bool HideOnInit { get; init; } = true;

    public AsyncSpriteLoaderParams Loading { get; init; } = new();

    public SpriteRenderer Renderer => field ??= Get<SpriteRenderer>() ?? throw new InvalidOperationException($"{Owner.Name} has no sprite renderer");

    public AsyncSpriteLoader AsyncSpriteLoader => _loader ??= MakeLoader();

    public void Load(IAsset? asset) => LoadAsync(asset).Forget();

    public Task LoadAsync(IAsset? asset) => asset == null && _loader == null ? Task.CompletedTask : AsyncSpriteLoader.Load(asset);

    protected override void OnCreate()
    {
        if (HideOnInit && _loader == null)
            Renderer.Color = Renderer.Color.WithAlpha(0);
    }

    protected override void OnDestroy() => _loader?.Unload();

    private AsyncSpriteLoader MakeLoader()
    {
        var loader = QiroApplication.RootContainer.Create<AsyncSpriteLoader>(
            Loading with { LoaderAsset = Loading.LoaderAsset ?? DefaultLoaderAsset }, Owner);
        loader.OnAlphaChanged += alpha => Renderer.Color = Renderer.Color.WithAlpha(alpha);
        loader.OnSpriteChanged += sprite => Renderer.Sprite = sprite;
        loader.OnLoaderShow += shown =>
        {
            if (shown?.GetBelow<SpriteRenderer>(inactive: true) is { } renderer)
                (renderer.Layer, renderer.Order) = (Renderer.Layer, Renderer.Order);
        };
        return loader;
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows a picture that is only known at run time, wherever it has to be fetched from. Without a connection it comes once there is one.</summary>
public sealed class AsyncImage : Picture
{
    private static readonly ResourceAsset DefaultLoaderAsset = new("UI/Loaders/DefaultLoader_UI");

    private AsyncSpriteLoader? _loader;
    private IAsset? _wanted;
    private Subscriptions? _reconnect;

    public AsyncImage(string name = "AsyncImage") : base(name: name) => KeepShape = true;

    /// <summary>Hides the picture itself, not what lies on it.</summary>
    public bool IsHidden { get; set; }

    public AsyncSpriteLoaderParams Loading { get; init; } = new();

    /// <summary>Made when it is first needed; the application has to run then.</summary>
    public AsyncSpriteLoader AsyncSpriteLoader => _loader ??= MakeLoader();

    public void Load(IAsset? asset) => LoadAsync(asset).Forget();

    /// <summary>Ends when the load has ended in any way.</summary>
    public async Task LoadAsync(IAsset? asset)
    {
        _wanted = asset;
        if (asset == null && _loader == null)
            return;
        await AsyncSpriteLoader.Load(asset);
        if (asset != null && asset == _wanted && Sprite == null)
            _reconnect ??= new Subscriptions().On<WebSocketConnectedSignal>(LoadAgain);
    }

    public void Unload()
    {
        _wanted = null;
        _loader?.Unload();
    }

    // Without a picture a plain rectangle would be seen.
    protected override void Draw(Painter painter)
    {
        if (!IsHidden && (Sprite != null || Art != null))
            base.Draw(painter);
    }

    protected override void OnDestroyed()
    {
        Unload();
        _reconnect?.Clear();
        base.OnDestroyed();
    }

    private void LoadAgain()
    {
        _reconnect?.Clear();
        _reconnect = null;
        Load(_wanted);
    }

    private AsyncSpriteLoader MakeLoader()
    {
        var loader = QiroApplication.RootContainer.Create<AsyncSpriteLoader>(
            Loading with { LoaderAsset = Loading.LoaderAsset ?? DefaultLoaderAsset }, this);
        loader.OnAlphaChanged += alpha => Color = Color.WithAlpha(alpha);
        loader.OnSpriteChanged += Show;
        // Lays the sign over the picture's place, wherever that has its pivot.
        loader.OnLoaderShow += static sign => (sign as Element)?.Offset = default;
        return loader;
    }
}

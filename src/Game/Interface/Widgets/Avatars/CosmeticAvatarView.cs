using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets.Avatars;

/// <summary>A view's <see cref="CosmeticAvatarView.LegacyFrameIndex"/> was set.</summary>
public sealed class CosmeticAvatarFrameChangedSignal : Signal<CosmeticAvatarView>;

/// <summary>
/// Dresses a player's picture: an icon in its place, a frame around it and a badge on its corner. What can't be loaded
/// gives way to the default, then to the first icon, or to a frame that the surroundings draw.
/// </summary>
public sealed partial class CosmeticAvatarView : Component
{
    private static readonly LogOptions Options = new(nameof(CosmeticAvatarView));

    private readonly CosmeticLayer[] _layers = [new(CosmeticType.AvatarIcon), new(CosmeticType.AvatarFrame), new(CosmeticType.AvatarBadge)];
    private IAssetManager? _assets;
    private AsyncImage? _sourceImage;
    private Element? _overlayRoot;
    private SceneObject? _fallbackFrame;
    private bool? _badgeVisible;

    /// <summary>Where the layout wants the badge; none for the usual corner.</summary>
    public Element? BadgeParent { get; set; }

    /// <summary>Where the layout wants the frame; none for the usual place around the picture.</summary>
    public Element? FrameParent { get; set; }

    /// <summary>Makes the frame that stands in <see cref="FrameParent"/> when no other can be shown.</summary>
    public Func<SceneObject>? FallbackFrame { get; set; }

    public ScenarioBase? WithBadgeScenario { get; set; }

    public ScenarioBase? WithoutBadgeScenario { get; set; }

    /// <summary>The frame that the surroundings are to draw: 0 none, 1 pass, 2 premium.</summary>
    public int LegacyFrameIndex { get; private set; }

    public bool DisplaysFrame { get; private set; }

    public bool HasCustomFrame => LayerOf(CosmeticType.AvatarFrame).HasContent;

    /// <summary>Ends when everything that was asked for last has been loaded, or could not be.</summary>
    public Task WhenLoaded { get; private set; } = Task.CompletedTask;

    private IAssetManager? Assets => _assets ??= QiroApplication.RootContext?.TryResolve<IAssetManager>();

    /// <summary>The view that dresses a picture. Without a root it is that of the avatar around the picture, or the picture's own.</summary>
    public static CosmeticAvatarView For(AsyncImage image, Element? overlayRoot = null, Element? badgeParent = null, Element? frameParent = null)
    {
        var root = overlayRoot ?? (image.GetAbove<ProfileAvatarView>(inactive: true)?.Owner
            ?? image.GetAbove<CosmeticAvatarView>(inactive: true)?.Owner) as Element ?? image;
        var view = root.GetOrAdd<CosmeticAvatarView>();
        view.Initialize(image, root);
        view.BadgeParent = badgeParent ?? view.BadgeParent;
        view.FrameParent = frameParent ?? view.FrameParent;
        return view;
    }

    public void Initialize(AsyncImage image, Element? overlayRoot = null) =>
        (_sourceImage, _overlayRoot) = (image, overlayRoot ?? _overlayRoot ?? image);

    /// <summary>Shows one item alone, as large as the view.</summary>
    public async Task<bool> ShowItemAsync(IAsset asset, CosmeticType type)
    {
        Clear();
        if (Assets == null)
            return false;
        var layer = LayerOf(type);
        Prepare(layer, isAlone: true);
        var version = layer.Version;
        return await Load(layer, asset, version) && IsCurrent(layer, version);
    }

    public void Clear() => Clear(playsBadgeScenario: true);

    protected override void OnEnable()
    {
        if (_observingLocal)
            ShowLocal(_includeLocalFrame, _deferCosmeticRewards);
    }

    protected override void OnDisable() => StopListening();

    protected override void OnDestroy()
    {
        Clear(playsBadgeScenario: false);
        foreach (var layer in _layers)
            layer.Destroy();
    }

    private CosmeticLayer LayerOf(CosmeticType type) => _layers[(int)type];

    private bool IsCurrent(CosmeticLayer layer, int version) => !IsDestroyed && layer.Version == version;

    private void Clear(bool playsBadgeScenario)
    {
        WhenLoaded = Task.CompletedTask;
        (_observingLocal, _selectionService, DisplaysFrame) = (false, null, false);
        StopListening();
        if (_sourceImage.Exists())
            _sourceImage.IsHidden = false;
        foreach (var layer in _layers)
        {
            (layer.DisplayId, layer.Load) = (null, null);
            layer.Clear(Assets);
        }

        ShowFallbackFrame(false);
        if (playsBadgeScenario)
            ShowBadgeState(false);
    }

    private void Prepare(CosmeticLayer layer, bool isAlone = false)
    {
        if (layer.Type == CosmeticType.AvatarFrame && FrameParent.Exists())
            layer.PlaceIn(FrameParent);
        else if (layer.Type == CosmeticType.AvatarBadge && BadgeParent.Exists())
            layer.PlaceIn(BadgeParent);
        else
            layer.PlaceOver((layer.Type == CosmeticType.AvatarIcon ? null : _overlayRoot) ?? _sourceImage ?? (Element)Owner, _sourceImage, isAlone);
    }

    /// <summary>Loads an asset and shows it. False when it can't be had, or when something else was asked for meanwhile.</summary>
    private async Task<bool> Load(CosmeticLayer layer, IAsset? asset, int version)
    {
        if (asset == null || !IsCurrent(layer, version))
            return false;
        try
        {
            // Whole objects come as templates, of the game or of a bundle; everything else is a picture.
            var isShown = asset is AvatarPrefabAsset or RemoteAsset
                ? Show(await Assets!.InstantiateAsync(asset, Options), layer.Show)
                : Show(await Assets!.LoadAssetAsync<Sprite>(asset, Options), layer.Show);
            if (!isShown)
                return false;
        }
        catch (Exception e)
        {
            if (IsCurrent(layer, version))
            {
                layer.Clear(Assets);
                Log.Warning($"Cosmetic asset unavailable: {asset}. {e.Message}");
            }

            return false;
        }

        if (layer.Type == CosmeticType.AvatarIcon && _sourceImage.Exists())
            _sourceImage.IsHidden = true;
        foreach (var other in _layers)
            other.Arrange(_sourceImage);
        if (layer.Type == CosmeticType.AvatarBadge)
            ShowBadgeState(true);
        return true;

        bool Show<T>(LoadResult<T> load, Action<T> show) where T : class
        {
            if (load.Result == null)
                return false;
            if (IsCurrent(layer, version))
            {
                show(load.Result);
                return true;
            }

            Assets!.Release(load.Result);
            return false;
        }
    }

    /// <summary>Says which frame the surroundings or the fallback have to stand in for, if any.</summary>
    private void SetLegacyFrame(string? id)
    {
        LegacyFrameIndex = FallbackFrame == null ? LegacyCosmetics.GetFrameIndex(id) : 0;
        SignalBus.Get<CosmeticAvatarFrameChangedSignal>().Invoke(this);
        ShowFallbackFrame(!HasCustomFrame);
    }

    private void ShowFallbackFrame(bool isShown)
    {
        if (isShown && !_fallbackFrame.Exists() && FallbackFrame != null && FrameParent.Exists())
        {
            FrameParent.Add(_fallbackFrame = FallbackFrame());
        }
        else if (!isShown && _fallbackFrame.Exists())
        {
            _fallbackFrame.Active = false;
            _fallbackFrame.Destroy();
            _fallbackFrame = null;
        }
    }

    private void ShowBadgeState(bool hasBadge)
    {
        if (_badgeVisible == hasBadge)
            return;
        _badgeVisible = hasBadge;
        (hasBadge ? WithBadgeScenario : WithoutBadgeScenario).ExecuteSafe();
    }
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass.Assets;

/// <summary>Finds and loads what a pass's theme brings.</summary>
public interface IQiroPassAssetsController
{
    /// <summary>None until they were asked to be downloaded.</summary>
    QiroPassAssets? GetAssets();

    /// <summary>Throws when the theme lacks something.</summary>
    ILiveOpAssetDownloadHandler GetAssetDownloadHandler(QiroPassLiveOpData data);

    /// <summary>False when a picture is missing.</summary>
    Task<bool> LoadSpriteAssetsAsync();

    void UnloadSpriteAssets();
}

/// <inheritdoc cref="IQiroPassAssetsController"/>
public sealed class QiroPassAssetsController(IAssetManager assetManager, IRemoteBundlesService remoteBundlesService, ILogger logger) : IQiroPassAssetsController
{
    // All are required: without one the player would have a broken pass.
    private static readonly string[] Bundles = ["icon", "event_popup", "main_popup", "offer_popup", "offer_banner", "perks", "ftue"];

    private readonly List<Sprite> _loaded = [];
    private QiroPassAssets? _assets;

    public QiroPassAssets? GetAssets() => _assets;

    public ILiveOpAssetDownloadHandler GetAssetDownloadHandler(QiroPassLiveOpData data)
    {
        if (Find(data) is not { } assets)
            throw new InvalidDataException($"Qiro Pass assets are not valid, some of the configured assets are missing for event {data.EventId}");

        _assets = assets;
        IAsset[] required =
        [
            assets.Badge, assets.MainPopup, assets.Ftue, assets.StartPopup, assets.EndPopup, assets.OfferPopup, assets.PerksPopup, assets.VaultPopup,
            assets.AysBanner, assets.OldStoreBanner, assets.UpgradeLivesPerkAsset, assets.GoldenAvatarPerkAsset, assets.DailyTicketPuzzlePerkAsset,
            assets.DailyTicketPuzzleForAysPerkAsset, assets.OfferPurchaseImage,
        ];
        return new RequiredAndOptionalAssetDownloadHandler(data.EventId, assetManager, required, null, logger);
    }

    public async Task<bool> LoadSpriteAssetsAsync()
    {
        if (_assets is not { } assets)
        {
            logger.Error("Qiro Pass V2 assets could not be loaded, QiroPassAssets are null.", QiroPassLiveOpConst.Tag);
            return false;
        }

        assets.UpgradeLivesPerk = await LoadSpriteAsset(assets.UpgradeLivesPerkAsset);
        assets.GoldenAvatarPerk = await LoadSpriteAsset(assets.GoldenAvatarPerkAsset);
        assets.DailyPuzzleTicketPerk = await LoadSpriteAsset(assets.DailyTicketPuzzlePerkAsset);
        assets.DailyTicketPuzzleForAysPerk = await LoadSpriteAsset(assets.DailyTicketPuzzleForAysPerkAsset);
        assets.OfferPurchase = await LoadSpriteAsset(assets.OfferPurchaseImage);

        // Drawing it takes longer than a player should wait for the path, so it is kept.
        await LoadSpriteAsset(assets.Scenery);
        return assets is { UpgradeLivesPerk: not null, GoldenAvatarPerk: not null, DailyPuzzleTicketPerk: not null, DailyTicketPuzzleForAysPerk: not null, OfferPurchase: not null };
    }

    public void UnloadSpriteAssets()
    {
        if (_assets == null)
            logger.Error("Qiro Pass V2 assets could not unload, QiroPassAssets are null.", QiroPassLiveOpConst.Tag);
        _loaded.ForEach(assetManager.Release);
        _loaded.Clear();
    }

    private QiroPassAssets? Find(QiroPassLiveOpData data)
    {
        if (data.Theme?.ClientAssets is not { } theme)
        {
            logger.Error($"Theme assets are missing for Qiro Pass V2 schedule with {data.EventId}", QiroPassLiveOpConst.Tag);
            return null;
        }

        if (!Bundles.All(bundle => UrlOf(bundle) is { Length: > 0 }))
            return null;
        return new()
        {
            Badge = Get("icon", "icon"),
            StartPopup = Get("event_popup", "StartPopup"),
            EndPopup = Get("event_popup", "EndPopup"),
            MainPopup = Get("main_popup", QiroPassLiveOpConst.MainPopup),
            Scenery = Get("main_popup", "scenery"),
            VaultPopup = Get("main_popup", QiroPassLiveOpConst.VaultPopup),
            ClaimRewardsPopup = Get("main_popup", QiroPassLiveOpConst.ClaimRewardsPopup),
            OfferPopup = Get("offer_popup", "OfferPopup"),
            PerksPopup = Get("offer_popup", "PerksPopup"),
            OfferPurchaseImage = Get("offer_popup", "PurchaseSuccessImage"),
            AysBanner = Get("offer_banner", "AreYouSureBanner"),
            OldStoreBanner = Get("offer_banner", "OldStoreBanner"),
            Ftue = Get("ftue", "ftue"),
            UpgradeLivesPerkAsset = Get("perks", QiroPassLiveOpConst.UpgradeLivesPerk),
            GoldenAvatarPerkAsset = Get("perks", QiroPassLiveOpConst.GoldenAvatarPerk),
            DailyTicketPuzzlePerkAsset = Get("perks", QiroPassLiveOpConst.DailyPuzzleTicketPerk),
            DailyTicketPuzzleForAysPerkAsset = Get("perks", "aysTicketDailyPuzzle"),
        };

        string? UrlOf(string bundle) => theme.Find(asset => asset?.Name == bundle)?.Url;

        IAsset Get(string bundle, string key) => remoteBundlesService.Register(UrlOf(bundle)!).GetAsset(key);
    }

    private async Task<Sprite?> LoadSpriteAsset(IAsset asset)
    {
        var sprite = (await assetManager.LoadAssetAsync<Sprite>(asset, new(nameof(QiroPassAssetsController)))).Result;
        if (sprite != null)
            _loaded.Add(sprite);
        return sprite;
    }
}

/*
 * Maps asset keys to the assets of one album's theme, for lookup through GetCardsLiveOpAsset.
 * GetAssetDownloadHandler has to run first: it stores the data and token, fills the dictionary and
 * throws if a required address is missing. UpdateAssetsPostActivation later adds the cards'
 * pictures to the same dictionary. InstantiateAlbumScreenPopup builds the album page from what is
 * registered there.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Turns an album's theme into assets by key, and refuses a theme that lacks a part.</summary>
public sealed class CardsAssetsController(
    IAssetManager assetManager, RemoteSpriteConfigCards remoteSpriteConfigCards, RemoteSpriteConfigSets remoteSpriteConfigSets,
    IRemoteBundlesService remoteBundlesService, IConfigDefaultsService configDefaultsService, ILogger logger, CardsTeamServices teams)
{
    public const string TeamSendPopup = "Teams/AlbumsSendCardTeamsPopup";
    public const string TeamConfirmPopup = "Teams/AlbumsSendConfirmPopup";
    public const string TeamReceivePopup = "Teams/AlbumsReceiveCardsPopup";

    /// <summary>
    /// Name is what a theme entry must be called, and Keys are the assets taken out of that bundle.
    /// One bundle without an address is enough for the whole theme to be refused.
    /// </summary>
    private static readonly (string Name, string[] Keys)[] Bundles =
    [
        ("Main", [CardsLiveOpConst.AlbumAsset]),
        ("Generic",
        [
            CardsLiveOpConst.SetPopupAsset, CardsLiveOpConst.SetsColorsAsset, CardsLiveOpConst.CardPopupAsset, CardsLiveOpConst.UnlockPopup,
            CardsLiveOpConst.SeasonalPack, CardsLiveOpConst.CompletionPopupAsset, .. CardsLiveOpConst.TutorialAssets,
        ]),
        ("Popups", [CardsLiveOpConst.AlbumCompleteThemeImage, CardsLiveOpConst.EndEventPopup, CardsLiveOpConst.ReCompletePopup, CardsLiveOpConst.StartPopup]),
    ];

    /// <summary>
    /// Not in Bundles, because a theme needs it only while IsTradingActive holds.
    /// </summary>
    private static readonly (string Name, string[] Keys) TradingBundle = ("Trading", [CardsLiveOpConst.SendPopup, CardsLiveOpConst.ConfirmPopup, CardsLiveOpConst.Received]);

    private readonly Dictionary<string, IAsset> _liveOpAssets = [];
    private CardsLiveOpData _cardsLiveOpData = new();
    private CancellationToken _cancellationToken;

    /// <summary>Whether cards go to friends as plain gifts, which they do only in a game without teams.</summary>
    public bool IsTradingActive => teams.Recipients == null && configDefaultsService.HasCardTrading();

    private List<LiveOpThemeAssetData> ThemeEntries => _cardsLiveOpData.Theme?.ClientAssets ?? [];

    /// <summary>The cards' pictures are no part of the download; they stream when they are shown.</summary>
    public ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string id, CardsLiveOpData cardsLiveOpData, CancellationToken cancellationToken)
    {
        (_cardsLiveOpData, _cancellationToken) = (cardsLiveOpData, cancellationToken);
        // The handler gets a list of the values as they are now, which is why pictures registered
        // after activation stay out of the download.
        return UpdateAssets()
            ? new RequiredAndOptionalAssetDownloadHandler(id, assetManager, [.. _liveOpAssets.Values], optionalAssets: null, logger)
            : throw new InvalidDataException("Cards assets are not valid, some of the configured assets are missing!");
    }

    public void UpdateAssetsPostActivation() => UpdateCardsAssets();

    /// <summary>
    /// Null for a key the theme did not bring, and for every key before the assets have been
    /// registered.
    /// </summary>
    public IAsset? GetCardsLiveOpAsset(string assetName) => _liveOpAssets.GetValueOrDefault(assetName);

    /// <summary>
    /// Swaps the data only. Assets already registered stay as they are until one of the update
    /// methods runs again.
    /// </summary>
    public void OnLiveOpDataUpdate(CardsLiveOpData liveOpConfigData) => _cardsLiveOpData = liveOpConfigData;

    public async Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent, AlbumViewData viewData)
    {
        var loaded = await assetManager.InstantiateAsync(GetCardsLiveOpAsset(CardsLiveOpConst.AlbumAsset), new(nameof(CardsAssetsController)), parent);
        // The token is checked after the await, since the album can end while its page is loading.
        // A page that arrives too late is released below and not shown.
        if (!_cancellationToken.IsCancellationRequested && loaded.Result?.Get<AlbumScreenView>() is { } view)
        {
            view.Initialize(viewData);
            // Both keys belong to the Generic bundle, so they are present once the theme has been
            // accepted.
            view.Owner.Add(new PopupWarmth(assetManager, GetCardsLiveOpAsset(CardsLiveOpConst.SetPopupAsset)!, GetCardsLiveOpAsset(CardsLiveOpConst.CardPopupAsset)!));
            return view;
        }

        assetManager.Release(loaded.Result);
        // Cancellation is an expected end and is not logged; a failed load or an object without an
        // AlbumScreenView is.
        if (!_cancellationToken.IsCancellationRequested)
            logger.Error("Error while trying to instantiate album screen", CardsLiveOpConst.CardsLogsTag);
        return null;
    }

    /// <summary>False when the theme lacks something.</summary>
    private bool UpdateAssets()
    {
        (string Name, string[] Keys)[] bundles = IsTradingActive ? [.. Bundles, TradingBundle] : Bundles;
        // Every bundle's address is checked before the first one is registered, so a theme that
        // fails here leaves the dictionary untouched.
        if (bundles.Any(bundle => GetAssetUrl(bundle.Name) == null))
            return false;

        foreach (var (name, keys) in bundles)
            Array.ForEach(keys, key => RegisterAssetFromBundle(GetAssetUrl(name)!, key));
        // With enabled recipients the three card-sending keys lead to these team pop-ups,
        // replacing whatever the theme registered under them.
        if (teams.EnabledRecipients != null)
        {
            _liveOpAssets[CardsLiveOpConst.SendPopup] = new AddressableAsset(TeamSendPopup);
            _liveOpAssets[CardsLiveOpConst.ConfirmPopup] = new AddressableAsset(TeamConfirmPopup);
            _liveOpAssets[CardsLiveOpConst.Received] = new AddressableAsset(TeamReceivePopup);
        }

        return UpdateSetsAssets();
    }

    private bool UpdateSetsAssets()
    {
        // Sprite entries are recognised by their address and registered under their own names. The
        // address is looked up again by name, so if two entries share a name, the first one's
        // address is used for both. An entry without a name makes the theme invalid.
        foreach (var entry in ThemeEntries.Where(entry => RemoteContentUtilities.GetRemoteAssetType(entry.Url ?? "") == RemoteAssetType.Sprite))
        {
            if (entry.Name == null || GetAssetUrl(entry.Name) is not { } url)
                return false;
            _liveOpAssets[entry.Name] = new RemoteSpriteAsset(url, remoteSpriteConfigSets.UniqueId);
        }

        return true;
    }

    /// <summary>
    /// Pictures are registered under the card's id, next to the theme's own keys, and come from the
    /// latest data that OnLiveOpDataUpdate has set.
    /// </summary>
    private void UpdateCardsAssets()
    {
        foreach (var card in _cardsLiveOpData.Config.Sets.SelectMany(set => set.Cards ?? []).TakeWhile(card => !string.IsNullOrEmpty(card.Asset?.Sprite)))
            _liveOpAssets[card.Id] = new RemoteSpriteAsset(card.Asset!.Sprite!, remoteSpriteConfigCards.UniqueId);
    }

    /// <summary>
    /// An empty address counts as missing, so callers need to test for null only.
    /// </summary>
    private string? GetAssetUrl(string bundleName) => ThemeEntries.Find(entry => entry.Name == bundleName)?.Url is { Length: > 0 } url ? url : null;

    private void RegisterAssetFromBundle(string bundleUrl, string assetKey) => _liveOpAssets[assetKey] = remoteBundlesService.Register(bundleUrl).GetAsset(assetKey);

    /// <summary>
    /// Each album needs a controller of its own, because the dictionary, the data and the token all
    /// belong to a single album.
    /// </summary>
    public sealed class Factory(Container container)
    {
        public CardsAssetsController Create() => container.Create<CardsAssetsController>();
    }
}

/*
 * Resolves the theme of a season to assets and opens the island's pop-ups with them.
 * GetAssetDownloadHandler has to come first: it stores the config, view data and cancellation
 * token, and fills the asset fields on which the other methods rely. The badge then goes through
 * the icon service and the win pop-up straight through the pop-up service. Entering, leaving and
 * the store are queued as actions, in the sequence of the lobby or of the island, while the end
 * pop-up's action is only made here and left to the caller.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.VanityIsland.Flow;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.VanityIsland.Season;

/// <summary>Finds the pictures and pop-ups of a season in its theme, and shows them.</summary>
public sealed class VanityIslandAssetsController(
    IAssetManager assetManager, IRemoteBundlesService remoteBundlesService, ILogger logger, IIconService iconService, IPopupService popupService,
    IActionSequencerService actionSequencerService)
{
    /// <summary>
    /// Keyed by the product's ItemName, with one entry for each product of the store.
    /// </summary>
    private readonly Dictionary<string, IAsset> _islandItemAssets = [];
    /// <summary>
    /// This and the fields below stay null until GetAssetDownloadHandler has run; null! only quiets
    /// the compiler.
    /// </summary>
    private IAsset _islandPopupAsset = null!;
    private IAsset _storePopupAsset = null!;
    private IAsset _endedPopupAsset = null!;
    private IAsset _winPopupAsset = null!;
    private IAsset _transitionPopupAsset = null!;
    private IAsset _badgeAsset = null!;
    private VanityIslandLiveOpConfig _config = null!;
    private VanityIslandViewData _viewData = null!;
    private CancellationToken _cancellationToken;

    /// <summary>Fails when the theme lacks anything.</summary>
    public ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string id, VanityIslandLiveOpConfig config, VanityIslandViewData viewData, CancellationToken cancellationToken)
    {
        (_config, _viewData, _cancellationToken) = (config, viewData, cancellationToken);
        // Needs the config stored just above, as the lookup reads the theme and the products from
        // it.
        if (!UpdateAssets())
            throw new InvalidDataException($"Vanity assets are not valid, some of the configured assets are missing {id}");
        // The pop-ups and the badge are required downloads, and the items' pictures are optional
        // ones. Even so, an item whose bundle isn't listed in the theme has already failed the
        // check above.
        IAsset[] required = [_islandPopupAsset, _endedPopupAsset, _winPopupAsset, _storePopupAsset, _badgeAsset, _transitionPopupAsset];
        return new RequiredAndOptionalAssetDownloadHandler(id, assetManager, required, [.. _islandItemAssets.Values], logger);
    }

    /// <summary>
    /// Throws for a name that isn't among the store's products.
    /// </summary>
    public IAsset GetIslandItemAsset(string itemName) => _islandItemAssets[itemName];

    /// <returns>Whether it stands in the lobby.</returns>
    public async Task<bool> ShowBadge()
    {
        if (await iconService.ShowIcon(_badgeAsset, _viewData, IconContainerType.LobbyLeft) is not { } icon)
            return false;
        // The icon's owner may already have this from an earlier showing, so it is added just
        // once.
        if (icon.Owner.Get<PopupWarmth>() == null)
            icon.Owner.Add(new PopupWarmth(assetManager, _transitionPopupAsset, _islandPopupAsset, _storePopupAsset));
        return true;
    }

    /// <summary>
    /// Not awaited: the caller goes on before the icon is gone.
    /// </summary>
    public void HideBadge() => iconService.HideIcon(_viewData.Id, IconContainerType.LobbyLeft).Forget(VanityIslandLiveOp.LogTag);

    /// <param name="onFailed">Called when the player is still in the lobby in the end.</param>
    public void EnterVanity(string source, Action onFailed)
    {
        // The handlers are attached before the action is queued, so that an early end isn't
        // missed.
        var action = new VanityIslandEnterVanityAction(source, _islandPopupAsset, _transitionPopupAsset, _viewData, _cancellationToken, _viewData.Priority);
        action.Cancelled += _ => onFailed();
        action.Completed += _ =>
        {
            // Completion alone doesn't mean success: an action can run to its end without the
            // player having entered.
            if (!action.HasEntered)
                onFailed();
        };
        actionSequencerService.AddAction(SequenceKind.Lobby, action);
    }

    /// <summary>
    /// Queued in the island's own sequence, whereas entering is queued in the lobby's.
    /// </summary>
    public void ExitVanity() => actionSequencerService.AddAction(
        SequenceKind.Vanity, new VanityIslandExitVanityAction(_transitionPopupAsset, _viewData, _cancellationToken, _viewData.Priority));

    /// <param name="lastItemClicked">What the store is to show first.</param>
    public void ShowStore(string? lastItemClicked)
    {
        // With an item's name the view data is wrapped so that the name travels along; null or an
        // empty name passes the plain data.
        var data = string.IsNullOrEmpty(lastItemClicked) ? _viewData : new VanityIslandPurchasedViewData(_viewData, lastItemClicked);
        actionSequencerService.AddAction(SequenceKind.Vanity, new VanityIslandShowPopupAction(_storePopupAsset, data, _cancellationToken, priority: 0));
    }

    public async Task ShowCompletionPopupAndWaitForClose()
    {
        // Returns at once when there is no view, when it has closed already or when the season is
        // cancelled. A view that closed before the subscription below would leave the wait without
        // an end.
        if (await popupService.ShowAsync(_winPopupAsset, _viewData, _cancellationToken) is not { IsClosed: false } view || _cancellationToken.IsCancellationRequested)
            return;
        var closed = new TaskCompletionSource();
        view.OnClosed += closed.SetResult;
        await closed.Task;
    }

    public VanityIslandShowPopupAction CreateShowEndPopup() => new(_endedPopupAsset, _viewData, _cancellationToken, _viewData.Priority);

    /// <summary>
    /// Stops with false at the first bundle that is missing. The three shared bundles come first,
    /// then one for each product, found by the product's ItemName and holding a "prefab".
    /// </summary>
    private bool UpdateAssets()
    {
        if (Find("icon") is not { } icon || Find("general") is not { } general || Find("popups") is not { } popups)
            return false;
        (_islandPopupAsset, _storePopupAsset) = (general.GetAsset("island"), general.GetAsset("store"));
        (_endedPopupAsset, _winPopupAsset, _transitionPopupAsset) = (popups.GetAsset("ended"), popups.GetAsset("win"), popups.GetAsset("transition"));
        _badgeAsset = icon.GetAsset("icon");
        foreach (var product in _config.Store.Products)
        {
            if (Find(product.ItemName) is not { } bundle)
                return false;
            _islandItemAssets[product.ItemName] = bundle.GetAsset("prefab");
        }

        return true;
    }

    /// <summary>
    /// Null when any link is missing: the theme, its list of assets, an entry of that name or a URL
    /// with text in it. Otherwise the URL is registered and its handle returned.
    /// </summary>
    private RemoteBundleHandle? Find(string bundleName) =>
        _config.Theme?.ClientAssets?.Find(asset => asset.Name == bundleName)?.Url is { Length: > 0 } url ? remoteBundlesService.Register(url) : null;
}

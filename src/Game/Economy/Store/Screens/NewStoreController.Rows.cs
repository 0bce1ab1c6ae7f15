/*
 * Turns a list of products into rows of the store, either by the shelves of a package or one
 * product after another. Fill picks one of the two layout methods; both go through AddRow, which
 * sets the top padding and appends to _containerList, and cards are then set up through
 * Initialize. The rows get no place on the screen here: Place reads them from _containerList
 * later, so the order of adding matters.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store.Screens;

// Which products share a row.
public sealed partial class NewStoreController
{
    private const int CoinPackGridColumns = 3;
    /// <summary>
    /// Six cells with this gap take 6 * 335 + 5 * 21.6 = 2118, just as wide as two grids of three
    /// (3 * 335 + 2 * 12 = 1029 each) with BetweenColumns, 60, between them.
    /// </summary>
    private const float CoinPackGapInWideRow = 21.6f;
    private const int CoinPackGridPaddingTop = 61;
    private const int LastItemBottomPadding = 16;

    private static readonly Vector2 CoinPackGridCellSize = new(335, 410);
    private static readonly Vector2 CoinPackGridSpacing = new(12, 53.9f);

    private bool IsRevamp => _services.Resolve<IStoreRevampService>().IsEnabled;

    private RowPaddingConfig Paddings => IsRevamp ? RowPaddingConfig.Revamp : RowPaddingConfig.Classic;

    /// <summary>
    /// Large products get a row each and medium ones stand in pairs, so five of them make rows of
    /// 2, 2 and 1. The sale ribbon goes above the first pair, and is left out where there is no
    /// medium product.
    /// </summary>
    private void CreateLayout(List<InAppBundleParam> offers, StorePackageParam package)
    {
        foreach (var offer in On(package.largeInAppList))
            AddLargeRow(offer);

        foreach (var (index, pair) in On(package.mediumInAppList).Chunk(2).Index())
        {
            if (index == 0)
                AddSaleRow();
            AddCardRow(NewStoreRowElementType.Medium, pair, BundleCards.Medium);
        }

        if (IsRevamp)
        {
            AddCoinPackGrid([.. On(package.smallInAppList)]);
            return;
        }

        foreach (var three in On(package.smallInAppList).Chunk(3))
            AddCardRow(NewStoreRowElementType.Small, three, BundleCards.Small);

        // Keeps the order of the offers, not that of the shelf's list, and passes over IDs that
        // are not among the offers, as in a preview.
        IEnumerable<InAppBundleParam> On(List<string> shelf) => offers.Where(offer => shelf.Contains(offer.ID));
    }

    private void CreateDynamicLayout(List<InAppBundleParam> offers)
    {
        foreach (var (index, offer) in offers.Index())
        {
            if (offer.InAppType == InAppType.QiroPass)
                AddLargeRow(offer);
            else if (offer.InAppType != InAppType.CoinPack)
                AddCardRow(NewStoreRowElementType.Medium, [offer], () => BundleCards.Large(glows: offer.IsSpecialOffer));
            else if (!IsRevamp)
                AddCardRow(NewStoreRowElementType.Small, [offer], BundleCards.CoinRow);

            // The ribbon follows the first product. In the revamped store a coin pack gets no row
            // in this loop, so if one comes first the ribbon leads the list.
            if (index == 0)
                AddSaleRow();
        }

        if (IsRevamp)
            AddCoinPackGrid(offers.FindAll(offer => offer.InAppType == InAppType.CoinPack));
        else if (!_isPreview && _containerList is [.., var last])
            last.SetBottomPadding(LastItemBottomPadding);
    }

    /// <summary>
    /// Whether the row is the first is worked out before it joins the list; afterwards it would
    /// find itself there and never count as first.
    /// </summary>
    private StoreHorizontalLayoutController AddRow(NewStoreRowElementType type)
    {
        var row = new StoreHorizontalLayoutController(type);

        // Large cards lead the list, unless the pass stands below an offer.
        var isFirst = type == NewStoreRowElementType.Large ? _containerList.Count == 0 : !_containerList.Exists(other => other.Type == type);
        row.SetTopPadding(Paddings.GetRowPaddingValue(isFirst, type, StoreData.PlayerActivityTrackRecord.inSale));
        _containerList.Add(row);
        return row;
    }

    private void AddElementRow(NewStoreRowElementType type, Element element) => AddRow(type).AddNewStoreAnimationElement(element);

    private void AddSaleRow()
    {
        if (StoreData.PlayerActivityTrackRecord.inSale && Sales.GetActiveSaleEndTimeUtc() is { } end)
            AddElementRow(NewStoreRowElementType.Timer, new NewStoreSaleTimer(end, Refresh).Ribbon);
    }

    private StoreHorizontalLayoutController AddCardRow(NewStoreRowElementType type, InAppBundleParam[] offers, Func<BundleController> template)
    {
        var row = AddRow(type);
        foreach (var offer in offers)
            Initialize(row.AddNewStoreItem(template()), offer);
        return row;
    }

    /// <summary>
    /// The older pass's card is built at once, the newer one's is loaded. Its row is added before
    /// loading starts, which keeps its place among the rows meanwhile.
    /// </summary>
    private void AddLargeRow(InAppBundleParam offer)
    {
        var passes = _services.Resolve<StorePasses>();
        if (offer.InAppType != InAppType.QiroPass)
            AddCardRow(NewStoreRowElementType.Large, [offer], () => BundleCards.Large(glows: offer.IsSpecialOffer));
        else if (passes.Newer == null)
            AddCardRow(NewStoreRowElementType.Large, [offer], QiroPassBundleViewer.Build).SetBottomPadding(Paddings.FirstLargeBottom);
        else
            AddPassBanner(AddRow(NewStoreRowElementType.Large), passes.NewerAssets?.OldStoreBanner, offer, _filling.Token).Forget();
    }

    /// <summary>
    /// The token belongs to one filling of the store. Filling again or closing cancels it, and a
    /// missing card is then expected and not logged; a null under a live token is an error.
    /// </summary>
    private async Task AddPassBanner(StoreHorizontalLayoutController row, IAsset? banner, InAppBundleParam offer, CancellationToken token)
    {
        var logger = _services.Resolve<ILogger>();
        if (await row.AddNewStoreItemAsync(banner ?? new ResourceAsset(QiroPassV2BundleView.Template), _services.Resolve<IAssetManager>(), logger, token) is { } card)
            Initialize(card, offer);
        else if (!token.IsCancellationRequested)
            logger.Error("Qiro Pass V2 store bundle controller is null.", "QiroPassV2");
    }

    private void AddCoinPackGrid(List<InAppBundleParam> offers)
    {
        if (offers.Count == 0)
            return;

        var row = AddRow(NewStoreRowElementType.Small);
        // A wide display shows up to six packs side by side without empty columns: four packs give
        // 4 columns, eight give 6 and a second line of two.
        var columns = IsWide ? Math.Min(offers.Count, 2 * CoinPackGridColumns) : CoinPackGridColumns;
        var spacing = IsWide ? CoinPackGridSpacing with { X = CoinPackGapInWideRow } : CoinPackGridSpacing;
        var grid = new Grid(CoinPackGridCellSize, spacing, "CoinPacksGrid") { Columns = columns, Padding = new(0, 0, CoinPackGridPaddingTop, 0) };
        row.SetBottomPadding(LastItemBottomPadding);
        row.Add(grid);
        foreach (var (index, offer) in offers.Index())
        {
            var card = row.AddNewStoreItem(BundleCards.CoinCard(CoinPackGridCellSize), grid);
            // The picture follows the place in the list, not the number of coins; from the index
            // of XXLarge on, packs share that picture.
            card.SetCoinSpriteTypeOverride((CoinSpriteType)Math.Min(index, (int)CoinSpriteType.XXLarge));
            Initialize(card, offer);
        }
    }

    private void Initialize(BundleController card, InAppBundleParam offer) => card.InitializeBundle(offer, Reason, _impressionSource, isFailScreen: false);
}

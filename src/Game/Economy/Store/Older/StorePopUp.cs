using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.Older;

/// <summary>Fills the older store: four offers first, and all when the player asks for more.</summary>
public sealed class StoreController : Component
{
    private static readonly Color[] Backgrounds = [Palette.Blue, Palette.Purple, Palette.Pink, Palette.Green, Palette.Orange];

    private readonly Dictionary<string, IStoreItemView> _storeItems = [];
    private readonly Column _content = new(40, "Rows") { Padding = new(0, 0, 92, 80) };
    private Container _services = null!;

    public StoreController() => View = new(name: "Shelves") { Content = [_content, this] };

    public ScrollArea View { get; }

    private static (List<InAppModel> First4Offer, List<InAppModel> AllOffers) Offers => StoreOrderGenerator.GetCurrentInAppModels(
        StoreData.NewInAppModels, StoreData.PlayerActivityTrackRecord.buyHistory, PlayerData.StarterBundlePurchased, Stage.Clock.LocalNow);

    [Inject]
    public void Inject(Container services) => _services = services;

    public void Preview(StoreScreenArguments? arguments)
    {
        _services.Resolve<IStoreSaleService>().TryStartSale();
        var offers = Offers.First4Offer;
        GenerateInAppModels(offers, more: false);
        if (arguments == null || offers is not [{ id: { } specialOfferId }, ..])
            return;

        _services.Resolve<GameStatsManager>().OnMarketOpen(specialOfferId, arguments.OpenStoreReason);
        _services.Resolve<LiveEventAnalyticsService>().SendOnMarketOpenStat(specialOfferId, arguments.OpenStoreReason);
    }

    public void More() => GenerateInAppModels(Offers.AllOffers, more: true);

    /// <summary>Takes away the rows of what can be bought only once.</summary>
    public void UpdateNoAds()
    {
        if (PlayerData.NoAdsPurchased)
            _storeItems.GetValueOrDefault(InAppConstants.NoAdsOldProductId)?.CloseModel();
        if (PlayerData.StarterBundlePurchased)
            _storeItems.GetValueOrDefault(StoreData.StarterBundleId)?.CloseModel();
    }

    public void UpdateStore(IReadOnlyDictionary<string, InAppModel> models)
    {
        foreach (var (id, row) in _storeItems.Where(item => models.ContainsKey(item.Key)))
            row.UpdateInAppModel(models[id]);
        UpdateNoAds();
    }

    public void KillAllPrefabs()
    {
        _storeItems.Clear();
        _content.DestroyChildren();
    }

    protected override void OnCreate() => Subscriptions.Of(this).On<StoreProductsUpdatedSignal>(() => UpdateStore(_services.Resolve<IIapService>().InAppModels));

    private void GenerateInAppModels(List<InAppModel> models, bool more)
    {
        KillAllPrefabs();
        if (StoreData.NewInAppModels.Count == 0)
            return;

        var passes = _services.Resolve<StorePasses>();
        if (passes.IsOlderForSale && StorePasses.OlderProduct is { } pass)
            AddRow(new QiroPassStoreItem(passes), pass, picture: null);

        foreach (var model in models.DistinctBy(model => model.id))
        {
            var isNoAds = model.id == InAppConstants.NoAdsOldProductId;
            var row = isNoAds ? new StoreNoAdsItem() : model.life > 0 ? new StoreLifeBundleItem() : model.inAppType == InAppType.CoinPack ? new StoreItem() : new StoreBundleItem();
            AddRow(row, model, isNoAds ? "icons/no-ads" : CoinPictures.Find(model.coinSprite));
        }

        if (!more)
            _content.Add(new SmallButton(Text.Of("STORE_MORE"), More) { Name = "More", Size = new(460, 124) });
        if (InAppController.RestoreAvailable())
            _content.Add(RestoreButtonController.Build());
        UpdateNoAds();
    }

    private void AddRow<T>(T row, InAppModel model, string? picture) where T : Element, IStoreItemView
    {
        _services.InjectTree(row);
        _content.Add(row);
        row.Initialize(model, Backgrounds[Math.Abs(model.backgroundSprite) % Backgrounds.Length], picture, this);
        _storeItems[model.id!] = row;
    }
}

/// <summary>The older store. A player who leaves it without buying may get one more offer.</summary>
public sealed class StorePopUp : FastAndFullScreenPopUp, IUpdate
{
    public const string Name = "StorePopUp";

    private readonly StoreController _storeController = new();
    private readonly CoinVisualizer _coins = CoinVisualizer.InStore();
    private readonly StoreSortOrder _sortOrder = new();
    private readonly Badge _saleBanner = new("") { Name = "Sale", Anchor = Side.Top, Offset = new(0, -290), Active = false };
    private IStoreSaleService _sales = null!;
    private int _shownSeconds;

    [Inject]
    public void Inject(IStoreSaleService sales) => _sales = sales;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _coins.Activate();
        Preview();
    }

    public override void OnCloseButtonDown()
    {
        new CloseStoreCommand(CloseStoreReason.UserClose).Execute();
        StoreReturnController.TryToShowStoreReturnPopUp();
    }

    public void Update()
    {
        if (!IsShown || !_saleBanner.Active || _sales.GetRemainingSaleDurationInSeconds() is var seconds && seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        if (seconds < 0)
            Preview();
        else
            _saleBanner.Text = $"{Text.Of("SALE")} {(seconds >= 3600 ? $"{seconds / 3600}:" : "")}{seconds / 60 % 60:D2}:{seconds % 60:D2}";
    }

    protected override bool ApplyCustomSortOrder() => _sortOrder.ApplyTo(Canvas);

    protected override void OnClosing()
    {
        base.OnClosing();
        _coins.Deactivate();
        _storeController.KillAllPrefabs();
        _sortOrder.Release();
    }

    private void Preview()
    {
        _storeController.Preview(LastScreenArguments as StoreScreenArguments);
        (_saleBanner.Active, _shownSeconds) = (StoreData.PlayerActivityTrackRecord.inSale, int.MinValue);
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new StorePopUp();
        return StoreFrame.Build(
            Name, popUp._storeController.View, () => Display.Width, popUp._coins, bottom: 0,
            new PlayArea { popUp._saleBanner, new CloseButton(popUp.OnCloseButtonDown).At(Side.TopRight, -44, -64) }, popUp);
    }
}

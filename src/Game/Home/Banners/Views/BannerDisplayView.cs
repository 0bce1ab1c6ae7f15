/*
 * Keeps a carousel filled while it is active: it asks for the offers, builds their visuals, hands
 * them to the scroller and signals impressions and clicks. OnEnable subscribes and starts a load,
 * purchase and popup signals start another, and OnDisable cancels and releases. The scroller
 * reports plain indices, so _loadedBanners must hold the same banners in the same order as the
 * scroller.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Home.Banners.Views;

/// <summary>A banner's view that sells something, and tells in its reports where in the carousel it stood.</summary>
public interface IBannerAnalyticsContext
{
    void SetBannerAnalyticsContext(int offerIndex, string itemsList);
}

/// <summary>Fills a carousel with the offers of its screen for as long as it is active, and reports what is seen and pressed.</summary>
public sealed class BannerDisplayView : Component
{
    private static readonly LogOptions LogOptions = new(nameof(BannerDisplayView));

    private readonly BannerScrollerView _scrollerView = new(BannerScrollerParams.Default);
    // Banners arrive one by one, and wait here unseen.
    private readonly Slot _arrivals = new("Arrivals") { Active = false };
    private readonly Subscriptions _subscriptions = new();
    private readonly List<BannerViewData> _loadedBanners = [];
    private readonly BannerContext _context;
    private readonly float _scale;
    private IBannerService _bannerService = null!;
    private IAssetManager _assetManager = null!;
    private CancellationTokenSource? _cts;
    private bool _isInjected;

    private BannerDisplayView(BannerContext context, float scale) => (_context, _scale) = (context, scale);

    /// <summary>A carousel that loads when its host activates it. Without banners it has no height.</summary>
    public static Element Build(BannerContext context, float scale = 1)
    {
        var view = new BannerDisplayView(context, scale);
        var carousel = view._scrollerView.Carousel;
        carousel.Scale = new(scale);
        return new Slot("Banners") { Size = new(carousel.Size.X * scale, 0), Active = false, Content = [carousel, view._arrivals, view] };
    }

    [Inject]
    public void Inject(IBannerService bannerService, IAssetManager assetManager) =>
        (_bannerService, _assetManager, _isInjected) = (bannerService, assetManager, true);

    public void RefreshBanners()
    {
        // An older load that is still building sees its token cancelled and discards its result,
        // so it cannot add its banners to those of the new load.
        CancelLoad();
        _cts = new();
        Load(_cts.Token).Forget(BannerConst.LogTag);
    }

    protected override void OnEnable()
    {
        // The flag keeps a view that is enabled again, or was injected by its host, from being
        // injected twice.
        if (!_isInjected)
            QiroApplication.RootContainer.Inject(this);
        // Subscribing comes before the load, because SetBanners can settle on the first banner at
        // once, and that impression would be lost.
        _subscriptions
            .On<int>(add => _scrollerView.OnBannerSettled += add, remove => _scrollerView.OnBannerSettled -= remove, OnBannerSettled)
            .On<int>(add => _scrollerView.OnBannerClicked += add, remove => _scrollerView.OnBannerClicked -= remove, OnBannerClicked)
            .On<PromotionPurchaseCompletedSignal>(RefreshBanners)
            .On<PromotionClosePopupSignal>(RefreshBanners)
            .On<FailScreenFunnelOfferPurchaseCompleteSignal>(RefreshBanners);
        RefreshBanners();
    }

    protected override void OnDisable()
    {
        _subscriptions.Clear();
        // ReleaseLoadedBanners knows only finished banners. The cancelled token makes a load still
        // under way release its own.
        CancelLoad();
        ReleaseLoadedBanners();
    }

    private void CancelLoad()
    {
        // Cancel must precede Dispose: the load still holds the token, and after its await reads
        // from it whether to stop.
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
    }

    private async Task Load(CancellationToken cancellation)
    {
        ReleaseLoadedBanners();
        var banners = _bannerService.GetBanners(_context) ?? [];
        // WhenAll returns results in the order of its tasks, so Zip pairs each offer with its own
        // visual. A null result drops that banner alone.
        var loads = await Task.WhenAll(banners.Select(banner => _assetManager.InstantiateAsync(banner.Visual, LogOptions, _arrivals)));
        var built = banners.Zip(loads).Where(pair => pair.Second.Result != null).Select(pair => new BannerViewData(pair.First, pair.Second.Result!)).ToList();
        if (cancellation.IsCancellationRequested)
        {
            // These visuals have not reached _loadedBanners, so nothing else would release them.
            built.ForEach(banner => _assetManager.Release(banner.Visual));
            return;
        }

        _loadedBanners.AddRange(built);
        foreach (var banner in built)
        {
            banner.Data.OnInstantiate?.Invoke(banner.Visual);
            // Stays hidden until a cell takes the visual in; BannerItemView.Initialize turns it
            // on.
            banner.Visual.Active = false;
        }

        // Must follow the fill callbacks: ShopCarouselBanner has no bundle before its own has run,
        // and would ignore the context.
        SetBannerPurchaseContext();
        var place = (Element)Owner;
        // The carousel's Size is unscaled, so the scale is applied here. The default cell of 450
        // and 36 for the dots make 486, which at a scale of 0.5 gives a height of 243.
        place.Size = place.Size with { Y = built.Count > 0 ? _scrollerView.Carousel.Size.Y * _scale : 0 };
        _scrollerView.SetBanners(_loadedBanners);
    }

    // The cells let go of the visuals before these are destroyed.
    private void ReleaseLoadedBanners()
    {
        _scrollerView.SetBanners([]);
        _loadedBanners.ForEach(banner => _assetManager.Release(banner.Visual));
        _loadedBanners.Clear();
    }

    private void SetBannerPurchaseContext()
    {
        var itemsList = BannerAnalyticsHelper.BuildItemsList(AllBanners());
        foreach (var (index, banner) in _loadedBanners.Index())
        {
            // The visuals are inactive at this point, so the search has to include inactive
            // objects.
            foreach (var view in banner.Visual.GetAllBelow<IBannerAnalyticsContext>(inactive: true))
                view.SetBannerAnalyticsContext(index, itemsList);
        }
    }

    private List<BannerData> AllBanners() => _loadedBanners.ConvertAll(banner => banner.Data);

    private void OnBannerSettled(int index)
    {
        // An index without a loaded banner gives null and sends no signal.
        if (_loadedBanners.ElementAtOrDefault(index) is { } banner)
            SignalBus.Get<BannerImpressionSignal>().Invoke(new(banner.Data, _context, index, AllBanners()));
    }

    private void OnBannerClicked(int index)
    {
        if (_loadedBanners.ElementAtOrDefault(index) is { } banner)
            SignalBus.Get<BannerClickSignal>().Invoke(new(banner.Data, _context, index, AllBanners()));
    }
}

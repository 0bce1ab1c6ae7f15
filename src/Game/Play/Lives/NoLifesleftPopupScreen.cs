using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.RefillBundle;
using Oravine.Game.Home.Banners;
using Oravine.Game.Home.Banners.Views;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Teams.Screens.Lives;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Play.Lives;

/// <summary>
/// Sells lives, hands out the free ones of the team, and tells how long the next one takes. With a life it goes on to
/// whatever waited for one.
/// </summary>
public sealed class NoLifesleftPopupScreen : PopUp, IUpdate
{
    public const string Name = "NoLifesleftPopupScreen";

    private readonly Subscriptions _subscriptions = new();
    private readonly Label _count = new() { Inset = new(0, 0, 0, 20), Style = Lettering.On(Tone.Red, 130) };
    private readonly Label _timer = new() { Style = Lettering.Plain(64), Color = Palette.Plum };
    private readonly Label _price = new() { Style = Lettering.On(Tone.Green, 88) };
    private readonly Badge _freeLivesCount = new(default) { Anchor = Side.TopRight, Offset = new(-24, -8) };
    private readonly SecondsToWatchFormatHandler _watch;
    private readonly BigButton _refillButton;
    private readonly SmallButton _freeLivesButton;
    private readonly OutOfLivesRewardedAdsViewController _rewardedAds;
    private readonly RefillBundleController _refillBundle = new();
    private readonly Element _bannerDisplayView = BannerDisplayView.Build(BannerContext.NoLives, scale: 0.88f);
    private readonly Row _freeOffers;

    private NoLivesLeftPopupScreenArguments? _arguments;
    private Action? _onLivesGained;
    private TeamsLivesRefillController? _teamLives;
    private LivesOfferReports _reports = null!;
    private bool _completing;
    private int _shownSeconds;
    private bool? _showsCoinRefill;

    private NoLifesleftPopupScreen()
    {
        _watch = new(_timer);
        _refillButton = new(Text.Of("REFILL"), OnRefillButtonDown) { Size = new(760, 208) };
        _refillButton.Spends = true;
        _refillButton.Face.Add(new Picture("icons/coin") { Size = new(104), MinSize = new(104) });
        _refillButton.Face.Add(_price);
        _freeLivesButton = new(Text.Of("FREE_LIVES"), OnFreeLivesButtonDown, icon: "icons/team") { Size = new(470, 144), Content = [_freeLivesCount] };
        _rewardedAds = new(_refillButton);
        _rewardedAds.Button.Size = new(340, 144);
        _rewardedAds.Button.Face.Scale = new(1.2f);
        _rewardedAds.AdsShown += OnAdShown;
        _refillBundle.Bought += OnBundleBought;
        _freeOffers = new(24) { Content = [_freeLivesButton, _rewardedAds.Button] };
        CurrencyPanelVisibility = new(ShowCoin: true, ShowLife: true);
    }

    private static ITeamsLivesService TeamLives => QiroApplication.RootContainer.Resolve<ITeamsLivesService>();

    private static bool IsCarouselEnabled => QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().GetToggle(BannerConst.CarouselToggleKey, false);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // An open pop-up may be opened again.
        OnClosing();
        _arguments = screenArguments as NoLivesLeftPopupScreenArguments;
        (_onLivesGained, _completing, _shownSeconds, _showsCoinRefill) = (_arguments?.OnLivesGained, false, -1, null);
        base.Activate(screenArguments);
        MakeRoomForTitleOfLevel();

        _price.Text = $"{GameSettingsData.RefillGoldCost}";
        ShowTime();
        _rewardedAds.Activate();
        OfferTeamLives();
        _bannerDisplayView.Active = IsCarouselEnabled;
        _subscriptions.On(SignalBus.Get<CloseStoreSignal>(), OnStoreClosed);
        _subscriptions.On(SignalBus.Get<QiroPassLobbyReturnSignal>(), OnQiroPassPurchased);
    }

    public void Update()
    {
        if (!IsShown || _refillBundle.IsBeingClaimed)
            return;
        ShowTime();
        if (_teamLives is { NeedsRefresh: true })
            _teamLives.Refresh();
    }

    /// <summary>Closes the pop-up and goes on with what waited for a life, once.</summary>
    public void CompleteAfterLivesGained()
    {
        if (_completing || !IsShown || !LifeSystemData.CanUseLives())
            return;
        _completing = true;
        GoOn(_onLivesGained).Forget();

        async Task GoOn(Action? waiting)
        {
            UIContainer.Instance!.ScreenManager.CloseScreen(Name);
            await Sequence!.Finished();
            waiting?.Invoke();
        }
    }

    public override void OnCloseButtonDown()
    {
        base.OnCloseButtonDown();
        _reports.Closed("exit_button");
        if (_arguments is { IsOutOfLives: true })
            SignalBus.Get<OutOfLivesCloseClickedSignal>().Invoke();
    }

    protected override void OnClosing()
    {
        _onLivesGained = null;
        _rewardedAds.Deactivate();
        _teamLives?.Dispose();
        _bannerDisplayView.Active = false;
        _subscriptions.Clear();
    }

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var popUp = new NoLifesleftPopupScreen();
        var next = new Column(4)
        {
            Content = [new Label(Text.Of("NEXT_LIFE")) { Style = Lettering.Plain(46), Color = Palette.Violet }, popUp._timer],
        };
        return MessageLayout.Build(
            popUp, Name, Text.Of("OUT_OF_LIVES"), popUp.OnCloseButtonDown,
            MessageLayout.Prize(new Picture("icons/heart") { Size = new(340), Shadow = 12, Content = [popUp._count] }), next, popUp._refillButton,
            popUp._refillBundle, popUp._freeOffers, popUp._bannerDisplayView);
    }

    private string Title { set => GetBelow<Panel>()!.Headline!.Text = Text.Of(value); }

    // In a level the coins stand in the corner, where the lives would be, and the title beside them.
    private static void MakeRoomForTitleOfLevel()
    {
        var panel = UIContainer.Instance!.CurrencyVisualizerContainer;
        if (ServiceLocator.Get<IGameStateManager>() is { IsInLevel: true })
            panel.CurrencyPanelVisibility = panel.CurrencyPanelVisibility with { ShowLife = false };
    }

    private void ShowTime()
    {
        var seconds = LifeSystemData.GetTimeLeftForClaimLife();
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        _watch.Update(seconds);
        _count.Text = $"{LifeSystemData.CurrentLifeCount}";
        if (!_completing)
            Title = LifeSystemData.CurrentLifeCount < 1 ? "OUT_OF_LIVES" : "MORE_LIVES";

        // Lives may fill up by themselves while the player looks on.
        _refillButton.Interactable = !LifeSystemData.IsLivesFull();
        if (!_refillButton.Interactable)
            _timer.Text = Text.Of("FULL");
    }

    private void OfferTeamLives()
    {
        var hasChoice = QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().GetToggle(TeamsConfiguration.OutOfLivesTwoButtonsToggle, false);
        _teamLives = new(
            TeamLives, RenderFreeLives, OnFreeLivesCollected, OpenLivesBank, hasChoice, LifeSystemData.CanUseLives, _arguments?.Source ?? "retry");
        _teamLives.Activate(_arguments is { AllowBulkUse: true });
        _teamLives.Refresh();

        (string, int)? content = hasChoice && LifeSystemData.CurrentLifeCount <= 0
            ? (_refillButton.Active ? "coin_refill" : "lives_bank", TeamLives.Donations.Count)
            : null;
        _reports = new(_arguments?.Source ?? "out_of_lives", content, () => _refillBundle.Offer);
        _reports.Opened();
    }

    private void RenderFreeLives(TeamsLivesRefillState state)
    {
        var showsCoinRefill = _rewardedAds.SetCoinRefillVisible(state.ShowCoinRefill, state.Available);
        // The bundle begins its time when it is offered, so it is asked for once, not each time that a life comes or goes.
        if (showsCoinRefill != _showsCoinRefill)
        {
            _showsCoinRefill = showsCoinRefill;
            if (showsCoinRefill)
                _refillBundle.TryToActivate();
            else
                _refillBundle.Active = false;
        }

        _freeLivesButton.Active = state.Available;
        _freeOffers.Active = state.Available || _rewardedAds.Button.Active;
        _freeLivesCount.Active = state.DisplayedCount > 0;
        _freeLivesCount.Text = $"+{state.DisplayedCount}";
    }

    private void OnRefillButtonDown()
    {
        // A life may have come by itself while the player made up their mind.
        if (_completing || LifeSystemData.IsLivesFull())
            return;

        _rewardedAds.Cancel();
        var price = GameSettingsData.RefillGoldCost;
        if (PlayerData.TryUseCoin(price, LifeSystemData.RefillLife))
        {
            _reports.Paid(price);
            _reports.Closed("life_purchased");
            Title = "LIFE_GAINED";
            CompleteAfterLivesGained();
            return;
        }

        _reports.OutOfCoins(price);
        if (QiroApplication.RootContainer.Resolve<IOfflineService>().IsOffline)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.PurchaseUnavailable);
        else
            new OutOfCoinsStoreCommand(OpenStoreReason.Refill).Execute();
    }

    private void OnBundleBought()
    {
        EventManager.InvokeHeartArrived();
        _reports.Closed("bundle_purchased");
        CompleteAfterLivesGained();
    }

    private void OnAdShown()
    {
        EventManager.InvokeHeartArrived();
        CompleteAfterLivesGained();
    }

    private void OnFreeLivesButtonDown() => _teamLives?.Click(_completing);

    private void OnFreeLivesCollected()
    {
        EventManager.InvokeHeartArrived();
        _reports.Closed("free_lives_used");
        CompleteAfterLivesGained();
    }

    private void OpenLivesBank()
    {
        if (!TeamsLivesPopup.IsPossible)
            return;
        var (waiting, source) = (_onLivesGained, _arguments?.Source ?? "out_of_lives");
        TeamsAnalytics.Track("teams_lives_action_clicked", ("action", "open_bank"), ("reason", "none"), ("source", source));
        _reports.Closed("open_bank");
        base.OnCloseButtonDown();
        // The bank, too, closes with the first life.
        TeamsLivesPopup.TryOpen(() => waiting?.Invoke(), source, trackOpen: false);
    }

    private void OnStoreClosed()
    {
        if (_arguments is { IsOutOfLives: true })
            CompleteAfterLivesGained();
    }

    private void OnQiroPassPurchased()
    {
        if (LifeSystemData.CanUseLives())
            CompleteAfterLivesGained();
        else
            base.OnCloseButtonDown();
    }
}

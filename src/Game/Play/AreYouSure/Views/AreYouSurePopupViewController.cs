using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>Walks through the steps that a converter has made, and passes the player's choices on to their actions.</summary>
public sealed class AreYouSurePopupViewController : PopupViewBase, IPopupDataInitializable<AreYouSureViewData>
{
    private readonly PlayOnScreenDarkenerController _darkener = new();
    private readonly Slot _offer = new("Offer") { Inset = default, Active = false };
    private readonly AreYouSureStripComponentView _strip = new();
    private readonly AreYouSurePopupComponentView _popup;
    private readonly AreYouSureButtonComponentView _buttons;
    private readonly AreYouSureContentComponentView _content = new();
    private readonly AreYouSureBannerViewController _banner = new();

    private readonly Row _tapToSee = new(20, "Tap to see")
    {
        Offset = new(0, -345), Size = new(800, 100), Active = false,
        Content = [new Picture("icons/hand") { Size = new(84) }, new Label(Text.Of("HOLD_TO_SEE")) { Style = Lettering.Plain(46), Color = Palette.Haze }],
    };

    private IConfigDefaultsService _configDefaults = null!;
    private IUIContainerService _ui = null!;
    private IAssetManager _assets = null!;
    private AreYouSureBannerService _banners = null!;
    private AreYouSureViewData _viewData = null!;
    private int _nextStepToShow;
    private bool _isClosingPopup;

    private AreYouSurePopupViewController()
    {
        _popup = new(OnXButtonClicked);
        _buttons = new(OnMainButtonClicked, OnXButtonClicked, OnAdsShown);
        _darkener.Held += OnHeld;
    }

    private AreYouSureAnalyticsDataWrapper Analytics => _viewData.AnalyticsDataWrapper;

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults, IUIContainerService ui, IAssetManager assets, AreYouSureBannerService banners) =>
        (_configDefaults, _ui, _assets, _banners) = (configDefaults, ui, assets, banners);

    public void Initialize(AreYouSureViewData data)
    {
        SignalBus.Get<AreYouSureV2FlowStartedSignal>().Invoke();
        _viewData = data;
        Subscriptions.Of(this)
            .On<AreYouSureQiroPassPurchasedSignal>(() => WhileOpen(SignalBus.Get<AreYouSureReviveSignal>().Invoke))
            .On<HoldToSeeTheBoardClickedSignal>(() => WhileOpen(() => SignalBus.Get<AreYouSureHoldToSeeBoardSignal>().Invoke(new(Analytics))))
            .On<BaseCoinVisualizer.CoinVisualizerClickedSignal>(() => WhileOpen(() => SignalBus.Get<AreYouSureCoinBalanceClickedSignal>().Invoke(new(Analytics))));
        _darkener.Darken(0.4f);
        ShowNextStep();
    }

    public override Task CloseAsync()
    {
        if (!_isClosingPopup)
        {
            _isClosingPopup = true;
            _buttons.Deactivate();
            SignalBus.Get<AreYouSureV2PopupClosedSignal>().Invoke();
        }

        return base.CloseAsync();
    }

    /// <summary>It takes its place among the screens, so that the store can open above it.</summary>
    public override void SetCanvasOrder(int sortingOrder)
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Screens, _ui.GetPopupIncrementedOrder());
    }

    // Each step has its own entrance.
    protected override Task PopIn() => Task.CompletedTask;

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();

    private void OnMainButtonClicked() => Click(AreYouSureClickType.Unspecified, _viewData.MainButtonAction);

    private void OnXButtonClicked() => Click(AreYouSureClickType.X, ShowNextStep);

    private void OnAdsShown() => WhileOpen(() =>
    {
        Analytics.PlayOnSource = AreYouSureConst.RewardedPlayOnSource;
        _viewData.AdsShownAction?.Invoke();
    });

    private void Click(AreYouSureClickType clickType, Action action) => WhileOpen(() =>
    {
        SignalBus.Get<AreYouSurePopupClickedSignal>().Invoke(new(Analytics, Analytics.ContentType, clickType));
        action();
    });

    private void WhileOpen(Action action)
    {
        if (!_isClosingPopup)
            action();
    }

    private void ShowNextStep()
    {
        if (_isClosingPopup)
            return;
        if (_nextStepToShow >= _viewData.AreYouSureSteps.Count)
        {
            _viewData.SequenceEndedAction();
            Close();
            return;
        }

        var components = _viewData.AreYouSureSteps[_nextStepToShow++].ComponentsData;
        _tapToSee.Active = _darkener.IsTapToSeeEnabled = components.OfType<AreYouSureTapToSeeTheBoardComponentData>().Any();
        _banner.Active = components.OfType<AreYouSureBannerComponentData>().Any();
        foreach (var component in components)
            Show(component);
    }

    private void Show(AreYouSureBaseComponentData component)
    {
        switch (component)
        {
            case AreYouSureStripComponentData strip:
                if (_configDefaults.GetToggle("level_fail_strip_impression_analytics", false))
                    SignalBus.Get<AreYouSureStripImpressionSignal>().Invoke(new(Analytics));
                _strip.Play(strip.Strip, ShowNextStep);
                break;
            case AreYouSureButtonComponentData button:
                _offer.Active = true;
                _buttons.SetupButtonComponent(button);
                break;
            case AreYouSurePopupComponentData popup:
                _popup.SetupPopupComponent(popup, showCoins: popup.Reason != AreYouSureReason.Quit && !_configDefaults.GetToggle("coins_identifier_in_back_layer", false));
                break;
            case AreYouSureContentComponentData content:
                ShowContent(content).Forget();
                break;
            case AreYouSureBannerComponentData:
                _banner.InitializeBundle(_viewData, _banners, Subscriptions.Of(this));
                break;
        }
    }

    private async Task ShowContent(AreYouSureContentComponentData data)
    {
        if (!await _content.SetupContentComponent(data, _assets))
        {
            ShowNextStep();
            return;
        }

        _popup.RenewCloseButton(isShown: data.ContentType != AreYouSureContentType.HoleBombFree);
        Analytics.ContentType = data.ContentType;
        SignalBus.Get<AreYouSurePopupImpressionSignal>().Invoke(new(Analytics, data.ContentType));
    }

    private void OnHeld(bool isHeld)
    {
        Tweens.Kill(_offer);
        _offer.FadeTo(isHeld ? 0 : 1, 0.25f).Unscaled();
        if (isHeld)
            SignalBus.Get<HoldToSeeTheBoardClickedSignal>().Invoke();
    }

    [Template(AreYouSureConst.PopupPath)]
    private static SceneObject Build()
    {
        var view = new AreYouSurePopupViewController();
        view._popup.Panel.Add(view._content);
        view._popup.Panel.Add(view._buttons.MainButton);
        view._offer.Content = [view._popup, view._buttons, view._tapToSee, view._banner];
        return new Slot("AreYouSure") { Inset = default, Content = [view._darkener, view._strip, view._offer, view] };
    }
}

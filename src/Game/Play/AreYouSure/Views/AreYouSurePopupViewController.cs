using Oravine.Game.Base.Common;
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
    private readonly AreYouSureBannerComponentView _banner = new AreYouSureBannerViewController();
    private readonly AreYouSureTapToSeeTheBoardComponentView _tapToSee;

    private IConfigDefaultsService _configDefaults = null!;
    private IUIContainerService _ui = null!;
    private AreYouSureViewData _viewData = null!;
    private int _nextStepToShow;
    private bool _isClosingPopup;

    private AreYouSurePopupViewController()
    {
        _popup = new(OnXButtonClicked);
        _buttons = new(OnMainButtonClicked, OnXButtonClicked, OnAdsShown);
        _tapToSee = new(_darkener, _offer);
    }

    private AreYouSureAnalyticsDataWrapper Analytics => _viewData.AnalyticsDataWrapper;

    [Inject]
    public void Inject(IConfigDefaultsService configDefaults, IUIContainerService ui) => (_configDefaults, _ui) = (configDefaults, ui);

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

        _tapToSee.Disable();
        _banner.Active = false;
        foreach (var component in _viewData.AreYouSureSteps[_nextStepToShow++].ComponentsData)
            Show(component);
    }

    private void Show(AreYouSureBaseComponentData component)
    {
        switch (component)
        {
            case AreYouSureStripComponentData strip:
                if (_configDefaults.GetToggle("level_fail_strip_impression_analytics", false))
                    SignalBus.Get<AreYouSureStripImpressionSignal>().Invoke(new(Analytics));
                _strip.Play(strip, ShowNextStep);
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
                _banner.InitializeBundle(_viewData);
                break;
            case AreYouSureTapToSeeTheBoardComponentData:
                _tapToSee.Enable();
                break;
        }
    }

    private async Task ShowContent(AreYouSureContentComponentData data)
    {
        if (!await _content.SetupContentComponent(data))
        {
            ShowNextStep();
            return;
        }

        _popup.RenewCloseButton(isShown: data.ContentType != AreYouSureContentType.HoleBombFree);
        Analytics.ContentType = data.ContentType;
        SignalBus.Get<AreYouSurePopupImpressionSignal>().Invoke(new(Analytics, data.ContentType));
    }

    [Template(AreYouSureConst.PopupPath)]
    private static SceneObject Build()
    {
        var view = new AreYouSurePopupViewController();
        view._popup.Panel.Add(view._content);
        view._popup.Panel.Add(view._buttons.MainButtons);
        view._offer.Content = [view._popup, view._buttons, view._tapToSee, view._banner];
        return new Slot("AreYouSure") { Inset = default, Content = [view._darkener, view._strip, view._offer, view] };
    }
}

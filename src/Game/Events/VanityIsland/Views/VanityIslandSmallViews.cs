using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>The way to the island from the lobby. It counts the tokens, and collects those of won levels.</summary>
public sealed class VanityIslandBadgeView(Label tokensText, Label collectTokensAmountText, UpdateTextAmountAnimation textAmountAnimation) : IconView
{
    private readonly Subscriptions _subscriptions = new();
    private VanityIslandViewData _viewData = null!;
    private long _currentTokensAmountDisplay;

    public ScenarioBase? CollectTokensScenario { get; init; }

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        _viewData = (VanityIslandViewData)data;
        _currentTokensAmountDisplay = _viewData.Tokens.Value;
        tokensText.Text = $"{_currentTokensAmountDisplay}";
        _subscriptions.Clear();
        _subscriptions
            .OnSet(_viewData.Tokens, OnTokensChanged)
            .On(SignalBus.Get<VanityIslandStartTokensCollectionSignal>(), amount => OnCollectTokens(amount).Forget(VanityIslandLiveOp.LogTag));
        SignalBus.Get<VanityIslandBadgeShownSignal>().Invoke(_viewData);
    }

    public override void OnClickOnline()
    {
        SignalBus.Get<VanityIslandBadgeClickedSignal>().Invoke(new(_viewData, "vanity_island"));
        SignalBus.Get<VanityIslandEnterIslandSignal>().Invoke("vanity_lobby_badge_clicked");
        base.OnClickOnline();
    }

    protected override void OnDestroy() => _subscriptions.Clear();

    private void OnTokensChanged(long tokens)
    {
        textAmountAnimation.UpdateTextAmount(_currentTokensAmountDisplay, tokens, tokensText, () => SignalBus.Get<VanityIslandTokensTextAnimationCompletedSignal>().Invoke());
        _currentTokensAmountDisplay = tokens;
    }

    private async Task OnCollectTokens(int tokensAmount)
    {
        collectTokensAmountText.Text = $"{tokensAmount}";
        try
        {
            await CollectTokensScenario.ExecuteCommandsSafe();
        }
        finally
        {
            SignalBus.Get<VanityIslandTokensCollectedSignal>().Invoke(tokensAmount);
        }
    }
}

/// <summary>The tokens, on the island and in the store. Nobody needs more on a complete island.</summary>
/// <param name="plus">Leads to more of them.</param>
public sealed class VanityIslandTokenCurrencyView(Label tokensText, Element plus, UpdateTextAmountAnimation textAmountAnimation) : Component, IUpdate
{
    private readonly Subscriptions _subscriptions = new();
    private VanityIslandViewData? _viewData;
    private long _currentTokensAmountDisplay;

    public void Initialize(VanityIslandViewData viewData)
    {
        _viewData = viewData;
        _currentTokensAmountDisplay = viewData.Tokens.Value;
        tokensText.Text = $"{_currentTokensAmountDisplay}";
        _subscriptions.Clear();
        _subscriptions
            .OnSet(viewData.Tokens, OnTokensChanged)
            .On(SignalBus.Get<VanityIslandCurrencyVisibleToggleSignal>(), isShouldDisplay => Owner.Active = isShouldDisplay);
    }

    public void Update() => plus.Active = _viewData is not { IsComplete: true };

    protected override void OnDestroy() => _subscriptions.Clear();

    private void OnTokensChanged(long tokens)
    {
        textAmountAnimation.UpdateTextAmount(_currentTokensAmountDisplay, tokens, tokensText);
        _currentTokensAmountDisplay = tokens;
    }
}

/// <summary>Another way to the island, on any button.</summary>
public sealed class VanityEnterIslandCta : Component
{
    private IVanityIslandActiveEvent _vanityIslandActiveEvent = null!;

    [Inject]
    public void Construct(IVanityIslandActiveEvent vanityIslandActiveEvent) => _vanityIslandActiveEvent = vanityIslandActiveEvent;

    public void GoToIsland()
    {
        if (_vanityIslandActiveEvent.IsActive)
            _vanityIslandActiveEvent.GoToIsland("vanity_cta_clicked");
    }

    protected override void OnCreate()
    {
        if (Owner is Button button)
            button.Clicked += GoToIsland;
    }
}

/// <summary>The season's plain pop-ups: on the way to the island, and when it is complete.</summary>
public sealed class VanityIslandGenericPopupView : PopupViewBase, IPopupDataInitializable<VanityIslandViewData>
{
    public bool EnableOverrideSortingOrder { get; init; }

    public int OverrideSortingOrder { get; init; }

    public TimerView? TimerView { get; init; }

    public void Initialize(VanityIslandViewData data) => TimerView?.BindTimer(data.TimeLeft);

    public override Task ShowAsync()
    {
        if (EnableOverrideSortingOrder)
            SetCanvasOrder(OverrideSortingOrder);
        return base.ShowAsync();
    }
}

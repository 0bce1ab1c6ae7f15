using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>One offer in a pop-up: its rewards, points and price, and a scenario for each state that it can be in.</summary>
public class PromotionOfferView : BasePromotionOfferView
{
    private ILogger _logger = null!;
    private CancellationTokenSource? _scenarioTokenSource;
    private Action<PromotionOfferView>? _onClaimAnimationFinished;
    private GenericRewardsData? _shownRewards;
    private bool _stateInTransition;
    private bool _isPlayingLockedOfferClickedAnimation;
    private bool _isInitialized;

    public List<OfferViewScenario> StateToScenario { get; } = [];

    public ScenarioBase? PreEntranceScenario { get; set; }

    public ScenarioBase? EntranceScenario { get; set; }

    public ScenarioBase? IdleEntranceScenario { get; set; }

    /// <summary>Played when the item that unlocks a tab leaves this view.</summary>
    public ScenarioBase? ReleaseBlockScenario { get; set; }

    public ScenarioBase? LockedOfferClicked { get; set; }

    public ScenarioBase? GroupDeletedScenario { get; set; }

    public RewardsHolderViewBase? RewardsHolder { get; init; }

    public LocalizedText? OfferLimitText { get; init; }

    public LocalizedText? DiscountText { get; set; }

    public SceneObject? DiscountTextContainer { get; set; }

    public SceneObject? MilestoneContainer { get; set; }

    public Label? MilestonePointsText { get; set; }

    public Picture? MilestonePointsImage { get; set; }

    public string MilestonePointsPrefix { get; set; } = "X";

    /// <summary>The sign between points and rewards.</summary>
    public SceneObject? PlusItem { get; init; }

    /// <summary>Follows every offer of a group but the last.</summary>
    public SceneObject? GroupSeparator { get; init; }

    public SceneObject CollectAnimationAnchor => RewardsHolder?.Owner ?? Owner;

    public int CellIndex { get; set; }

    public bool KeepPositionAfterClaim { get; set; }

    public PromotionOfferViewState ViewState { get; private set; } = PromotionOfferViewState.None;

    public bool CostsCoins => Data.PaymentData is { PaymentKind: OfferPaymentKind.Virtual, CurrencyKind: OfferCurrencyKind.Coins };

    public int OfferIndex => Data.OfferIndex;

    public string OfferId => Data.OfferId;

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public override void InitializeView()
    {
        base.InitializeView();
        if (!_isInitialized)
            Subscribe();
        (_isInitialized, ViewState) = (true, PromotionOfferViewState.None);
        CancelScenarioToken();
        _scenarioTokenSource = new();
        EnterState(GetInitialState(Data));
        UpdateView();
    }

    public void OnOfferUnlocked()
    {
        if (ViewState != PromotionOfferViewState.IdleLocked)
            return;
        ChangeStateAfterOfferUnlocked();
        UpdatePurchaseView();
    }

    /// <param name="callback">Called when the scenario of the claim says that it is over.</param>
    public Task OnOfferClaimed(Action<PromotionOfferView>? callback)
    {
        _onClaimAnimationFinished = callback;
        return UpdateState(PromotionOfferViewState.Claimed);
    }

    /// <summary>For the scenario of the claim to call at its end.</summary>
    public void OnClaimAnimationFinished()
    {
        var callback = _onClaimAnimationFinished;
        _onClaimAnimationFinished = null;
        callback?.Invoke(this);
    }

    public Task ExecutePreEntrance(CancellationToken token) => Play(PreEntranceScenario, token);

    public Task ExecuteEntrance(CancellationToken token) => Play(EntranceScenario, token);

    public Task ExecuteIdleEntrance(CancellationToken token) => Play(IdleEntranceScenario, token);

    public void PlayUnblockScenario() => Play(ReleaseBlockScenario).Forget();

    public void UpdatePurchaseView()
    {
        OfferLimitText?.SetLocalization("promotions_availability_indicator", "{0}/{1} Available", Math.Max(Data.PurchasesLeft, 0), Data.PurchaseLimit);
        PurchaseButton?.UpdateView(Data.PaymentData);
    }

    public void CancelScenarioToken()
    {
        _scenarioTokenSource?.Cancel();
        _scenarioTokenSource = null;
        _stateInTransition = false;
    }

    protected virtual PromotionOfferViewState GetInitialState(PromotionOfferViewData data) =>
        data.IsConsumed ? PromotionOfferViewState.IdleClaimed : data.IsOfferLocked.Value ? PromotionOfferViewState.IdleLocked : PromotionOfferViewState.IdleUnlocked;

    protected virtual bool IsCollectableState() => ViewState is PromotionOfferViewState.IdleUnlocked or PromotionOfferViewState.Unlocked;

    protected virtual void ChangeStateAfterOfferUnlocked() => EnterState(PromotionOfferViewState.Unlocked);

    /// <summary>Only called for the view's own promotion.</summary>
    protected virtual void OnPromotionViewDataUpdated() => UpdateView();

    protected virtual void UpdateView()
    {
        UpdateRewards();
        UpdateDiscountText();
        UpdatePurchaseView();
        UpdateGroupView();
    }

    protected virtual void UpdateRewards()
    {
        var (hasRewards, hasPoints) = (Data.Rewards is { Rewards.Count: > 0 }, Data.MilestonePoints >= 1);
        MilestonePointsText?.Text = $"{MilestonePointsPrefix}{Data.MilestonePoints}";
        MilestonePointsImage?.Art = Data.MilestoneIcon ?? MilestonePointsImage.Art;
        MilestoneContainer?.Active = hasPoints;
        PlusItem?.Active = hasPoints && hasRewards;
        RewardsHolder?.Owner.Active = hasRewards;
        if (hasRewards && Data.Rewards != _shownRewards)
            RewardsHolder?.SetRewards(_shownRewards = Data.Rewards, TooltipAnalytics);
    }

    protected override void OnPurchaseClicked()
    {
        if (Data.IsOfferLocked.Value)
        {
            PlayLockedClickedAnimation().Forget();
            return;
        }

        if (!Data.PaymentData.CanPurchase || _stateInTransition || !IsCollectableState())
        {
            TellOfLockedClick();
            return;
        }

        if (MilestoneContainer is { WorldPosition: var source })
        {
            SignalBus.Get<ProgressBarAccumulatedSignal>().Invoke(
                Data.PromotionId, new(new(source.X, source.Y), Data.MissionData?.AnalyticsMissionIndex ?? Data.OfferIndex, Data.MilestonePoints));
        }

        InvokePurchaseClick();
    }

    protected void EnterState(PromotionOfferViewState state) => UpdateState(state).Forget();

    protected override void OnEnable() => _scenarioTokenSource ??= new();

    protected override void OnDisable() => CancelScenarioToken();

    private async Task UpdateState(PromotionOfferViewState state)
    {
        if (state == ViewState || _scenarioTokenSource is not { Token: var token })
            return;

        ViewState = state;
        if (StateToScenario.Find(entry => entry.ViewState == state) is not { Scenario: var scenario })
        {
            _logger.Error($"view state isn't supported on this view {state}. promotion {Data.PromotionId}", PromotionUtilities.LogTag);
            return;
        }

        _stateInTransition = true;
        await scenario.ExecuteScenarioWithToken(token);
        if (token.IsCancellationRequested)
            return;
        if (Data.PushDownAfterClaim && !KeepPositionAfterClaim && state is PromotionOfferViewState.IdleClaimed or PromotionOfferViewState.Claimed)
            Owner.SiblingIndex = int.MaxValue;
        _stateInTransition = false;
    }

    private async Task Play(ScenarioBase? scenario, CancellationToken token = default)
    {
        if (_scenarioTokenSource == null)
            return;
        using var either = CancellationTokenSource.CreateLinkedTokenSource(token, _scenarioTokenSource.Token);
        await scenario.ExecuteScenarioWithToken(either.Token);
    }

    private async Task PlayLockedClickedAnimation()
    {
        if (_isPlayingLockedOfferClickedAnimation || _scenarioTokenSource == null)
            return;

        _isPlayingLockedOfferClickedAnimation = true;
        await Play(LockedOfferClicked);
        _isPlayingLockedOfferClickedAnimation = false;
        TellOfLockedClick();
    }

    private void TellOfLockedClick() => SignalBus.Get<PromotionLockOfferClickedSignal>().Invoke(new(Data.PromotionId, Data.OfferId));

    private void Subscribe() => Subscriptions.Of(this)
        .On(SignalBus.Get<PromotionViewOfferPurchaseStartedSignal>(), purchase => SetBusy(purchase.PromotionViewData, true))
        .On(SignalBus.Get<PromotionViewOfferPurchasedSignal>(), purchase => SetBusy(purchase.PromotionViewData, false))
        .On(SignalBus.Get<PromotionViewOfferPurchaseFailedSignal>(), purchase => SetBusy(purchase.PromotionViewData, false))
        .On(SignalBus.Get<PromotionViewOfferPurchaseFailedOutOfCoinsSignal>(), purchase => SetBusy(purchase.PromotionViewData, false))
        .On(SignalBus.Get<PromotionOfferViewUpdatedSignal>(), promotionId =>
        {
            if (promotionId == Data.PromotionId && !IsDestroyed)
                OnPromotionViewDataUpdated();
        });

    private void SetBusy(PromotionViewData promotion, bool isBusy)
    {
        if (promotion.Id != Data.PromotionId)
            return;
        PurchaseButton?.Button.Interactable = !isBusy;
        UpdatePurchaseView();
    }

    private void UpdateDiscountText()
    {
        if (DiscountText == null || DiscountTextContainer == null)
            return;
        DiscountTextContainer.Active = !string.IsNullOrEmpty(Data.PromotionalSaleKey) && !string.IsNullOrEmpty(Data.PromotionalSaleValue);
        if (DiscountTextContainer.Active)
            DiscountText.SetLocalization(Data.PromotionalSaleKey!, "", Data.PromotionalSaleValue);
    }

    private void UpdateGroupView()
    {
        if (Data.GroupViewData is not { } group)
            return;
        GroupSeparator?.Active = !group.IsLastInGroup;
        if (group.IsDisabled)
            GroupDeletedScenario.ExecuteSafe();
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>
/// The weekly pass: its steps with their gifts, the bank behind them and the loyalty tickets. Each opening replays what
/// was reached since the last one. When the week is over, closing it collects all that is left and ends the week.
/// </summary>
public sealed partial class QiroPassMainPopUp : FastAndFullScreenPopUp
{
    internal const string PageName = "Leaderboard";

    private const float CollectSeconds = 1;

    private readonly QiroPassHeaderViewer _qiroPassHeaderViewer = new();
    private readonly MainStepProgressController _mainStepProgressController = new();
    private readonly QiroPassStepsPanel _qiroPassStepsPanel = new();
    private readonly QiroPassPremiumActivateButton _qiroPassPremiumActivateButton = new();
    private readonly QiroPassActiveTicket _qiroPassActiveTicket = new();
    private readonly QiroPassBankController _qiroPassBankController = new();
    private readonly LoyaltyPromotionController _loyaltyPromotionController = new();
    private readonly BigButton _collectAllButton;
    private readonly ParticleElement _particles = Sparks.Ambient("Lights", new(1100, 560), 7, Color.White);
    private readonly ParticleElement _fireworksParticles = Sparks.Burst("Fireworks", 90, 620, Tone.Yellow.Light);
    private readonly QiroPassMainPopUpFlowManager _qiroPassMainPopUpFlowManager;
    private readonly QiroAndPremiumPassAssetSelector _assetSelector;
    private QiroPassController _pass = null!;
    private PremiumPassRepository _repository = null!;
    private PremiumPassPurchaseService _premium = null!;
    private QiroPassStatSender _stats = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private Container _services = null!;
    private QiroPassScreenInfo _info = null!;

    private PremiumPassPurchaseState PurchaseState =>
        _repository.IsPremiumPassEnable() ? _premium.GetPremiumPassPurchaseState() : PremiumPassPurchaseState.NotPurchased;

    [Inject]
    public void Inject(
        QiroPassController pass, PremiumPassRepository repository, PremiumPassPurchaseService premium, QiroPassStatSender stats,
        LiveEventAnalyticsService analytics, Container services) =>
        (_pass, _repository, _premium, _stats, _analytics, _services) = (pass, repository, premium, stats, analytics, services);

    public override string GetName() => QiroPassScreens.Main;

    public override void Activate(ScreenArguments? screenArguments)
    {
        EventManager.InvokeQiroPassMainPopUpOpened();
        MakeInteractable();
        base.Activate(screenArguments);
        if (_repository.IsPremiumPassEnable())
            _premium.InitializePremiumPassIfIsNot();
        _info = _pass.GetQiroPassMainScreenInfo();
        ShowCollectAll(_pass.IsCollectable);
        _qiroPassStepsPanel.Activate(WhatWasShown(), _info.qiroPassSteps);
        _mainStepProgressController.Activate();
        ActivateBank();
        _qiroPassMainPopUpFlowManager.Activate(_info);
        _pass.ShowedQiroPassUserHistory();
        _services.Create<SetPassBankDisplayConditionCommand>().Execute();

        _qiroPassHeaderViewer.Activate();
        _assetSelector.SelectAsset(_repository);
        _qiroPassPremiumActivateButton.Activate(_info.isPurchased, _info.IsCompleted(), PurchaseState, _repository.IsPremiumPassEnable());
        _qiroPassActiveTicket.Activate(_info.isPurchased, _info.IsCompleted(), PurchaseState, _repository.IsPremiumPassEnable());
        _loyaltyPromotionController.Activate(_info.qiroPassLoyaltyPromotionSystem, _info.isPurchased);
        _particles.Show(true);
        _fireworksParticles.Show(false);
        UpdateAllSortOrderElements();
        _stats.SendQiroPassMainPopUpOpenedStat(_pass.QiroPassWeeklyUserHistory);
        _analytics.SendQiroPassMainPopUpOpenedStat();
        _analytics.SendSpecialEventPopupDisplayedStat(Record("popup_displayed"), PageName);
    }

    public override void OnCloseButtonDown()
    {
        ReportClick("close");
        CollectAllGiftsAndCloseScreen();
    }

    public void OnInfoButtonDown()
    {
        ReportClick("info");
        OpenInfo();
    }

    public void CollectAllGiftsAndCloseScreen() => CollectAndClose().Forget();

    /// <summary>Until <see cref="MakeInteractable"/>, or until the pop-up closes.</summary>
    public void MakeNotInteractable()
    {
        SetInteractable(false);
        UIContainer.Instance?.BlockInput(this);
    }

    public void MakeInteractable()
    {
        SetInteractable(true);
        UIContainer.Instance?.DontBlockInput(this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Subscriptions.Of(this)
            .On(add => EventManager.OnQiroPassPurchase += add, remove => EventManager.OnQiroPassPurchase -= remove, OnQiroPassPurchase)
            .On(add => EventManager.OnPremiumPassPurchased += add, remove => EventManager.OnPremiumPassPurchased -= remove, OnPremiumPassPurchased);
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        _qiroPassMainPopUpFlowManager.Deactivate();
        _qiroPassStepsPanel.Deactivate();
        _mainStepProgressController.Deactivate();
        _qiroPassBankController.Deactivate();
        _loyaltyPromotionController.Deactivate();
        _particles.Show(false);
        _fireworksParticles.Show(false);
        UIContainer.Instance?.DontBlockInput(this);
        SignalBus.Get<OnQiroPassCompleteSignal>().Invoke();
        _analytics.SendSpecialEventPopupClosedStat(Record("popup_closed"), PageName);
    }

    private static void OpenInfo() => QiroPassScreens.Open(QiroPassScreens.Info, onCompleteAction: null);

    /// <summary>
    /// The progress from which the replay starts. What was bought in the meantime is open from the beginning, and premium
    /// steps that were done by then need no replay, even if an earlier one was cut short.
    /// </summary>
    private QiroPassUserHistory WhatWasShown()
    {
        var current = _info.qiroPassUserHistory;
        var shown = _info.lastShownQiroPassUserHistory.showed ? current : _info.lastShownQiroPassUserHistory;
        foreach (var (index, step) in shown.qiroPassStepsUserHistory.Index())
        {
            step.isUnlocked = current.qiroPassStepsUserHistory[index].isUnlocked;
            if (step.isStepCompleted)
                _repository.ShowStep(index);
        }

        return shown;
    }

    private async Task CollectAndClose()
    {
        if (!IsShown)
            return;
        MakeNotInteractable();
        try
        {
            if (_info.IsCompleted())
            {
                ReportClick("collect");
                await CollectAllGifts();
            }
        }
        finally
        {
            // Whatever went wrong, the lobby goes on.
            UIContainer.Instance?.ScreenManager.CloseScreen(GetName());
        }
    }

    // All is granted and marked in this one frame; only then is there time to look at it.
    private async Task CollectAllGifts()
    {
        _pass.ClaimBankStepReward();
        _premium.CompleteAllStep();
        var unclaimed = _pass.GetAllUnClaimedStepIndexes();
        var hasGifts = unclaimed.Count > 0 || _repository.IsAnyClaimableRewardExists();
        if (hasGifts)
            _qiroPassStepsPanel.CallOnGiftClaimForUncollectedSteps(unclaimed);
        _pass.Complete();
        if (hasGifts)
            await Wait.Seconds(CollectSeconds, DestroyToken);
    }

    private void OnQiroPassPurchase()
    {
        if (!IsShown)
            return;
        _info = _pass.GetQiroPassMainScreenInfo();
        _qiroPassStepsPanel.PlayUnlockAnimations(_info.qiroPassUserHistory, isQiroPassPurchased: true, isPremiumPassPurchased: false);
        ShowPurchase();
    }

    private void OnPremiumPassPurchased()
    {
        if (!IsShown)
            return;
        _qiroPassBankController.DeactivateParticles();
        _info = _pass.GetQiroPassMainScreenInfo();
        _qiroPassStepsPanel.PlayUnlockAnimations(_info.qiroPassUserHistory, isQiroPassPurchased: false, isPremiumPassPurchased: true);
        _assetSelector.SelectAsset(_repository);
        ActivateBank();
        ShowPurchase();
        _qiroPassHeaderViewer.Activate();
    }

    private void ShowPurchase()
    {
        _loyaltyPromotionController.PlayEarnedTicketAnimations(_info.qiroPassLoyaltyPromotionSystem, _info.isPurchased);
        _qiroPassPremiumActivateButton.Deactivate(_repository.IsPremiumPassEnable(), PurchaseState);
        _qiroPassActiveTicket.Activate(_info.isPurchased, _info.IsCompleted(), PurchaseState, _repository.IsPremiumPassEnable());
        _qiroPassBankController.OnPremiumActivated(_info.qiroPassUserHistory, _info.isPurchased);
        _fireworksParticles.Show(true);
    }

    private void ActivateBank() =>
        _qiroPassBankController.Activate(_info.lastShownQiroPassUserHistory, _info.qiroPassUserHistory, _info.qiroPassBank, _info.isPurchased);

    private void ReportClick(string action) => _analytics.SendSpecialEventPopupClickedStat(Record(action), PageName);

    private OnlineSpecialEvent Record(string action) => _pass.CreateOnlineSpecialEventStat(action, "defaultTheme");
}

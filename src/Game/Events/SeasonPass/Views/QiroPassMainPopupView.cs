using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Path;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Events.SeasonPass.Tutorials;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>
/// The pass: its time, the button that sells it, the mission under way and the path of rewards. Each opening begins with
/// what the player saw last, and moves on from there to what is true now.
/// </summary>
public sealed partial class QiroPassMainPopupView : PopupViewBase, IQiroPassMainPopupView, IPopupDataInitializable<QiroPassMainPopupViewData>
{
    private readonly PassTopBar _topBar = new();
    private readonly PassHeader _header = new();
    private readonly PassInfo _info = new();
    private readonly QiroPassMissionsAdapter _missions = new();
    private QiroPassMainPopupViewData _viewData = null!;
    private QiroPassMissionProgressViewController _missionProgress = null!;
    private QiroPassVaultViewController _vault = null!;
    private IQiroPassBalanceDataProvider _balance = null!;
    private IQiroPassTutorialDataProvider _tutorials = null!;
    private IQiroPassIconService _icons = null!;
    private IConfigDefaultsService _config = null!;

    public CancellationToken CloseOrDestroyPopupToken => DestroyToken;

    private string EventId => _viewData.Id;

    private bool IsPurchased => _balance.TryGetPurchased(EventId, out var purchased) && purchased;

    // Players who have bought the pass elsewhere still have to see how the paid side opens.
    private bool IsEligibleForPurchaseAnimation => _balance.TryGetEligibleForPurchaseAnimation(EventId, out var isEligible) && isEligible;

    private bool IsFirstMissionRewardsClaimed => !IsEligibleForPurchaseAnimation && _balance.TryGetFirstRewardsClaimed(EventId, out var claimed) && claimed;

    [Inject]
    public void Inject(
        IQiroPassBalanceDataProvider balance, IQiroPassTutorialDataProvider tutorials, IQiroPassIconService icons, IConfigDefaultsService config) =>
        (_balance, _tutorials, _icons, _config) = (balance, tutorials, icons, config);

    public void Initialize(QiroPassMainPopupViewData data)
    {
        _viewData = data;
        _missions.EndWith(DestroyToken);
        var (saved, isOpen) = (GetSavedProgress(), IsPurchased && IsFirstMissionRewardsClaimed);
        _vault = new(_missions, data);
        var vaultMission = _vault.CreateVaultMission(isOpen, saved.MissionIndex, saved.Progress);
        _missionProgress = new(_missions, _balance, data, vaultMission, IsFirstMissionRewardsClaimed, _vault.PlayVaultActivationAnimation);
        _header.Timer.BindTimer(data.TimeLeft);
        LastProgressData = new(NewMissionIndex, NewProgress);
        Play(isOpen ? _header.Activate.PlayDefaultActiveScenario() : _header.Activate.PlayDefaultInactiveScenario());
        Play(ShowProgress(saved));
        SetSale();
        SaveProgress(LastProgressData);
        Subscribe();
        if (IsPurchased && IsEligibleForPurchaseAnimation)
            SignalBus.Get<QiroPassLobbyReturnSignal>().Invoke();
        if (IsPurchased && !IsFirstMissionRewardsClaimed)
            SignalBus.Get<QiroPassRestoreClaimFlowSignal>().Invoke(EventId);
        Report(QiroPassAnalyticsType.MainPopupOpened, data.Source);
    }

    public void SetSale() => _header.ShowSale(_viewData.Sale);

    protected override void OnDestroy()
    {
        _missionProgressCancellation?.Cancel();
        _header.Timer.UnBindTimer();
    }

    // A part that the player cuts short by closing or dragging ends without a word.
    private static void Play(Task show) => show.Forget(QiroPassLiveOpConst.Tag);

    private void Subscribe()
    {
        Subscriptions.Of(this)
            .On(SignalBus.Get<QiroPassTooltipOpenedSignal>(), (_, type, _) => OpenRewardsToolTip(type))
            .On(SignalBus.Get<QiroPassOfferRewardsClaimedSignal>(), EventId, () => Play(OnOfferPurchaseSuccess()))
            .On(SignalBus.Get<QiroPassOfferPurchaseFailedSignal>(), EventId, _ => Play(_header.Activate.PlayInactiveScenario()))
            .On(SignalBus.Get<QiroPassRewardClaimSignal>(), EventId, OnRewardClaimedSignal)
            .On(SignalBus.Get<QiroPassRewardPlaySignal>(), EventId, claim => _viewData.RewardsController.PlayClaimRewards(RewardOf(claim)));
        _missions.OnBeginDragAction += OnBeginScrollViewDrag;
        _missions.CloseTooltipButton.Clicked += () => CloseTooltips(byDrag: false);
        _topBar.Controller.TriggerVaultAnimation += trigger => Play(_vault.PlayUpdateProgress(trigger));
        _header.CloseButton.Clicked += OnCloseButtonPressed;
        _header.InfoButton.Clicked += OnInfoButtonPressed;
        _header.Activate.Button.Clicked += OnActivateClicked;
        _info.Closed += OnCloseInfoPopupPressed;
    }

    private void OnCloseButtonPressed()
    {
        Report(QiroPassAnalyticsType.MainPopupClosed, _viewData.Source, clickSource: "x");
        if (_icons.IconControllers.TryGetValue(EventId, out var icon))
            Play(icon.UpdateBadgeState());
        if (_showProgressAnimation || _ftueProgressAnimation)
        {
            _missionProgress.AnimationProgressTween?.Kill();
            CancelAnimationProgressToken();
            if (_ftueProgressAnimation)
                SignalBus.Get<QiroPassFtueInstaCompleteSignal>().Invoke(_viewData.EventSubType);
        }

        // A lesson that is still being loaded would darken the lobby, with nothing left to explain.
        SignalBus.Get<AbortTutorialSignal>().Invoke(_viewData.EventSubType);
        Close();
    }

    private void OnInfoButtonPressed()
    {
        Report(QiroPassAnalyticsType.MainPopupClicked, _viewData.Source, QiroPassLiveOpConst.MainPopup, "information");
        Report(QiroPassAnalyticsType.InfoPopupOpened, "", QiroPassLiveOpConst.InfoPopup, "information");
        _info.Open();
    }

    private void OnCloseInfoPopupPressed()
    {
        Report(QiroPassAnalyticsType.InfoPopupClosed, "info_clicked", QiroPassLiveOpConst.InfoPopup, "x");
        Report(QiroPassAnalyticsType.InfoPopupClicked, "info_clicked", QiroPassLiveOpConst.InfoPopup, "x");
    }

    private void OnActivateClicked()
    {
        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(EventId, new("activate button", _viewData.Source, ItemsList: null, Sku: null));
        Report(QiroPassAnalyticsType.MainPopupClicked, "activate_click", QiroPassLiveOpConst.MainPopup, "activate_click");
    }

    private async Task OnOfferPurchaseSuccess()
    {
        CloseTooltips(byDrag: false);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassUnlock);
        await _header.Activate.PlayActiveScenario();
        Play(_missionProgress.UnlockQiroPassPath(LastProgressData.MissionIndex, DestroyToken));
        _vault.SetVaultUnlockedState(true);
        SignalBus.Get<QiroPassPurchaseCompleted>().Invoke(EventId);
    }

    private void OnRewardClaimedSignal(QiroPassRewardClaimData claim)
    {
        // The last row is the vault's.
        if (claim.MissionIndex > _missions.Data.Count - 2)
            return;
        var (item, reward) = (_missions.Data[claim.MissionIndex], RewardOf(claim));
        if (claim.QiroPassRewardType == QiroPassRewardType.Paid)
            item.PaidRewardClaimed = true;
        else
            item.FreeRewardClaimed = true;
        if (_viewData.RewardsController.IsRewardAlreadyClaimed(reward.Id))
            return;
        _viewData.RewardsController.ClaimImmediateRewards(reward, autoClaimed: false);
        SignalBus.Get<QiroPassRewardClaimedMetricSignal>().Invoke(new(reward.RewardClaimType, 1, isFinalClaim: false));
    }

    private QiroPassRewardData RewardOf(QiroPassRewardClaimData claim) =>
        _viewData.RewardsController.GetMissionReward(claim.MissionIndex, claim.QiroPassRewardType == QiroPassRewardType.Paid);

    // What is in a chest stands in a tooltip that closes by itself.
    private void OpenRewardsToolTip(string type) => _missions.CloseTooltipButton.Active = type != RewardTypes.Chest;

    private void CloseTooltips(bool byDrag)
    {
        if (!_missions.CloseTooltipButton.Active)
            return;
        _missions.CloseTooltipButton.Active = false;
        SignalBus.Get<QiroPassTooltipClosedSignal>().Invoke("", byDrag);
    }

    private void Report(QiroPassAnalyticsType type, string source, string page = "", string clickSource = "") =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(EventId, type, source, page, clickSource));

    [Template(PassLayout.Folder + "Path")]
    private static SceneObject Build()
    {
        var view = new QiroPassMainPopupView();
        var path = view._missions.Element;
        path.Inset = new(0, 0, PassTopBar.End, 0);
        var area = new PlayArea { Content = [path, view._topBar.Element, view._header.Element] };
        return new Slot("Pass") { Inset = default, Content = [new Dim(), area, view._info, view] };
    }
}

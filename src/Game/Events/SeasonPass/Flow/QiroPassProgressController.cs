using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.SeasonPass.Assets;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Ending;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Reports;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Events.SeasonPass.Flow;

/// <summary>Runs one pass for the player: keeps its badge and pop-ups current, and leads through purchase, claims and end.</summary>
/// <remarks>Points come only from the backend. <see cref="Start"/> makes what can be seen; until then only the progress is followed.</remarks>
public sealed partial class QiroPassProgressController(
    Container container, ILogger logger, ITimeProvider time, IConfigDefaultsService config, IGameStateManager gameState, IOfflineService offline,
    IActionSequencerService sequencer, ILiveOpsActivationService activation, IGenericRewardsDataFlowHandler rewardsFlow, IAreYouSureReviveService revives,
    IQiroPassPurchaseService purchases, IQiroPassBalanceDataProvider balance, IQiroPassTutorialDataProvider tutorials, QiroPassSaleResolver sales,
    IQiroPassAssetsController assetsController, IQiroPassRewardsController rewards, QiroPassAnalyticsController analytics, QiroPassLiveOpData liveOpData,
    CancellationToken cancellationToken)
{
    private readonly Subscriptions _subscriptions = new();

    private QiroPassLiveOpData _data = liveOpData;
    private QiroPassPopups? _popups;
    private QiroPassIconController? _icon;
    private QiroPassTriggerController? _triggers;
    private QiroPassBonusVaultController? _vault;
    private long _secondsLeft = long.MinValue;
    private bool _isEndOfEventInProgress;

    /// <summary>From the press on the offer's button until the paid track stands open.</summary>
    public bool IsPurchaseInProgress { get; private set; }

    private long Now => time.ServerTimeInMilliseconds;

    private bool IsPurchased => balance.TryGetPurchased(_data.EventId, out var purchased) && purchased;

    private bool IsEligibleForFtue =>
        config.GetToggle(QiroPassLiveOpConst.FtueKey, false) && !tutorials.IsTutorialSeen(_data.EventSubType) && _data.State is { CurrentAmount: 0 };

    /// <summary>False when a picture of the theme is missing.</summary>
    public async Task<bool> TryInitializeAsync()
    {
        if (!await assetsController.LoadSpriteAssetsAsync())
            return false;
        UpdateData(_data);
        _subscriptions.On(SignalBus.Get<QiroPassStateUpdateSignal>(), OnStateUpdated);
        return true;
    }

    /// <param name="isActivatedInThisSession">The pass is new to the player.</param>
    public void Start(bool isActivatedInThisSession)
    {
        var assets = assetsController.GetAssets()!;
        _vault = new(_data);
        _vault.SetVaultMissionRewards(_data.EventId);
        _popups = container.Create<QiroPassPopups>(_data, assets, rewards, cancellationToken);
        _icon = container.Create<QiroPassIconController>(_data, rewards);
        _triggers = new(_popups.Main, _data.EventId);
        ListenToPlayer();

        // Only its end is left to be shown.
        if (_data.IsEventEnded(time))
            return;
        if (isActivatedInThisSession)
            Announce();
        else if (IsEligibleForFtue)
            _popups.Main.Show(QiroPassLiveOpConst.EventStarted);
        _icon.ShowIcon(_data.EventId, assets.Badge).Forget(QiroPassLiveOpConst.Tag);
        ReTriggerClaimFlowInCaseOfClaimFail().Forget(QiroPassLiveOpConst.Tag);
    }

    private void Announce()
    {
        _popups!.Start.Show(QiroPassLiveOpConst.EventStarted);

        // Without a connection it can't open when its turn comes.
        _subscriptions.On<OfflineModeSyncSignal>(() =>
        {
            if (!_popups.Start.HasBeenShown && !_isEndOfEventInProgress)
                _popups.Start.Show(QiroPassLiveOpConst.EventStarted);
        });
    }

    public void UpdateData(QiroPassLiveOpData data)
    {
        // Points only grow, so a list that was made before the last push brings old ones.
        if (_data.State?.CurrentAmount > (data.State?.CurrentAmount ?? 0))
            data.State = _data.State;
        _data = data;
        _vault?.UpdateData(data);
        rewards.UpdateData(data);
        analytics.UpdateData(data);
        _popups?.UpdateData(data);
        _icon?.UpdateBadgeData(data);

        // The record of the purchase outlives the pass by the days in which rewards can be claimed; the perks end with it.
        balance.SetTtl(data.EventId, data.GetRewardsTtl());
        balance.SetTtl(data.PerksId, data.EndDate);
    }

    /// <summary>Called in every frame. Each change writes labels anew, so there is one a second.</summary>
    public void UpdateTimer()
    {
        var timeLeft = TimeSpan.FromMilliseconds(_data.EndDate - Now);
        var secondsLeft = (long)Math.Ceiling(timeLeft.TotalSeconds);
        if (secondsLeft == _secondsLeft)
            return;
        _secondsLeft = secondsLeft;
        _popups?.UpdateTimer(timeLeft, Now);
        _icon?.UpdateTimer(timeLeft);
    }

    /// <summary>Ends when the player is through with the pass's end. False when that was cut short.</summary>
    /// <param name="isEligibleForEndFlow">There is an end to show.</param>
    public async Task<bool> TryEndAsync(bool isEligibleForEndFlow)
    {
        _isEndOfEventInProgress = true;
        SignalBus.Get<QiroPassOfferOverSignal>().Invoke(_data.EventId);
        _triggers?.Dispose();
        HideIcon().Forget(QiroPassLiveOpConst.Tag);
        _popups?.Start.Close();
        _popups?.Main.Close();
        _popups?.Offer.Close();
        try
        {
            if (isEligibleForEndFlow && _popups != null)
                await ShowEndFlow(_popups);
            else
                OnEndCompleted();
            return true;
        }
        catch (OperationCanceledException)
        {
            OnEndCompleted();
            return false;
        }
    }

    private async Task HideIcon()
    {
        if (_icon == null)
            return;
        _icon.UnregisterIcon();
        await _icon.HideIcon(_data.EventId);
    }

    private async Task ShowEndFlow(QiroPassPopups popups)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (offline.IsOffline)
        {
            // The time may be the device's, and the points those of an old list. The next list brings the pass back.
            await Wait.Until(() => !offline.IsOffline, cancellationToken);
            OnEndCompleted();
            SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
            return;
        }

        // What is paid for opens the paid side, also when the receipt is checked only now. The next pass doesn't wait for one that nobody checks.
        var patience = Now + TimeSpan.MillisecondsPerMinute;
        await Wait.Until(() => !purchases.IsAwaited(_data.EventId) || Now >= patience, cancellationToken);
        var ending = new QiroPassEnding(_data, logger, gameState, offline, cancellationToken);
        await new QiroPassShowEndPopupCommand(ending, popups.End).ExecuteAsync();
        bool wasPurchased;
        do
        {
            wasPurchased = IsPurchased;
            await new QiroPassCollectBonusVaultCommand(ending, popups.Vault, rewards, IsPurchased).ExecuteAsync();
            await new QiroPassEndEventRewardsCommand(ending, popups.EndEventRewards, rewards, rewardsFlow, sequencer).ExecuteAsync();
        }
        while (IsPurchased != wasPurchased);

        if (purchases.IsAwaited(_data.EventId))
            KeepForPayment();
        else
            purchases.ForgetOffers(_data.EventId);
        await new QiroPassEndCommand(ending, activation, time, OnEndCompleted).ExecuteAsync();
    }

    // The backend forgets the pass now, so what its buyer would get moves from here to the payment.
    private void KeepForPayment()
    {
        var owed = rewards.GetUnclaimedRewardsOfBuyer();
        purchases.Owe(_data.EventId, new([.. owed.SelectMany(reward => reward.RewardsData!.Rewards)]));
        owed.ForEach(reward => rewards.AddClaimedReward(reward.Id));
    }

    private void OnEndCompleted()
    {
        _subscriptions.Clear();
        analytics.Dispose();
        assetsController.UnloadSpriteAssets();
    }

    private void OnStateUpdated(QiroPassServerStateData states)
    {
        if (states.Events?.Find(update => update?.State?.EventId == _data.EventId)?.State is not { } state)
            return;
        analytics.UpdateMissionOverflow(_data.State, state);
        _data.State = state;
        _popups?.UpdateData(_data);
        _icon?.UpdateBadgeData(_data);
    }

    private void RefreshPopupsSale() => _popups?.RefreshSale(Now);
}

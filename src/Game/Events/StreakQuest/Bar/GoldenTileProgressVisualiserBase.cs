using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens.Sorting;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>What the bar tells the widget that holds it.</summary>
public interface ILobbyScreenGoldenTileProgress
{
    /// <summary>The points have been moved, and the step is not full.</summary>
    void OnClaimingSequenceDone();

    /// <summary>A full step has been paid.</summary>
    void OnRewardsClaimed();
}

/// <summary>
/// The bar as it is seen: the points in the present step, what it brings, and how points arrive. It pays a full step; the
/// widget moves the points and opens the next step.
/// </summary>
public abstract class GoldenTileProgressVisualiserBase : Element
{
    private const string GenericRewardsToggle = "allow_use_generic_rewards_in_gae";
    private const float FlightDelay = 0.5f;
    private const int RewardOrder = 4;
    private const int ClaimScreenOrder = 5;

    private readonly GoldenTileProgressBarBase _progressBar;
    private readonly IGoldenTileClaimableCollectable _claimableCollectable;
    private readonly GoldenTileBackGroundController _backGroundController = new();
    private readonly SortOrderGroup _sortOrderGroup = new();
    private readonly Canvas _rewardCanvas = new();
    private readonly GoldenTileProgressWatch _watch;
    private IConfigDefaultsService _configDefaultsService = null!;
    private ILobbyAnimationConfigService _times = null!;
    private Sequence? _animationSequence;
    private int _finalTotalTileCount;

    // Once for each new step.
    private bool _shouldDisplayInitRewardAnimation = true;

    protected GoldenTileProgressVisualiserBase(
        GoldenTileProgressBarBase progressBar, IGoldenTileClaimableCollectable claimableCollectable, GoldenTileClaimableReward claimableReward,
        GoldTileProgressRewardVisualiser reward) : base("Quest progress")
    {
        (_progressBar, _claimableCollectable, ClaimableReward, Reward) = (progressBar, claimableCollectable, claimableReward, reward);
        Size = new(620, 170);
        (_progressBar.Size, _progressBar.Offset) = (new(430, 68), new(4, 12));
        (OldRewardsParentHolder.Offset, GenericRewardsHandler.Element.Offset) = (new(240, 14), new(240, 14));
        reward.Element.Content = [_rewardCanvas, new SortOrderCanvasElement(RewardOrder, _rewardCanvas)];
        OldRewardsParentHolder.Add(reward.Element);
        var claimCanvas = new Canvas();
        claimableReward.Content = [claimCanvas, new SortOrderCanvasElement(ClaimScreenOrder, claimCanvas)];

        var timer = Pill.Timer();
        timer.Add(_watch = new(timer.Label));
        Content = [_progressBar, _backGroundController.Element, timer.At(Side.Bottom, 4, -12), OldRewardsParentHolder, GenericRewardsHandler.Element, claimableReward, _sortOrderGroup];
    }

    /// <summary>Whether steps may pay more than plain gifts. Those that hold nothing else do so in any case.</summary>
    public bool AllowUseGenericRewardsInGae => _configDefaultsService.GetToggle(GenericRewardsToggle, false);

    protected State CurState { get; private set; } = new(0, 0, new(ChestType.None, []), null);

    protected GoldTileProgressRewardVisualiser Reward { get; }

    protected GoldenTileClaimableReward ClaimableReward { get; }

    protected GoldenTileProgressGenericRewardsHandler GenericRewardsHandler { get; } = new();

    /// <summary>Where a gift or a chest stands.</summary>
    protected Slot OldRewardsParentHolder { get; } = new("Quest reward place");

    protected GoldenTileServiceProxy Quest { get; private set; } = null!;

    protected GoldenTileQuestNeeds Needs { get; private set; } = null!;

    protected ILobbyScreenGoldenTileProgress Widget { get; private set; } = null!;

    protected bool ClaimByGenericRewards { get; private set; }

    [Inject]
    public void Inject(GoldenTileServiceProxy quest, GoldenTileQuestNeeds needs, IConfigDefaultsService configDefaultsService, ILobbyAnimationConfigService times) =>
        (Quest, Needs, _configDefaultsService, _times) = (quest, needs, configDefaultsService, times);

    public void StartWatch() => _watch.Activate();

    public void StopWatch() => _watch.Deactivate();

    public void SetLobbyScreenGoldenTileProgress(ILobbyScreenGoldenTileProgress widget) => Widget = widget;

    /// <summary>A reward that is claimed stands before the lobby's own canvas.</summary>
    public void InitializeSortOrderGroup() => _sortOrderGroup.DefaultSortOrder = GetAbove<Canvas>(inactive: true)?.Order ?? 0;

    /// <summary>Reads the step before it first waits, so its points may be moved meanwhile.</summary>
    public Task UpdateState()
    {
        CurState = new(
            Quest.GetCurrentStepTargetGoldenTileCount(), Quest.GetGoldenTile(), Quest.GetCurrentGoldenTileQuestStepGiftData(),
            Quest.GetCurrentGoldenTileQuestStepGenericRewardsData());
        return InitializeForFirstActivate(CurState);
    }

    public virtual async Task InitializeForFirstActivate(State state)
    {
        Active = true;
        ClaimableReward.Deactivate();
        _backGroundController.Deactivate();
        _rewardCanvas.OverrideSorting = false;
        _progressBar.Initialize(state.totalTileCount, state.currentTileCount, this);
        ClaimByGenericRewards = state.genericRewardsData is { Rewards.Count: > 0 } && (AllowUseGenericRewardsInGae || state.rewardData.giftDataList.Count == 0);
        ShowRewardPlace();
        var isNewStep = _shouldDisplayInitRewardAnimation;
        _shouldDisplayInitRewardAnimation = false;
        if (!ClaimByGenericRewards)
        {
            Reward.Initialize(state.rewardData);
            if (isNewStep)
                OldRewardsParentHolder.PopIn();
        }
        else if (isNewStep)
        {
            await GenericRewardsHandler.InitRewardsView(state.genericRewardsData!);
        }
    }

    /// <param name="displayAmount">What the flying tile shows; the step may take only a part of it.</param>
    public void ClaimCollectableWithAnim(int count, int displayAmount)
    {
        var sequence = BeginSequence();
        _backGroundController.PrepareCollectable();
        _claimableCollectable.PrepareToCollect(displayAmount);
        _finalTotalTileCount = count + CurState.currentTileCount;
        sequence.InsertCallback(
            FlightDelay / _times.GetGoldenTileLobbyAnimationConfig().moveToProgressBarSpeed, () => _claimableCollectable.PlayClaimableAnimation(OnCollectableReached));
    }

    public void ClaimCollectableNoAnim(int count)
    {
        BeginSequence();
        _finalTotalTileCount = count + CurState.currentTileCount;
        FillBar();
    }

    public void OnCollectableReached()
    {
        Container.Root?.TryResolve<IVibrationManager>()?.VibrateIntermediate();
        FillBar();
    }

    public void OnProgressBarFilled()
    {
        ShowRewardPlace();
        PayFullStep().Forget();
    }

    public void OnClaimSequenceDone() => Widget.OnClaimingSequenceDone();

    public void OnRewardShrink() => Widget.OnRewardsClaimed();

    /// <summary>Brings the reward to the middle of the darkened lobby, where it waits for the player.</summary>
    public void ActivateRewardClaimScreen()
    {
        var sequence = BeginSequence();
        _backGroundController.PrepareReward();
        ClaimableReward.PrepareForClaimScreen(OnClaimRewardButtonDown);
        _sortOrderGroup.UpdateAllSortOrderElements();
        sequence
            .InsertCallback(0, () => _backGroundController.Darken())
            .InsertCallback(0.2f, ClaimableReward.MoveToCenter)
            .InsertCallback(1, ClaimableReward.ActivateButton);
    }

    public void OnClaimRewardButtonDown() => ClaimRewards();

    public void ClaimRewards() => BeginSequence()
        .InsertCallback(0.5f, () => _backGroundController.Enlight())
        .InsertCallback(0.5f, ClaimableReward.Shrink)
        .InsertCallback(0.7f, () =>
        {
            QueueRewards(Quest.GetCurrentGoldenTileQuestStepGiftData().giftDataList);
            SignalBus.Get<RefreshPlayButtonUISignal>().Invoke();
            CollectibleAnimationManager.Instance.StartToAnimate(OnRewardShrink);
        });

    public abstract void PlaceNewReward(RewardData rewardData, Action newRewardPlaced);

    /// <summary>The rewards themselves are read with the next step.</summary>
    public void PlaceNewGenericReward(Action newRewardPlaced)
    {
        _shouldDisplayInitRewardAnimation = true;
        newRewardPlaced();
    }

    public void PlayPendingPlayableRewardAnimations() => GenericRewardsHandler.PlayPendingPlayableRewardAnimations();

    /// <summary>Ends with <see cref="OnRewardShrink"/>, perhaps after the player has taken the reward.</summary>
    protected abstract Task ClaimFullStep();

    protected virtual void QueueRewards(List<GiftData> gifts)
    {
        foreach (var gift in gifts)
            Needs.Gifts.ClaimGiftData(gift, CreatePayload());
    }

    protected static InventoryUpdatePayload CreatePayload() =>
        InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection, isWithCachedDefaults: true);

    private void ShowRewardPlace() => (OldRewardsParentHolder.Active, GenericRewardsHandler.Element.Active) = (!ClaimByGenericRewards, ClaimByGenericRewards);

    private void FillBar() => _progressBar.FillProgressBar(
        CurState.currentTileCount, _finalTotalTileCount, CurState.totalTileCount, _times.GetGoldenTileLobbyAnimationConfig().progressBarFillDuration);

    // The lobby waits for the end, so a failure must tell it too. The step stays full, and is paid later.
    private async Task PayFullStep()
    {
        try
        {
            await ClaimFullStep();
        }
        catch (Exception)
        {
            Widget.OnClaimingSequenceDone();
            throw;
        }
    }

    /// <summary>A new time line ends the one before.</summary>
    private Sequence BeginSequence()
    {
        _animationSequence?.Kill();
        return _animationSequence = new Sequence().Unscaled().Of(this);
    }

    /// <summary>The step as it was before its points were moved.</summary>
    public sealed record State(int totalTileCount, int currentTileCount, RewardData rewardData, GenericRewardsData? genericRewardsData)
    {
        public RewardData rewardData { get; } = new(rewardData);
    }
}

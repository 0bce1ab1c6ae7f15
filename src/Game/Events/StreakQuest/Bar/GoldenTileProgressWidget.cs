/*
 * Moves waiting points into quest steps, pays full steps and tells the lobby when it may go on.
 * With the bar in view, ClaimGoldenTiles moves one step's worth and lets the visualiser show it.
 * The visualiser answers with OnClaimingSequenceDone if the step is not full, or with
 * OnRewardsClaimed once it is paid; the latter opens the next step and leads back to
 * ClaimGoldenTiles until no points are left. Without the bar in view, ClaimGoldenTileWithOutVisual
 * does the same work in one loop. The lobby's callback is kept in _sequenceOnCompleteAction during
 * the shown sequence only.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>
/// The quest in the lobby. When the player comes back from a level, it moves the points that wait into the present step,
/// opens the next one when that is full and paid, and goes on with the rest.
/// </summary>
public abstract class GoldenTileProgressWidget : Component, ILobbyScreenGoldenTileProgress, IGoldenTileAnimationView
{
    private const string Theme = "defaultTheme";

    /// <summary>
    /// Set when a shown sequence starts and cleared in EndClaimingSequence; null means that nobody
    /// waits.
    /// </summary>
    private Action? _sequenceOnCompleteAction;

    protected GoldenTileProgressWidget()
    {
        ExplanationButton = new("Quest bar") { Inset = default };
        ExplanationButton.Clicked += OnExplanationButtonDown;
    }

    protected Button ExplanationButton { get; }

    protected GoldenTileServiceProxy Quest { get; private set; } = null!;

    protected abstract GoldenTileProgressVisualiserBase Visualiser { get; }

    private GoldenTileQuestNeeds Needs { get; set; } = null!;

    // A step that was full when the lobby was left is paid now.
    private bool HasPointsToMove => Quest.GetGoldenTileQueue() > 0 || (Quest.GetStatus() == 1 && Quest.GetGoldenTile() > 0);

    [Inject]
    public void InjectQuest(GoldenTileServiceProxy quest, GoldenTileQuestNeeds needs) => (Quest, Needs) = (quest, needs);

    /// <summary>Starts the quest if its time has come, and shows the bar if it runs.</summary>
    public void Initialize()
    {
        // The start check and the activation come first, because the UI is then chosen from the
        // state they leave.
        Quest.CheckStarted();
        Quest.TryActivateGoldenTileOnFirstLevelToShow();
        TryInitializeGoldenTileUI();
    }

    public abstract void TryInitializeGoldenTileUI();

    public void Deactivate()
    {
        Owner.Active = false;
        Visualiser.StopWatch();
    }

    /// <summary>
    /// Asks whether the queue is enough to fill the step, not only whether it is full already. With
    /// 3 points missing, a queue of 5 gives true and a queue of 2 gives false; with none missing,
    /// even an empty queue gives true.
    /// </summary>
    public bool IsFull() => Quest.GetGoldenTileQueue() >= Quest.GetRemainingGoldenTileToCompleteStep();

    /// <param name="isReturnToLobby">False when the player does not see the bar; then all is paid at once.</param>
    public virtual void StartLobbyReturnAnimation(Action onComplete, bool isReturnToLobby)
    {
        if (isReturnToLobby)
        {
            ActivateGoldenClaimSequence(onComplete);
            return;
        }

        // Runs to its end without waiting, so onComplete can be called right after it and is not
        // stored.
        ClaimGoldenTileWithOutVisual();
        onComplete();
        ExplanationButton.CatchesTaps = true;
    }

    public virtual void ActivateGoldenClaimSequence(Action onComplete)
    {
        // Taps stay off while the sequence runs; each way out of it turns them on again.
        ExplanationButton.CatchesTaps = false;
        Quest.CheckStarted();
        if (Quest.IsActive())
        {
            _sequenceOnCompleteAction = onComplete;
            ClaimGoldenTiles(isPlayClaimableAnim: true);
            return;
        }

        // The quest may have ended since the bar was shown. No sequence starts, so onComplete is
        // called here directly.
        ShowInactive();
        ExplanationButton.CatchesTaps = true;
        onComplete();
    }

    /// <summary>Grants what the steps hold, and shows nothing but the bar at the end.</summary>
    public void ClaimGoldenTileWithOutVisual()
    {
        Quest.CheckStarted();
        if (!Quest.IsActive())
        {
            Owner.Active = false;
            SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
            return;
        }

        if (!HasPointsToMove)
        {
            OnClaimingSequenceDone();
            ExplanationButton.CatchesTaps = true;
            return;
        }

        Needs.SendLobbyStat(Quest);
        while (HasPointsToMove)
        {
            // Moves no more than the step can take. With 3 missing and 5 waiting, it moves 3, the
            // step is paid and completed, and the next round puts the other 2 into the new step.
            Quest.GetFromGoldenTileQueue(IsFull() ? Quest.GetRemainingGoldenTileToCompleteStep() : Quest.GetGoldenTileQueue());
            if (IsFull())
            {
                // Must come before the step is completed, because GrantStep reads the rewards of
                // the current step.
                GrantStep();
                Needs.SendLobbyStat(Quest);
                Quest.CompleteCurrentGoldenTileQuestStep();
            }

            Needs.SendLobbyStat(Quest);
        }

        // Drawn once after the loop, so the bar shows only the step where the points ended up.
        Visualiser.UpdateState().Forget();
    }

    public virtual void OnClaimingSequenceDone() => EndClaimingSequence();

    public void OnRewardsClaimed()
    {
        // Completed only now that the rewards are paid. From here on, the current step is the next
        // one, so the gift data read below is that of the new step.
        Quest.CompleteCurrentGoldenTileQuestStep();
        if (Visualiser.AllowUseGenericRewardsInGae)
            Visualiser.PlaceNewGenericReward(NewRewardPlaced);
        else
            Visualiser.PlaceNewReward(Quest.GetCurrentGoldenTileQuestStepGiftData(), NewRewardPlaced);
    }

    /// <summary>For trying the bar out.</summary>
    public void ClaimGoldenTilesForTesting(int goldenTiles)
    {
        Quest.AddToGoldenTileQueue(goldenTiles);
        ActivateGoldenClaimSequence(static () => Engine.Log.Info("Completed"));
    }

    protected override void OnCreate() => Subscriptions.Of(this).On(SignalBus.Get<SetGoldenTileUIStateSignal>(), _ =>
    {
        TryInitializeGoldenTileUI();
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    });

    /// <summary>What is left of the bar when no quest runs for the player.</summary>
    protected virtual void ShowInactive() => Owner.Active = false;

    protected virtual void OnExplanationButtonDown()
    {
        Needs.Analytics.SendSpecialEventPopupClickedStat(Quest.CreateGaeEventStat("info", Theme), "Info");
        UIContainer.Instance!.ScreenManager.OpenScreen(GoldenTileExplanationPopUp.Name);
    }

    protected void SendBadgeIn() => Needs.Analytics.SendGaeEventBadgeInStat(Quest.CreateGaeEventStat("badge_in", Theme));

    protected void ShowActive()
    {
        // Set first, because the visualiser reports to this widget and has none until then.
        Visualiser.SetLobbyScreenGoldenTileProgress(this);
        Visualiser.InitializeSortOrderGroup();
        Visualiser.UpdateState().Forget();
        Visualiser.StartWatch();
    }

    /// <summary>Gives the lobby back, once for each sequence.</summary>
    protected void EndClaimingSequence()
    {
        ExplanationButton.CatchesTaps = true;
        Visualiser.PlayPendingPlayableRewardAnimations();
        // Cleared before it is called, so a second end calls nothing, and a sequence started from
        // inside the callback keeps its own action.
        var onComplete = _sequenceOnCompleteAction;
        _sequenceOnCompleteAction = null;
        onComplete?.Invoke();
    }

    private void ClaimGoldenTiles(bool isPlayClaimableAnim)
    {
        // The way out of the loop over steps: each paid step comes back here until nothing is left
        // to move.
        if (!HasPointsToMove)
        {
            OnClaimingSequenceDone();
            return;
        }

        Needs.SendLobbyStat(Quest);
        // Read before the points are moved, since moving them lowers it. At 7 of 10 with 5
        // waiting, the flying tile shows 5 while amount is 3.
        var queue = Quest.GetGoldenTileQueue();
        var amount = IsFull() ? Quest.GetRemainingGoldenTileToCompleteStep() : queue;
        Visualiser.SetLobbyScreenGoldenTileProgress(this);
        // Must come before the points are moved, as the visualiser adds amount to the count it
        // reads here: 7 and 3 fill the bar to 10. Read afterwards, the 3 would count twice and
        // give 13.
        Visualiser.UpdateState().Forget();
        Quest.GetFromGoldenTileQueue(amount);
        Needs.SendLobbyStat(Quest);
        // An empty queue means that a step left full is now being paid: amount is then 0 and there
        // is no tile to fly.
        if (isPlayClaimableAnim && queue > 0)
            Visualiser.ClaimCollectableWithAnim(amount, queue);
        else
            Visualiser.ClaimCollectableNoAnim(amount);
    }

    private void NewRewardPlaced() => StartNewGoldenTileLevel().Forget();

    private async Task StartNewGoldenTileLevel()
    {
        try
        {
            // Waits until the new step's rewards have been brought in before more points fill the
            // bar.
            await Visualiser.UpdateState();
        }
        finally
        {
            // Goes on even if the update failed, or the lobby would wait for its callback without
            // end. No tile flies, because the first one already showed the whole queue. The widget
            // may be destroyed during the wait, so that is checked first.
            if (!IsDestroyed)
                ClaimGoldenTiles(isPlayClaimableAnim: false);
        }
    }

    // A step that holds no gifts pays its other rewards.
    private void GrantStep()
    {
        var gifts = Quest.GetCurrentGoldenTileQuestStepGiftData().giftDataList;
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection, isWithCachedDefaults: true);
        foreach (var gift in gifts)
            Needs.Gifts.ClaimGiftData(gift, payload);
        if (gifts.Count == 0 && Quest.GetCurrentGoldenTileQuestStepGenericRewardsData() is { Rewards.Count: > 0 } rewards)
            Needs.Rewards.ProcessClaimImmediateRewards(rewards.Rewards, payload);
    }
}

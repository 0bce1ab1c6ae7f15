/*
 * Shows the quest bar in the lobby and plays the claim of waiting points after a level. Initialize
 * brings the quest up to date and TryInitializeGoldenTileUI decides what the bar shows;
 * StartLobbyReturnAnimation runs ClaimGoldenTiles, which calls ClaimIntoStep once per step until
 * the queue is used up. The quest service holds the progress, and the view reads it anew after
 * each change. Within a step the quest and the rewards are changed first and animated afterwards,
 * so values needed for the animation are read before the change. Code after an await checks
 * IsDestroyed before it touches the view, as the lobby may close meanwhile.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>
/// The quest in the lobby: hidden, locked or running. When the player comes back from a level, it moves the points that wait
/// into the steps and pays each full one. What is shown has been granted and saved before.
/// </summary>
public sealed class LobbyScreenGoldenTileProgress : Component, IGoldenTileAnimationView
{
    private const string Theme = "defaultTheme";

    private readonly GoldenTileProgressVisualiser _visualiser = new();
    private readonly StreakQuestLobbyPresentation _streakMultiplierBadge = new() { Active = false };
    private readonly Button _explanationButton = new("Quest bar") { Inset = default };
    private readonly TutorialObject _tutorialTarget;
    private GoldenTileServiceProxy _quest = null!;
    private GoldenTileQuestNeeds _needs = null!;
    private IOfflineService _offline = null!;
    private IPopupService _popups = null!;
    private IActionSequencerService _sequencer = null!;
    private TutorialsDataModel _tutorials = null!;
    private ILobbyAnimationConfigService _times = null!;
    /// <summary>
    /// Set through the callback given to StreakQuestFtueAction; while it is true,
    /// OnExplanationButtonDown ignores taps.
    /// </summary>
    private bool _isStreakQuestFtueActive;

    private LobbyScreenGoldenTileProgress()
    {
        _visualiser.StreakQuestCollectableAnchor.Add(_streakMultiplierBadge);
        _explanationButton.Clicked += OnExplanationButtonDown;
        _explanationButton.Content = [_visualiser, _tutorialTarget = new(StreakQuestFtueAction.TutorialObjectId, _explanationButton)];
    }

    [Inject]
    public void Inject(
        GoldenTileServiceProxy quest, GoldenTileQuestNeeds needs, IOfflineService offline, IPopupService popups, IActionSequencerService sequencer,
        TutorialsDataModel tutorials, ILobbyAnimationConfigService times) =>
        (_quest, _needs, _offline, _popups, _sequencer, _tutorials, _times) = (quest, needs, offline, popups, sequencer, tutorials, times);

    /// <summary>Starts the quest if its time has come, and shows the bar if it runs.</summary>
    public void Initialize()
    {
        // Both calls can change whether the quest is active, so they come before the bar reads it.
        _quest.CheckStarted();
        _quest.TryActivateGoldenTileOnFirstLevelToShow();
        TryInitializeGoldenTileUI();
    }

    /// <summary>Also asked after the game went online or offline.</summary>
    public void TryInitializeGoldenTileUI()
    {
        var isActive = _quest.IsActive();
        // Being offline hides the bar even while the quest runs.
        Owner.Active = !_offline.IsOffline && (isActive || _quest.ShouldShowLockedGoldenTile());
        if (!Owner.Active)
            return;
        _explanationButton.Interactable = true;
        ShowTimeLeft();
        UpdateStreakMultiplierBadge();
        // Goes out each time the bar is set up and visible, so also after a
        // SetGoldenTileUIStateSignal, not just when the lobby opens.
        _needs.Analytics.SendGaeEventBadgeInStat(_quest.CreateGaeEventStat("badge_in", Theme));
        if (!isActive)
        {
            // The level is kept from zero and shown from one: 9 appears as level 10.
            _visualiser.ShowLocked(_quest.GetFirstLevelToShow() + 1);
            return;
        }

        ShowStep();
        StreakQuestFtueAction.TryRequest(_quest, _popups, _sequencer, _tutorials, _tutorialTarget, active => _isStreakQuestFtueActive = active, DestroyToken);
    }

    public void Deactivate() => Owner.Active = false;

    /// <summary>
    /// True if the waiting points reach the target: with 3 tiles missing, a queue of 3 or 8 is
    /// enough and 2 is not. Taking points from the queue changes the answer, so ask before.
    /// </summary>
    public bool IsFull() => _quest.GetGoldenTileQueue() >= _quest.GetRemainingGoldenTileToCompleteStep();

    /// <summary>
    /// Returns at once; the claim goes on by itself and calls onComplete at its end, unless the
    /// view has been destroyed.
    /// </summary>
    public void StartLobbyReturnAnimation(Action onComplete, bool isReturnToLobby) => ClaimGoldenTiles(onComplete, isReturnToLobby).Forget();

    /// <summary>
    /// The value in the signal is ignored, and the state is asked of the quest again. The icon
    /// signal follows the refresh, so its listeners find the bar already up to date.
    /// </summary>
    protected override void OnCreate() => Subscriptions.Of(this)
        .On(add => UpdateRunner.SecondsUpdate += add, remove => UpdateRunner.SecondsUpdate -= remove, ShowTimeLeft)
        .On(SignalBus.Get<SetGoldenTileUIStateSignal>(), _ =>
        {
            TryInitializeGoldenTileUI();
            SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
        });

    [Template(LobbyIcons.Widgets + "LobbyTop/StreakQuest")]
    private static SceneObject Build()
    {
        var view = new LobbyScreenGoldenTileProgress();
        return new Slot("Golden tile quest") { Size = new(620, 170), MinSize = new(620, 170), Active = false, Content = [view._explanationButton, view] };
    }

    private void ShowTimeLeft()
    {
        if (Owner.Active)
            _visualiser.ShowTimeLeft(_quest.GetRemainingDurationAsSeconds());
    }

    private async Task ClaimGoldenTiles(Action onComplete, bool isShown)
    {
        try
        {
            _quest.CheckStarted();
            // Returning here still passes through the finally block, so onComplete is called and
            // the lobby's queue moves on.
            if (_offline.IsOffline || !_quest.IsActive())
            {
                TryInitializeGoldenTileUI();
                return;
            }

            _explanationButton.Interactable = false;
            UpdateStreakMultiplierBadge();
            // One turn fills at most one step. With 3 tiles missing and 8 waiting, the first turn
            // takes 3 and completes the step, and the next begins with 5. A status of 1 keeps the
            // loop going even when the queue is empty.
            for (var isFirst = true; _quest.GetGoldenTileQueue() > 0 || _quest.GetStatus() == 1; isFirst = false)
            {
                await ClaimIntoStep(isShown, isFirst);
                if (IsDestroyed)
                    return;
            }

            if (isShown)
                await _streakMultiplierBadge.PlayPendingLobbyAdvance(_quest.GetStreakQuestMultiplierIndex());
        }
        finally
        {
            // Where the lobby has gone, nothing waits for its queue any more.
            if (!IsDestroyed)
            {
                _explanationButton.Interactable = true;
                UpdateStreakMultiplierBadge();
                onComplete();
            }
        }
    }

    private async Task ClaimIntoStep(bool isShown, bool isFirst)
    {
        // Read before anything changes: completing the step makes the getters answer for the one
        // that follows, while the animation and the rewards below belong to this one.
        var (earned, before, target) = (_quest.GetGoldenTileQueue(), _quest.GetGoldenTile(), _quest.GetCurrentStepTargetGoldenTileCount());
        var gifts = _quest.GetCurrentGoldenTileQuestStepGiftData();
        var rewards = StreakQuestRewards.Of(gifts, _quest.GetCurrentGoldenTileQuestStepGenericRewardsData());
        var isFull = IsFull();
        ShowStep();

        _needs.SendLobbyStat(_quest);
        // A full step takes just what it lacks and leaves the rest in the queue for the next turn.
        // The lobby stat is sent before and after, so that both states are reported.
        _quest.GetFromGoldenTileQueue(isFull ? _quest.GetRemainingGoldenTileToCompleteStep() : earned);
        _needs.SendLobbyStat(_quest);
        var (after, payload) = (_quest.GetGoldenTile(), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GoldenCollection, isWithCachedDefaults: true));
        if (isFull)
        {
            // Queued before the step is completed and before any animation, so closing the lobby
            // midway doesn't stop the grant. The same payload is used again to play the claim.
            _needs.Rewards.QueueRewards(rewards.Rewards, payload);
            _quest.CompleteCurrentGoldenTileQuestStep();
        }

        if (isShown)
        {
            var times = _times.GetGoldenTileLobbyAnimationConfig();
            // The tile flies once per return, in the first turn, and shows all that was earned,
            // even if this step takes only a part.
            if (isFirst && earned > 0)
                await _visualiser.FlyTile(earned, times);
            if (!IsDestroyed)
                await _visualiser.Fill(before, after, target, times);
        }

        if (isFull)
        {
            // Outside the isShown check: a full step has its claim played even when the bar's
            // animation is skipped.
            await _needs.Rewards.PlayRewardsClaim(rewards.Rewards, payload);
            SignalBus.Get<RefreshPlayButtonUISignal>().Invoke();
        }

        if (!IsDestroyed)
            ShowStep();
    }

    private void ShowStep()
    {
        var gifts = _quest.GetCurrentGoldenTileQuestStepGiftData();
        _visualiser.ShowStep(
            _quest.GetGoldenTile(), _quest.GetCurrentStepTargetGoldenTileCount(), gifts.chestType,
            StreakQuestRewards.Of(gifts, _quest.GetCurrentGoldenTileQuestStepGenericRewardsData()));
    }

    private void UpdateStreakMultiplierBadge()
    {
        // The badge gets its values only while the streak quest is active; otherwise it is just
        // hidden.
        _streakMultiplierBadge.Active = _quest.IsStreakQuestActive();
        if (_streakMultiplierBadge.Active)
            _streakMultiplierBadge.SetValues(_quest.GetStreakQuestMultipliers(), _quest.GetStreakQuestMultiplierIndex());
    }

    private void OnExplanationButtonDown()
    {
        if (_isStreakQuestFtueActive)
            return;
        // An active streak quest opens its map; otherwise the click is reported and the
        // explanation popup opens.
        if (_quest.IsStreakQuestActive())
        {
            StreakQuestPopupFlow.RequestMap(_quest, _popups, _sequencer);
            return;
        }

        _needs.Analytics.SendSpecialEventPopupClickedStat(_quest.CreateGaeEventStat("info", Theme), "Info");
        UIContainer.Instance!.ScreenManager.OpenScreen(GoldenTileExplanationPopUp.Name);
    }
}

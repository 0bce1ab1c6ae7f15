/*
 * Fits the quest widget into the lobby: it chooses between hidden, locked and running, and adds
 * the streak badge and its tutorial. TryInitializeGoldenTileUI makes that choice and can be called
 * again at any change. The overrides hide the widget when the game is offline and otherwise pass
 * on to the base class. A shown sequence ends later than in the base: OnClaimingSequenceDone first
 * plays the badge's climb, and only then does ShowClimb call EndClaimingSequence, which releases
 * the lobby.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>The widget that lobbies hold: hidden while the game is offline or no quest runs, locked for players who are not far enough, and with the streak's multiplier beside it.</summary>
public sealed class LobbyScreenGoldenTileProgress : GoldenTileProgressWidget
{
    private readonly GoldenTileProgressVisualiser _visualiser = new();
    private readonly TutorialObject _streakQuestTutorialTarget;
    /// <summary>
    /// Stays null until a streak quest is first seen running; after that the same badge is kept and
    /// only shown or hidden.
    /// </summary>
    private StreakQuestLobbyPresentation? _streakMultiplierBadge;
    private IOfflineService _offline = null!;
    private IPopupService _popups = null!;
    private IActionSequencerService _sequencer = null!;
    private TutorialsDataModel _tutorials = null!;
    private bool _streakQuestFtueActive;

    private LobbyScreenGoldenTileProgress() =>
        ExplanationButton.Content = [_visualiser, _streakQuestTutorialTarget = new(StreakQuestFtueAction.TutorialObjectId, ExplanationButton)];

    protected override GoldenTileProgressVisualiserBase Visualiser => _visualiser;

    [Inject]
    public void Inject(IOfflineService offline, IPopupService popups, IActionSequencerService sequencer, TutorialsDataModel tutorials) =>
        (_offline, _popups, _sequencer, _tutorials) = (offline, popups, sequencer, tutorials);

    /// <summary>Also asked after the game went online or offline.</summary>
    public override void TryInitializeGoldenTileUI()
    {
        // Kept apart from visibility, because a quest that is not active can still be shown
        // locked. Offline hides both forms.
        var isActive = Quest.IsActive();
        Owner.Active = !_offline.IsOffline && (isActive || Quest.ShouldShowLockedGoldenTile());
        if (!Owner.Active)
            return;
        ExplanationButton.CatchesTaps = true;
        UpdateStreakMultiplierBadge();
        SendBadgeIn();
        if (!isActive)
        {
            _visualiser.ShowLocked().Forget();
            return;
        }

        ShowActive();
        // Asked for only when the quest runs and its bar is set up. The callback passed here sets
        // the flag that makes OnExplanationButtonDown ignore taps.
        StreakQuestFtueAction.TryRequest(Quest, _popups, _sequencer, _tutorials, _streakQuestTutorialTarget, SetStreakQuestFtueActive, DestroyToken);
    }

    public override void StartLobbyReturnAnimation(Action onComplete, bool isReturnToLobby)
    {
        // Offline, no points are moved and the queue stays as it is; the lobby is still told to go
        // on.
        if (HideOffline())
        {
            onComplete();
            return;
        }

        // Nobody watches the climb, so the badge is where it leads to.
        if (!isReturnToLobby)
        {
            StreakQuestLobbyPresentation.ResetPendingAdvance();
            UpdateStreakMultiplierBadge();
        }

        base.StartLobbyReturnAnimation(onComplete, isReturnToLobby);
    }

    public override void ActivateGoldenClaimSequence(Action onComplete)
    {
        UpdateStreakMultiplierBadge();
        // Checked here as well, since this method can be called without StartLobbyReturnAnimation,
        // as ClaimGoldenTilesForTesting does.
        if (HideOffline())
            onComplete();
        else
            base.ActivateGoldenClaimSequence(onComplete);
    }

    public override void OnClaimingSequenceDone()
    {
        // Taps come back before the climb, while the lobby's callback waits until after it.
        ExplanationButton.CatchesTaps = true;
        ShowClimb().Forget();
    }

    public void SetStreakQuestFtueActive(bool active) => _streakQuestFtueActive = active;

    public void UpdateStreakMultiplierBadge()
    {
        var isShown = Quest.IsStreakQuestActive();
        if (isShown)
            _streakMultiplierBadge ??= StreakQuestLobbyPresentation.Create(_visualiser.StreakQuestCollectableAnchor);
        // Does nothing while there is no badge; an existing one is hidden when the streak quest no
        // longer runs.
        _streakMultiplierBadge?.Active = isShown;
        if (isShown)
            _streakMultiplierBadge!.SetValues(Quest.GetStreakQuestMultipliers(), Quest.GetStreakQuestMultiplierIndex());
    }

    protected override void ShowInactive()
    {
        if (Quest.ShouldShowLockedGoldenTile())
            _visualiser.ShowLocked().Forget();
        else
            base.ShowInactive();
    }

    protected override void OnExplanationButtonDown()
    {
        // The order matters: the tutorial flag blocks the tap altogether, then a running streak
        // quest opens its map, and only otherwise does the usual explanation open.
        if (_streakQuestFtueActive)
            return;
        if (Quest.IsStreakQuestActive())
            StreakQuestPopupFlow.RequestMap(Quest, _popups, _sequencer);
        else
            base.OnExplanationButtonDown();
    }

    [Template(LobbyIcons.Widgets + "LobbyTop/StreakQuest")]
    private static SceneObject Build()
    {
        var view = new LobbyScreenGoldenTileProgress();
        // Starts inactive, so nothing is seen until TryInitializeGoldenTileUI has decided what to
        // show.
        return new Slot("Golden tile quest") { Size = new(620, 170), MinSize = new(620, 170), Active = false, Content = [view.ExplanationButton, view] };
    }

    /// <summary>
    /// True tells the caller to stop and call onComplete itself. Taps are turned on again so that
    /// the button is not left dead when the widget returns.
    /// </summary>
    private bool HideOffline()
    {
        if (!_offline.IsOffline)
            return false;
        Owner.Active = false;
        ExplanationButton.CatchesTaps = true;
        return true;
    }

    private async Task ShowClimb()
    {
        try
        {
            // Without a badge there is nothing to wait for, and the sequence ends within the same
            // call.
            if (_streakMultiplierBadge != null)
                await _streakMultiplierBadge.PlayPendingLobbyAdvance(Quest.GetStreakQuestMultiplierIndex());
        }
        finally
        {
            // Where the lobby has gone, nothing waits for its queue any more.
            if (!IsDestroyed)
            {
                // Runs after a failed climb too, so the badge ends on the quest's present
                // multiplier and the lobby gets its callback either way.
                UpdateStreakMultiplierBadge();
                EndClaimingSequence();
            }
        }
    }
}

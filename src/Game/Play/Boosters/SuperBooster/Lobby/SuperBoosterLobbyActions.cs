using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

/// <summary>Has its turn when the player comes to the lobby.</summary>
public sealed class SuperBoosterLobbyStep(IActionSequencerService sequencer) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.SuperBooster;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new SuperBoosterShowPopupAction(priority, requestFrom, sequencer);
}

/// <summary>Lets the badge count what the level has brought.</summary>
public sealed class SuperBoosterBadgeStep : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.Badges;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new SuperBoosterBadgeAccumulationAction(priority);
}

/// <summary>Something that the super booster shows in the lobby. The lobby goes on however that ends.</summary>
public abstract class SuperBoosterLobbyAction(int priority) : GameAction(priority)
{
    protected ISuperBoosterAssetService Assets { get; private set; } = null!;

    protected SuperboosterService SuperBooster { get; private set; } = null!;

    [Inject]
    public void Inject(ISuperBoosterAssetService assets, SuperboosterService superBooster) => (Assets, SuperBooster) = (assets, superBooster);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget();
    }

    protected bool IsFeatureActive() => SuperBooster.IsFeatureActiveAndUnlocked();

    /// <returns>The pop-up to wait for, if there is one.</returns>
    protected abstract Task<IPopupView?> ShowView();

    protected async Task<IPopupView?> ShowFeaturePopup(RequestFrom requestFrom, bool disablePlayButton)
    {
        var shown = await Assets.ShowFeaturePopupAsync(requestFrom, disablePlayButton);
        if (!shown.IsSuccessful)
            return null;
        SignalBus.Get<FeaturePopupImpressionSignal>().Invoke(new(requestFrom, SuperBoosterConsts.SuperChameleon));
        return shown.SuccessValue;
    }

    private async Task Show()
    {
        try
        {
            if (await ShowView() is { } popup)
                await popup.WaitUntilClosed();
        }
        finally
        {
            Complete();
        }
    }
}

/// <summary>Lets the badge count the wins that it has not shown yet.</summary>
public sealed class SuperBoosterBadgeAccumulationAction(int priority) : SuperBoosterLobbyAction(priority), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Badge;

    public string EventName => SuperBoosterConsts.SuperChameleon;

    public bool HasNewVisualUpdate() => IsFeatureActive() && Assets.IsBadgeReady(out var badge) && badge.CanShow();

    protected override async Task<IPopupView?> ShowView()
    {
        if (IsFeatureActive() && Assets.IsBadgeReady(out var badge))
            await badge.UpdateViewWithAnimationAsync();
        return null;
    }
}

/// <summary>Shows the feature's page when the player has asked for it.</summary>
public sealed class SuperBoosterShowFeaturePopupAction(int priority, RequestFrom requestFrom) : SuperBoosterLobbyAction(priority)
{
    protected override Task<IPopupView?> ShowView() => ShowFeaturePopup(requestFrom, disablePlayButton: false);
}

/// <summary>Tells of each charge once, and shows the feature's page once ever.</summary>
public sealed class SuperBoosterShowPopupAction(int priority, RequestFrom requestFrom, IActionSequencerService sequencer)
    : SuperBoosterLobbyAction(priority), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Popup;

    public string EventName => SuperBoosterConsts.SuperChameleon;

    // Without the feature nothing is about to show, however new the player is.
    public override bool ShouldBlockFlow => IsFeatureActive() && (ShouldShowFeaturePopup || CanFeatureActivePopupShownAutomatic());

    // Before its theme has come the page would fail, and it has only this one turn.
    private bool ShouldShowFeaturePopup => Assets.HasTheme && CanFeaturePopupShowAutomatic();

    public static bool CanFeaturePopupShowAutomatic() => Preferences.Current.GetInt(SuperBoosterConsts.FeaturePopupShownKey) == 0;

    public static bool CanFeatureActivePopupShownAutomatic() => Preferences.Current.GetInt(SuperBoosterConsts.CanFeatureActivePopupShowKey) == 1;

    public bool HasNewVisualUpdate() => CanFeatureActivePopupShownAutomatic();

    protected override Task<IPopupView?> ShowView()
    {
        if (!IsFeatureActive())
            return Task.FromResult<IPopupView?>(null);
        if (CanFeatureActivePopupShownAutomatic())
        {
            Preferences.Current.Set(SuperBoosterConsts.CanFeatureActivePopupShowKey, 0);
            return Assets.ShowFeatureActivatedPopupAsync();
        }

        if (!ShouldShowFeaturePopup)
            return Task.FromResult<IPopupView?>(null);
        Preferences.Current.Set(SuperBoosterConsts.FeaturePopupShownKey, 1);
        return ShowFeaturePopup(requestFrom, disablePlayButton: sequencer.IsActiveActionsInSequence(SequenceKind.Lobby));
    }
}

/// <summary>Explains the charged booster before the first move of a level, if such a lesson is due.</summary>
public sealed class SuperBoosterLevelStartStep(SuperBoosterTutorialFlowService tutorials) : ILevelStartStep
{
    public IAction? CreateAction(int priority) => tutorials.IsTutorialActive(TutorialIdMap.SuperBoosterActivation)
        ? new SuperBoosterLevelStartTutorialAction(priority, TutorialIdMap.SuperBoosterActivation)
        : null;
}

/// <summary>Takes the player's input until a lesson is over.</summary>
public sealed class SuperBoosterLevelStartTutorialAction(int priority, string tutorialId) : GameAction(priority)
{
    private readonly Subscriptions _subscriptions = new();
    private TutorialFlowController<SuperBoosterTutorialFlowService> _tutorialFlowController = null!;

    [Inject]
    public void Inject(TutorialFlowController<SuperBoosterTutorialFlowService> tutorialFlowController) => _tutorialFlowController = tutorialFlowController;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (!_tutorialFlowController.TryTriggerTutorial(tutorialId))
        {
            Complete();
            return;
        }

        SignalBus.Get<EnableUserInputSignal>().Invoke(false);
        _subscriptions.On(SignalBus.Get<LobbyTutorialCompletedSignal>(), OnTutorialCompleted);
    }

    protected override void Dispose() => _subscriptions.Dispose();

    private void OnTutorialCompleted(string id)
    {
        if (id != tutorialId)
            return;
        SignalBus.Get<EnableUserInputSignal>().Invoke(true);
        Complete();
    }
}

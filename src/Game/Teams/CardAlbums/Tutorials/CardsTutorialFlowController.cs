using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Teams.CardAlbums.Tutorials;

/// <summary>Leads through the album's five steps. From the first on, the player can't leave its page.</summary>
public sealed class CardsTutorialFlowController(
    TutorialFlowController<CardsTutorialFlowService> flow, ICardsTutorialService cardsTutorial, IActionSequencerService sequencer, IMenuNavigationService navigation)
    : TutorialFlowControllerBase(sequencer)
{
    private const SequenceKind CardsTutorialSequenceKind = SequenceKind.Lobby | SequenceKind.Album;
    // A set opens at the tap that the second step asks for.
    private const float LongestWaitForSet = 10;

    private const string Step1 = "cards_ftue_step1";
    private const string Step2 = "cards_ftue_step2";
    private const string Step3 = "cards_ftue_step3";
    private const string Step4 = "cards_ftue_step4";
    private const string Step5 = "cards_ftue_step5";

    private static readonly Dictionary<string, CardsTutorialStepCompletePayload> StepPayloads = new()
    {
        [Step1] = new(3, "open_album"),
        [Step2] = new(4, "open_set"),
        [Step3] = new(5, "set_rewards_explanation"),
        [Step4] = new(6, "close_set_page"),
        [Step5] = new(7, "grand_reward_explanation"),
    };

    private Dictionary<string, IAsset> _tutorialAssets = [];
    private int _priority;
    private string _eventFtueStateKey = "";
    private string? _shownTutorialId;
    private bool _isUnderWay;

    // An album has ended. Until the next start each lesson ends with its first step, and stays due.
    private bool _tutorialEndRequested;

    public override void AbortTutorialSequence()
    {
        OnTutorialFailed();
        base.AbortTutorialSequence();
    }

    protected override void Subscribe() => Subscriptions
        .On(SignalBus.Get<ShowAlbumFtueSignal>(), TryShowCardsFtue)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepComplete)
        .On<CardsCancelFtueSignal>(OnEventEnd);

    private static void SendStepCompletedAnalytic(string tutorialId) => SignalBus.Get<CardsTutorialStepCompletedSignal>().Invoke(StepPayloads[tutorialId]);

    private void TryShowCardsFtue(ShowAlbumFtuePayload payload)
    {
        if (cardsTutorial.IsFtueShown(payload.EventFtueStateKey) || payload is not { TutorialIds: [var first, ..] ids, TutorialAssets: [_, ..] assets })
            return;

        // The album announces itself again when the player leaves the puzzles' page, which the first step may make them do.
        if (IsStepRunning || !IsSequenceEmpty())
            return;
        (_priority, _eventFtueStateKey, _isUnderWay) = (payload.Priority, payload.EventFtueStateKey, true);
        InitializeTutorialSequence(payload.FeatureUnlockSequence);
        InitializeTutorialAssetsMap(ids, assets);
        AddTutorialAction(first, first);
    }

    private void InitializeTutorialAssetsMap(IReadOnlyList<string> ids, IReadOnlyList<IAsset> assets) => _tutorialAssets = ids.Zip(assets).ToDictionary();

    private void AddTutorialAction(string tutorialId, string completionTutorialId) => AddTutorialAction(
        CardsTutorialSequenceKind,
        new CardsTutorialFlowStepAction(_priority, () => TryTriggerTutorialStep(_tutorialAssets.GetValueOrDefault(tutorialId), tutorialId), completionTutorialId, OnTutorialFailed));

    private void TryTriggerTutorialStep(IAsset? asset, string tutorialId)
    {
        _shownTutorialId = tutorialId;
        ShowStepCanvas(flow, asset, tutorialId);
    }

    private void OnStepComplete(string tutorialId, string description, string source)
    {
        if (!StepPayloads.ContainsKey(tutorialId))
            return;
        SendStepCompletedAnalytic(tutorialId);
        if (_tutorialEndRequested)
        {
            Finish();
            return;
        }

        switch (tutorialId)
        {
            case Step1:
                DeactivateNavigation();
                SignalBus.Get<CardsTutorialStartedSignal>().Invoke();
                AddTutorialAction(Step2, Step2);
                break;
            case Step2:
                var opening = new WaitForSignalAction(_priority, SignalBus.Get<SetFocusedSignal>());
                AddTutorialAction(CardsTutorialSequenceKind, opening);
                EndUnlessOver(opening).Forget();

                // One canvas holds the third and the fourth step.
                AddTutorialAction(Step3, Step4);
                break;
            case Step4:
                AddTutorialAction(Step5, Step5);
                break;
            case Step5:
                cardsTutorial.SetFtueShown(_eventFtueStateKey, true);
                Finish();
                break;
        }
    }

    // The tabs are locked meanwhile.
    private async Task EndUnlessOver(WaitForSignalAction opening)
    {
        await Wait.Seconds(LongestWaitForSet);
        if (opening is { IsCompleted: false, IsCancelled: false })
            AbortTutorialSequence();
    }

    private void OnTutorialFailed()
    {
        if (!_isUnderWay)
            return;
        Finish();
        SignalBus.Get<AbortTutorialSignal>().Invoke(_shownTutorialId);
    }

    private void OnEventEnd()
    {
        _tutorialEndRequested = true;
        ActivateNavigation();

        // No set of an ended album comes to the front any more, so a step that waits for one would hold the lobby's queue.
        if (_isUnderWay && !IsSequenceEmpty())
            AbortTutorialSequence();
    }

    private void Finish()
    {
        _isUnderWay = false;
        SignalBus.Get<CardsTutorialFinishedSignal>().Invoke();
        ActivateNavigation();
    }

    private void ActivateNavigation()
    {
        navigation.EnableSwipe();
        navigation.EnableMenuItems();
    }

    private void DeactivateNavigation()
    {
        navigation.DisableSwipe();
        navigation.DisableMenuItems();
    }
}

/// <summary>The album's canvases are due whenever its steps ask for them.</summary>
public sealed class CardsTutorialFlowService : AlwaysDueTutorialFlowService;

[RootInstaller]
public sealed class CardsTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CardsTutorialFlowService>();
        bind.Single<TutorialFlowController<CardsTutorialFlowService>>();
        bind.Single<CardsTutorialFlowController>().AsInterfaces();
    }
}

/*
 * Turns one album's signals into windows: taps on sets and cards open pop-ups, activation queues
 * the introduction in the lobby, and a complete set or album becomes a completion task. These
 * tasks share one list that is worked off by two routes, the lobby sequence started here and the
 * post-reward members, which end with OnPostRewardTaskComplete. Initialize has to come first,
 * because it fills the fields the handlers read and subscribes them. DeInitialize takes the
 * registration and subscriptions back and closes what is open.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.CardAlbums.Actions;
using Oravine.Game.Teams.CardAlbums.Tutorials;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Shows what belongs to one album beside its page: its introduction, the pop-ups of sets and cards, and the celebrations.</summary>
public sealed class AlbumViewController(
    IPopupService popupService, IActionSequencerService actionSequencerService, IPostRewardsRegistrationService postRewardsRegistrationService,
    IClaimableClientRewardsService claimableClientRewardsService, IConfigDefaultsService configDefaultsService, Container container,
    ICardsTutorialService cardsTutorialService, CardViewPool cardViewPool, IUIContainerService uiContainerService) : IPostClaimRewardHandler
{
    /// <summary>
    /// Holds waiting tasks and, until OnPostRewardTaskComplete removes them, those that have run.
    /// AddCompletionFlowTask needs both kinds to recognise a reward key it already has.
    /// </summary>
    private readonly List<AlbumMilestoneCompletionFlowTask> _activeCompletionFlowTasks = [];
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Apart from _subscriptions because these end as soon as an introduction has completed, while
    /// the others last until DeInitialize.
    /// </summary>
    private readonly Subscriptions _untilIntroduced = new();
    private readonly SinglePopup _setsHolderPopup = new();
    private readonly SinglePopup _cardItemPopup = new();
    private CardsAssetsController _assetsController = null!;
    private AlbumViewData _viewData = null!;
    private CardsLiveOpData _liveOpData = null!;
    private CardsTradingViewData _cardsTradingViewData = null!;
    private CancellationToken _cancellationToken;
    private string _eventId = "";

    public int Priority => configDefaultsService.GetClientDefault(CardsLiveOpConst.CardsPostRewardsPriority, 0);

    /// <summary>
    /// Each read starts another run over the list, since the property calls the method. Read it
    /// once and keep the task.
    /// </summary>
    public Task PostRewardTask => RunCompletionFlowTasksSequentially();

    public bool IsWindowComing => _activeCompletionFlowTasks.Exists(task => !task.HasRun);

    /// <summary>
    /// Read from the latest data each time, so a changed priority reaches sequences built after
    /// OnLiveOpDataUpdate, not those already queued.
    /// </summary>
    private int EventPriority => _liveOpData.Priority ?? 0;

    public void Initialize(
        string eventId, CardsAssetsController assetsController, AlbumViewData viewData, CardsLiveOpData liveOpData, CardsTradingViewData cardsTradingViewData,
        CancellationToken cancellationToken)
    {
        (_eventId, _assetsController, _viewData, _liveOpData) = (eventId, assetsController, viewData, liveOpData);
        (_cardsTradingViewData, _cancellationToken) = (cardsTradingViewData, cancellationToken);
        // Comes after the fields are set, as do the subscriptions below, because a handler may be
        // called from here on. Signals subscribed with eventId arrive for this album alone; taps
        // on sets and cards carry no album id, so their handlers check whether the item belongs to
        // this one.
        postRewardsRegistrationService.Register(this);
        _subscriptions
            .On(SignalBus.Get<SetIconClickedSignal>(), set => OnSetIconClickedAsync(set).Forget())
            .On<SetPopupCloseButtonClickedSignal>(_setsHolderPopup.Close)
            .On(SignalBus.Get<CardPopupOpenSignal>(), (card, color) => OnCardPopupOpen(card, color).Forget())
            .On<CardPopupCloseSignal>(_cardItemPopup.Close)
            .On(SignalBus.Get<CardsEventActivationSignal>(), eventId, _ => OnCardsEventActivation())
            .On(SignalBus.Get<AlbumSetCompletedSignal>(), eventId, OnSetComplete)
            .On(SignalBus.Get<AlbumCompletedSignal>(), eventId, OnAlbumComplete)
            .On(SignalBus.Get<AlbumViewDataInitializedSignal>(), eventId, RunCompletionTasksInSequencer);
    }

    public void SubscribeOnStart() => _subscriptions.On<ReturnToLobbySignal>(RunCompletionTasksInSequencer);

    public void DeInitialize()
    {
        // A completion loop under way is not stopped by this method. It ends when the token given
        // to Initialize is cancelled or no task is left to run.
        postRewardsRegistrationService.UnRegister(this);
        _subscriptions.Clear();
        _untilIntroduced.Clear();

        // Nobody would hear their close buttons any more.
        _cardItemPopup.Close();
        _setsHolderPopup.Close();
    }

    public void OnLiveOpDataUpdate(CardsLiveOpData liveOpData) => _liveOpData = liveOpData;

    /// <summary>
    /// The two views are read when the action is built, so a pop-up that opens while the action
    /// waits for its turn is not among them.
    /// </summary>
    public Task CloseOpenPopupsAndScreen() =>
        RunInTurn(SequenceKind.Lobby | SequenceKind.Album, new AlbumClosureAction(priority: 0, _cardItemPopup.View, _setsHolderPopup.View));

    public void RunCompletionTasksInSequencer() => RunCompletionTasksInSequencerAsync().Forget();

    /// <summary>Ends when all that is complete has been paid.</summary>
    public async Task RunCompletionTasksInSequencerAsync()
    {
        // Looks at the list again after each round, as a set can become complete while the
        // sequence runs. With two tasks waiting and a third arriving meanwhile, the first sequence
        // takes two and the next one takes the third. A task that has not run because its sequence
        // was cancelled is queued again.
        while (!_cancellationToken.IsCancellationRequested && _activeCompletionFlowTasks.FindAll(task => !task.HasRun) is { Count: > 0 } tasks)
        {
            var sequence = new ActionSequence { Priority = EventPriority, OutlastsLevel = true };
            tasks.ForEach(task => sequence.AddAction(new AlbumCompletionFlowAction(task, EventPriority)));
            await RunInTurn(SequenceKind.Lobby, sequence);
        }
    }

    // A task that came during the run stays: the album's own is announced only once.
    public void OnPostRewardTaskComplete() => _activeCompletionFlowTasks.RemoveAll(task => task.HasRun);

    private IAsset? Asset(string key) => _assetsController.GetCardsLiveOpAsset(key);

    /// <summary>
    /// Makes one task of an action's two endings. Cancelling counts as an end too, or the awaiting
    /// loop would hang for good. The handlers are attached before the action is queued, so even one
    /// that finishes at once is noticed.
    /// </summary>
    private Task RunInTurn(SequenceKind kinds, IAction action)
    {
        var over = new TaskCompletionSource();
        action.Completed += _ => over.TrySetResult();
        action.Cancelled += _ => over.TrySetResult();
        actionSequencerService.AddAction(kinds, action);
        return over.Task;
    }

    // Not before: starter packs that are granted while the album isn't active would reach no queue.
    private void OnCardsEventActivation()
    {
        // Each return to the lobby or departure from the daily puzzle queues the introduction
        // anew, until one sequence completes and clears both subscriptions.
        _untilIntroduced.On<ReturnToLobbySignal>(RunEventStartSequence).On<OnDailyPuzzleScreenDeselectedSignal>(RunEventStartSequence);
        RunEventStartSequence();
    }

    private void RunEventStartSequence()
    {
        var featureName = _liveOpData.FeatureName;
        // FtuePriority is added as long as this feature's FTUE has not been shown. The seasonal
        // pack and the tutorial get the raised value through sequence.Priority, while the
        // activation pop-up gets the plain EventPriority.
        var sequence = new ActionSequence { Priority = EventPriority + (cardsTutorialService.IsFtueShown(featureName) ? 0 : CardsLiveOpConst.FtuePriority) };
        sequence.Completed += _ => _untilIntroduced.Clear();
        sequence.AddAction(GetRelevantActivationPopupAction(_liveOpData));
        if (Asset(CardsLiveOpConst.SeasonalPack) is { } packPopup)
            sequence.AddAction(new CardsSeasonalPackPopupAction(packPopup, _liveOpData, _cancellationToken, sequence.Priority));
        actionSequencerService.AddAction(SequenceKind.Lobby, sequence);
        StartFtueFlow(sequence, sequence.Priority, featureName);
    }

    /// <summary>
    /// The unlock pop-up takes the place of the start action until it has been shown for this
    /// feature, so one sequence never holds both.
    /// </summary>
    private GameAction GetRelevantActivationPopupAction(CardsLiveOpData data) => cardsTutorialService.IsFeatureUnlockPopupShown(data.FeatureName)
        ? CardsEventStartAction.Of(data, Asset, _cancellationToken, EventPriority)
        : new CardsUnlockedPopupAction(Asset(CardsLiveOpConst.UnlockPopup), data.FeatureName, _eventId, _cancellationToken, EventPriority);

    /// <summary>
    /// Step names and assets travel as two lists in the same order, so equal indexes belong
    /// together. The lookup relies on CardsAssetsController having accepted the theme, which
    /// registers every tutorial asset.
    /// </summary>
    private void StartFtueFlow(ActionSequence sequence, int priority, string eventFtueStateKey)
    {
        var steps = CardsLiveOpConst.TutorialAssets;
        if (configDefaultsService.HasAlbumTutorial())
            SignalBus.Get<ShowAlbumFtueSignal>().Invoke(new(sequence, priority, [.. steps], [.. steps.Select(step => Asset(step)!)], eventFtueStateKey));
    }

    /// <summary>
    /// The signal comes again with every count of the cards, so repeats are expected here and
    /// dropped in AddCompletionFlowTask. The set must already be in the view data, as the indexer
    /// throws for an unknown id.
    /// </summary>
    private void OnSetComplete(AlbumSetCompleteSignalPayload payload)
    {
        var (album, set) = (payload.LiveOpData, _viewData.SetsData[payload.SetId]);
        AddCompletionFlowTask(new(album.RewardIdOf(set.SetId), set.Rewards, album, AlbumThemeImage: null, set, CompletionPopupType.SetCompleted, set.SetId));
    }

    private void OnAlbumComplete(CardsLiveOpData album)
    {
        var albumId = album.Analytics.AlbumId ?? "";
        if (Asset(CardsLiveOpConst.AlbumCompleteThemeImage) is { } theme)
            AddCompletionFlowTask(new(album.RewardIdOf(albumId), album.Config.GrandPrize, album, theme, SetViewData: null, CompletionPopupType.AlbumCompleted, albumId));
    }

    /// <summary>
    /// Keeps one task per reward key. A set counted as complete three times before its reward is
    /// claimed gives one task, and after the claim it gives none.
    /// </summary>
    private void AddCompletionFlowTask(AlbumCompletePopupData data)
    {
        var isKnown = claimableClientRewardsService.IsRewardAlreadyClaimed(data.RewardKey) || _activeCompletionFlowTasks.Exists(task => task.RewardKey == data.RewardKey);
        if (!isKnown && Asset(CardsLiveOpConst.CompletionPopupAsset) is { } popupAsset)
            _activeCompletionFlowTasks.Add(container.Create<AlbumMilestoneCompletionFlowTask>(popupAsset, data));
    }

    private async Task RunCompletionFlowTasksSequentially()
    {
        // Goes through a copy, because a set completed during an await adds to the list, and
        // changing a list inside its own foreach throws.
        foreach (var task in _activeCompletionFlowTasks.ToList())
            await task.RunTask();
    }

    private async Task OnSetIconClickedAsync(SetViewData set)
    {
        // Another album that waits for its turn hears the tap too.
        if (!_viewData.SetsData.ContainsValue(set))
            return;

        // Here and not in the tile: one that has outlived its album would block for good.
        uiContainerService.BlockInput();
        try
        {
            // The pictures are awaited before the pop-up is asked for, so it does not open on
            // empty cards. It gets all sets in order, together with the position of the tapped
            // one.
            await _setsHolderPopup.Show(async () =>
            {
                await CardViewPool.WaitForPictures(cardViewPool.Warmup(set));
                return await popupService.ShowAsync(Asset(CardsLiveOpConst.SetPopupAsset)!, new SetsHolderViewData(_viewData.SetsInOrder(), set.Position), _cancellationToken);
            });
        }
        finally
        {
            // Also reached when loading fails or is cancelled, so each BlockInput is matched by
            // one release.
            uiContainerService.DontBlockInput();
        }
    }

    /// <summary>
    /// Cards are compared by reference, as CardViewData defines no equality of its own. A card made
    /// with Copy is therefore not recognised and opens nothing.
    /// </summary>
    private Task OnCardPopupOpen(CardViewData card, Color color) => !_viewData.Cards.Contains(card)
        ? Task.CompletedTask
        : _cardItemPopup.Show(() => popupService.ShowAsync(Asset(CardsLiveOpConst.CardPopupAsset)!, new CardPopupViewData(card, color, _cardsTradingViewData), _cancellationToken));

    /// <summary>
    /// What Create returns is not ready for use until Initialize has been called.
    /// </summary>
    public sealed class Factory(Container container)
    {
        public AlbumViewController Create() => container.Create<AlbumViewController>();
    }
}

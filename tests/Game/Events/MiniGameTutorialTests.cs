using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.LiveOps;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Scripted;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Tests.Interface.Tutorials;

namespace Oravine.Game.Tests.Events;

public sealed class MiniGameTutorialTests : TutorialChainTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_merge_chain_goes_through_its_canvases_between_the_moves_on_its_board(bool skipsDragging)
    {
        StartMergeChain(CanvasOf("MergeChainStep1"));
        Game.Run(0.1);
        Assert.False(Menu.IsSwipeEnabled);
        DoStep("MergeChainStep1");
        Sequencer.ChangeSequenceKind(SequenceKind.MiniGame);
        SignalBus.Get<MergeChainGameInnerTutorialStartedSignal>().Invoke();
        if (skipsDragging)
            SignalBus.Get<MergeChainGameInnerTutorialSkipSignal>().Invoke();
        foreach (var step in skipsDragging ? new[] { 2, 4, 5 } : [2, 3, 4, 5])
            DoStep($"MergeChainStep{step}");
        SignalBus.Get<MergeChainCloseRewardMapSignal>().Invoke();
        DoStep("MergeChainStep6");

        Assert.Equal(skipsDragging ? "1 2 seen 4 5 6" : "1 2 seen 3 4 5 6", string.Join(' ', Heard).Replace("clicked MergeChainStep", ""));
        Assert.Equal(skipsDragging ? 5 : 6, Presses);
        AssertLobbyIsFree();
    }

    [Theory]
    [InlineData("unloadable")]
    [InlineData("no target")]
    [InlineData("offline")]
    [InlineData("abort")]
    public void A_merge_chain_that_breaks_off_frees_the_lobby(string reason)
    {
        if (reason == "no target")
            Game.ExpectError("TutorialObject cannot resolved with ID: nowhere");
        StartMergeChain(reason == "unloadable" ? Unloadable : CanvasOf([new CanvasStep("Words", reason == "no target" ? "nowhere" : Target) { Id = "MergeChainStep1" }]));
        Game.Run(0.5);
        if (reason == "offline")
            SignalBus.Get<OfflineModeChangedSignal>().Invoke(GameplayMode.Offline);
        if (reason == "abort")
            SignalBus.Get<AbortTutorialSignal>().Invoke(EventId);

        AssertLobbyIsFree();
        Assert.Empty(Heard);
    }

    [Fact]
    public void The_picking_game_has_seven_steps_on_three_canvases()
    {
        using var info = new Subscriptions().On(SignalBus.Get<PickingGameShowInfoTutorialSignal>(), EventId, () => Heard.Add("info"));
        StartPicking();
        DoStep("ftue_01");
        Sequencer.ChangeSequenceKind(SequenceKind.MiniGame);
        SignalBus.Get<PickingGameInnerTutorialStartedSignal>().Invoke();
        for (var step = 2; step <= 7; step++)
            DoStep($"ftue_0{step}");

        Assert.Equal(
            "shown 1, clicked 1, shown 2, clicked 2, shown 3, seen, clicked 3, shown 4, clicked 4, shown 5, clicked 5, shown 6, clicked 6, shown 7, clicked 7, info",
            string.Join(", ", Heard).Replace("ftue_0", ""));
        AssertLobbyIsFree();
    }

    [Fact]
    public void Going_offline_ends_the_picking_chain()
    {
        StartPicking();
        Game.Run(0.5);
        SignalBus.Get<OfflineModeChangedSignal>().Invoke(GameplayMode.Offline);

        AssertLobbyIsFree();
    }

    [Fact]
    public void Bingo_points_at_its_badge_and_then_teaches_three_steps_inside()
    {
        Listening.On(SignalBus.Get<BingoMergeTutorialStepSignal>(), EventId, step => Heard.Add($"{step.EventName.Split('_')[^1]} {step.Step}"));
        ((Button)Game.Find(Target)!).Clicked += () => SignalBus.Get<MiniGameBadgeClickedSignal>().Invoke(EventId);
        Assert.True(AskBingo(isLobby: true));
        DoStep("Bingo_Merge_FTUE_Lobby_Badge");
        Assert.False(AskBingo(isLobby: false, eventId: "another"));
        Assert.True(AskBingo(isLobby: false));
        Sequencer.ChangeSequenceKind(SequenceKind.MiniGame);
        foreach (var step in BingoMergeTutorialRequest.StepIds)
            DoStep(step);

        AssertLobbyIsFree();
        Assert.Equal(
            "impression 1, clicked 1, finished, seen, impression 2, clicked 2, impression 3, clicked 3, impression 4, clicked 4, finished", string.Join(", ", Heard));
    }

    [Theory]
    [InlineData("queued")]
    [InlineData("shown")]
    [InlineData("unloadable")]
    public void A_bingo_tutorial_that_breaks_off_tells_its_end_once(string when)
    {
        if (when == "unloadable")
            Game.ExpectError("Bingo FTUE canvas could not be loaded");
        AskBingo(isLobby: true, canvas: when == "unloadable" ? Unloadable : null);
        if (when != "queued")
            Game.Run(0.5);
        SignalBus.Get<BingoMergeCancelTutorialSignal>().Invoke(EventId);
        SignalBus.Get<BingoMergeCancelTutorialSignal>().Invoke(EventId);

        AssertLobbyIsFree();
        Assert.Equal(["finished"], Heard);
    }

    [Fact]
    public void Board_reveal_teaches_each_step_when_the_board_is_ready_and_once_for_all_events()
    {
        var board = new Board(key => CanvasOf(key));
        using var tutorial = BoardReveal(board);
        tutorial.ShowEntryTutorial(priority: 5);
        DoStep("MergeChainFTUE_Step_01");
        Sequencer.ChangeSequenceKind(SequenceKind.MiniGame);
        DoStep("MergeChainFTUE_Step_02");
        DoStep("MergeChainFTUE_Step_03");
        Game.Run(1);
        Assert.Equal((false, false, 1), (tutorial.IsBusy, tutorial.AreBoardTutorialsCompleted, board.CurrencyAmount));

        board.HasItems = true;
        tutorial.Evaluate(board);
        DoStep("MergeChainFTUE_Step_04");
        DoStep("MergeChainFTUE_Step_05");
        AssertLobbyIsFree();
        Assert.Equal(
            "shown 1, clicked 1, shown 2, clicked 2, shown 3, clicked 3, seen, shown 4, clicked 4, shown 5, clicked 5", string.Join(", ", Heard).Replace("BoardRevealStep", ""));
        using var next = BoardReveal(board);
        next.ShowEntryTutorial(priority: 5);
        Assert.Equal((true, false), (next.AreBoardTutorialsCompleted, next.IsBusy));
    }

    [Fact]
    public void A_board_step_that_fails_stays_due_and_is_tried_again_after_a_pause()
    {
        var board = new Board(_ => Unloadable);
        using var tutorial = BoardReveal(board);
        Sequencer.ChangeSequenceKind(SequenceKind.MiniGame);
        tutorial.Evaluate(board);
        Game.Run(7);

        Assert.Equal(2, Game.Logged.Count(line => line.Text.Contains("[TutorialAssetHandlerOTA] Failed to load")));
        Assert.Equal((false, 1), (tutorial.IsBusy, board.CurrencyAmount));
        AssertLobbyIsFree();
    }

    [Fact]
    public void A_cancelled_board_step_takes_its_canvas_along_and_stays_due()
    {
        using var tutorial = BoardReveal(new(key => CanvasOf(key)));
        tutorial.ShowEntryTutorial(priority: 5);
        Game.Run(0.5);
        tutorial.Cancel();

        AssertLobbyIsFree();
        Assert.False(Game.Get<TutorialsDataModel>().IsSeenFtue("merge_board_reveal_ftue_step_1"));
    }

    [Fact]
    public void A_scripted_game_lends_its_targets_for_one_showing()
    {
        var presenter = Game.Get<IDynamicMiniGameTutorialPresenter>();
        DynamicMiniGameTutorialTarget lent = new(Game.Find(Target), "lent"), taken = lent with { Id = Target };
        IDisposable Show(params DynamicMiniGameTutorialTarget[] targets) =>
            presenter.Show(TutorialCanvas.Build("Scripted", new CanvasStep("Own", "lent")), targets, "", null, "The script's words", () => Heard.Add("finished"));

        Assert.Equal($"Tutorial target ID is already in use: {Target}", Assert.Throws<InvalidOperationException>(() => Show(lent, taken)).Message);
        Assert.Throws<ArgumentException>(() => Show());
        Assert.Throws<ArgumentException>(() => Show(lent with { Target = new SceneObject() }));
        var session = Show(lent);
        Game.Run(0.5);
        session.Dispose();
        Show(lent);
        DoStep("The script's words");

        AssertLobbyIsFree();
        Assert.Equal(["finished"], Heard);
        Assert.Null(Game.Get<TutorialInjector>().GetTutorialObjectById("lent"));
    }

    private static void StartMergeChain(IAsset first) => SignalBus.Get<MergeChainGameShowTutorialSignal>().Invoke(new()
    {
        EventId = EventId, SequenceKind = SequenceKind.Lobby, OverridePriority = 10000,
        StepAction = new MergeChainGameShowTutorialGameAction(10000, "MergeChainFTUE_Step_01", first, EventId),
        TutorialAssets = Enumerable.Range(2, 5).ToDictionary(step => $"MergeChainFTUE_Step_0{step}", step => CanvasOf($"MergeChainStep{step}")),
    });

    private static void StartPicking() => SignalBus.Get<PickingGameShowTutorialSignal>().Invoke(new()
    {
        EventId = EventId, SequenceKind = SequenceKind.Lobby, StepAction = new PickingGameShowTutorialGameAction(0, "ftue_01", CanvasOf("ftue_01"), EventId),
        TutorialAssets = new Dictionary<string, IAsset> { ["ftue_02"] = CanvasOf("ftue_02", "ftue_03", "ftue_04"), ["ftue_03"] = CanvasOf("ftue_05", "ftue_06", "ftue_07") },
    });

    private bool AskBingo(bool isLobby, string eventId = EventId, IAsset? canvas = null)
    {
        var assets = new Board(key => canvas ?? CanvasOf(isLobby ? BingoMergeTutorialRequest.LobbyStepIds[0] : $"BingoMergeStep{key[^1]}"));
        var request = new BingoMergeTutorialRequest(eventId, assets, () => Heard.Add("finished"), isLobby);
        SignalBus.Get<BingoMergeShowTutorialSignal>().Invoke(request);
        return request.Accepted;
    }

    private IBoardRevealTutorialController BoardReveal(Board board)
    {
        var tutorial = Game.Get<BoardRevealTutorialFactory>()(EventId, board, board, () => true);
        tutorial.EvaluationRequested += () => tutorial.Evaluate(board);
        return tutorial;
    }

    private sealed class Board(Func<string, IAsset> canvasOf) : IMiniGameLiveOpAssetController, IMiniGameCurrencyController, IMergeChainTutorialConditions
    {
        public int CurrencyAmount { get; private set; }

        public bool HasItems { get; set; }

        public void AddCurrency(int amount) => CurrencyAmount += amount;

        public int CurrencyQueue => 0;

        public string? CurrencyType => null;

        public string? DynamicCurrencyName => null;

        public IReadOnlyList<IAsset> Assets => [];

        public IReadOnlyDictionary<string, IAsset> AssetsDictionary => new Dictionary<string, IAsset>();

        public void Initialize(MiniGameLiveOpData liveOpData, IMiniGameAnalyticsController miniGameAnalyticsController, MiniGameLiveOpDataModel miniGameLiveOpDataModel, bool shouldShowTutorial) { }

        public void Deinitialize() { }

        public void UseCurrency(int useAmount) => CurrencyAmount -= useAmount;

        public bool TryUseCurrency(int useAmount) => false;

        public bool TryGetAsset(string name, [NotNullWhen(true)] out IAsset? asset) => (asset = null) != null;

        public Task<IPopupView?> ShowPopup<T>(string key, T viewData, CancellationToken token) => Task.FromResult<IPopupView?>(null);

        public Task<IconView?> ShowIcon(IIconData viewData) => Task.FromResult<IconView?>(null);

        public Task HideIcon(string id) => Task.CompletedTask;

        public void UpdateAsset(IReadOnlyList<LiveOpThemeAssetData> assets) { }

        public Task<IReadOnlyDictionary<string, T>?> LoadAssets<T>(IReadOnlyCollection<string>? keys) where T : class => Task.FromResult<IReadOnlyDictionary<string, T>?>(null);

        public void ReleaseItems<T>(IEnumerable<T>? assets) where T : class { }

        public bool IsPopupOpen(string key) => false;

        public void ClosePopup(string key) { }

        public IReadOnlyDictionary<string, IAsset> GetTutorialAsset(List<string> assetKeys) => assetKeys.ToDictionary(key => key, canvasOf);

        public bool TryGetProducerUpgradeItem([NotNullWhen(true)] out object? item) => (item = HasItems ? this : null) != null;

        public bool TryGetSecondaryProducerActivator([NotNullWhen(true)] out object? item) => TryGetProducerUpgradeItem(out item);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MiniGames.Stages;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The screen on which the board is dug up, stage by stage.</summary>
public sealed class PickingGamePopupViewController : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>
{
    public const string PopupName = "gem_hunt_popup";
    public const string InfoPopupName = "gem_hunt_info_popup";

    private readonly Dictionary<string, Task> _breakTilesTasks = [];
    private readonly Subscriptions _lesson = new();
    private MiniGamePopupViewData? _data;
    private PickingGameViewData _pickingGameViewData = null!;
    private ILogger _logger = null!;
    private IObjectPool _objectPoolService = null!;
    private PickingGameTutorialFlowController _tutorials = null!;
    private bool _isInTutorial;

    public required MiniGameStageViewController StageViewController { get; init; }

    public required PickingGameBoardViewController BoardViewController { get; init; }

    public required PickingGameTutorialViewHandler TutorialViewHandler { get; init; }

    public required PickingGameCurrencyViewController CurrencyViewController { get; init; }

    public required TimerView Timer { get; init; }

    public ScenarioBase? OpenInfoPopupScenario { get; init; }

    public ScenarioBase? CloseInfoPopupScenario { get; init; }

    [Inject]
    public void Inject(ILogger logger, IObjectPool objectPoolService, PickingGameTutorialFlowController tutorials) =>
        (_logger, _objectPoolService, _tutorials) = (logger, objectPoolService, tutorials);

    public void Initialize(MiniGamePopupViewData data)
    {
        data.PopupName = PopupName;
        _data = data;
        _pickingGameViewData = data.BaseViewData as PickingGameViewData
            ?? throw new InvalidOperationException("Failed to initialize picking game popup: invalid view data");
        if (data.StageIndex < 0 || data.StageIndex >= _pickingGameViewData.BoardsConfig.Count || data.StageIndex >= data.StagesViewData.Stages.Count)
            throw new InvalidOperationException($"Failed to initialize picking game popup: invalid stage index {data.StageIndex}");

        SetUp(data).Forget(MiniGameUtils.LogTag);
        Subscriptions.Of(this)
            .On(SignalBus.Get<PickingGameTileRevealedSignal>(), data.Id, tile => OnTileRevealed(tile).Forget(MiniGameUtils.LogTag))
            .On(SignalBus.Get<MiniGameStageCompletedSignal>(), data.Id, stage => OnStageCompleted(stage).Forget(MiniGameUtils.LogTag));
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(data.Id, new(PopupName, data.ImpressionSource));
    }

    public override void Close()
    {
        if (_data is { Id.Length: > 0 })
            _objectPoolService.Cooldown(PickingGameUtils.GetBoardItemPoolId(_data.Id));
        base.Close();
    }

    public void OnCloseClicked() => Close();

    public void OnInfoOpenClicked()
    {
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_data!.Id, new(PopupName, _data.ImpressionSource, "info"));
        OpenInfoPopupScenario.ExecuteSafe();
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_data.Id, new(InfoPopupName, "InfoClicked"));
    }

    public void OnInfoCloseClicked()
    {
        CloseInfoPopupScenario.ExecuteSafe();
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_data!.Id, new(InfoPopupName, _data.ImpressionSource, ""));
    }

    protected override void OnDestroy()
    {
        _lesson.Clear();
        Timer.UnBindTimer();
        if (_data != null)
            SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_data.Id, new(PopupName, _data.ImpressionSource, ""));
    }

    private async Task SetUp(MiniGamePopupViewData data)
    {
        StageViewController.Initialize(data);
        CurrencyViewController.Initialize(data.Id, data.CurrencyAmount);
        await BoardViewController.Initialize(data.Id, data.StageIndex, _pickingGameViewData);

        // On a slow machine the board has arrived within one frame, and its slabs have no places yet.
        await Wait.Frames(1);
        if (IsDestroyed)
            return;
        Timer.BindTimer(data.TimeLeft);
        if (data is not { ShouldShowTutorial: true, IsFtueSeen: false } || !_tutorials.IsBoardAwaited)
            return;

        // A player who has found something here before needs no lesson, and what the lesson digs for may be gone.
        if (data.StageIndex == 0 && _pickingGameViewData.RevealedItemsId.Count == 0)
        {
            StartInnerTutorial();
            return;
        }

        _tutorials.AbortTutorialSequence();
        SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(data.Id);
    }

    private async Task OnTileRevealed(PickingGameTileRevealedPayload tile)
    {
        var key = $"{tile.X}_{tile.Y}";
        try
        {
            // In the tutorial the slab on top has played the break already.
            var breaking = BoardViewController.BreakTile(tile.X, tile.Y, tile.RevealedItemId, shouldAnimateBreak: !_isInTutorial);
            _breakTilesTasks[key] = breaking;
            await breaking;
        }
        catch (OperationCanceledException)
        {
            // The pop-up has gone.
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to break tile {key}: {e}", MiniGameUtils.LogTag);
        }
        finally
        {
            _breakTilesTasks.Remove(key);
        }
    }

    private async Task OnStageCompleted(MiniGameStageCompletedPayload stage)
    {
        var next = stage.StageIndex;
        if (next < 0 || next > _pickingGameViewData.BoardsConfig.Count || next > _data!.StagesViewData.Stages.Count)
        {
            _logger.Error($"Failed to complete stage: invalid stage index {next}", MiniGameUtils.LogTag);
            await CloseAsync();
            return;
        }

        try
        {
            await Wait.Until(() => _breakTilesTasks.Count == 0, DestroyToken);
            UncoverBoard();
            await BoardViewController.CompleteStage(next, stage.HasCompletedAllStages);
            if (!IsDestroyed)
                await StageViewController.CompleteStage(next, stage.HasCompletedAllStages);
        }
        catch (OperationCanceledException)
        {
            // The pop-up has gone.
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to complete board: {e}", MiniGameUtils.LogTag);
        }
    }

    private void StartInnerTutorial()
    {
        _isInTutorial = true;
        if (BoardViewController.GetItemForTutorial() is not { } items)
        {
            _logger.Error("Failed to get item for tutorial", MiniGameUtils.LogTag);
            EndInnerTutorial();
            SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(_data!.Id);
            return;
        }

        TutorialViewHandler.InitInnerTutorialSequence(_data!.Id, items);
        _lesson
            .On(SignalBus.Get<PickingGameShowInfoTutorialSignal>(), _data.Id, EndInnerTutorial)
            .On(SignalBus.Get<AbortTutorialSignal>(), _data.Id, UncoverBoard);
        SignalBus.Get<PickingGameInnerTutorialStartedSignal>().Invoke();
    }

    private void EndInnerTutorial()
    {
        _lesson.Clear();
        UncoverBoard();
        OpenInfoPopupScenario.ExecuteSafe();
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(_data!.Id, new(InfoPopupName, "Tutorial"));
    }

    /// <summary>Takes the lesson's copies away, so that the player meets the board itself.</summary>
    private void UncoverBoard()
    {
        TutorialViewHandler.DeactivateInnerTutorial();
        _isInTutorial = false;
    }
}

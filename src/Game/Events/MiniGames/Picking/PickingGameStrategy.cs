using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.MiniGames.Tutorials;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>
/// Things are buried under a board of tiles. A hammer breaks one tile, and what lies wholly open is a point for the stage.
/// </summary>
public sealed class PickingGameStrategy(MiniGameParts parts, IMiniGamesBalanceData balanceData, IObjectPool objectPool, ILogger logger) : IMiniGameStrategy
{
    private readonly Subscriptions _subscriptions = new();
    private IReadOnlyDictionary<string, PickingGameItemAsset>? _assets;
    private PickingGameConfigData _config = new(0, false, [], []);
    private PickingGameStateData _state = new();
    private List<string> _revealedItems = [];
    private int _currentStageIndex;
    private bool _isSubscribed;

    private string EventId => parts.EventId;

    private List<PickingGameStageData> Stages => _config.Stages ?? [];

    public bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState)
    {
        _currentStageIndex = miniGameState.StageIndex;
        try
        {
            var read = config?.ToObject<PickingGameConfigData>();
            var state = string.IsNullOrEmpty(miniGameState.MiniGameState) ? new() : JsonConvert.DeserializeObject<PickingGameStateData>(miniGameState.MiniGameState)!;
            var (isValid, reason) = PickingGameUtils.ValidateData(read, state, _currentStageIndex);
            if (!isValid)
            {
                logger.Error($"Data is not valid. Error: missing {reason}", MiniGameUtils.LogTag);
                return false;
            }

            (_config, _state) = (read!, state);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to initialize PickingGameConfigData: {e}", MiniGameUtils.LogTag);
            return false;
        }

        if (!_isSubscribed)
            Subscribe();
        return _isSubscribed = true;
    }

    public void Deinitialize()
    {
        _subscriptions.Clear();
        PickingGameUtils.RemovePickingGameObjectsFromPool(objectPool, EventId);
        parts.AssetController.ReleaseItems(_assets?.Values);
        _assets = null;
    }

    public MiniGameBaseViewData GetViewData() => new PickingGameViewData
    {
        RevealedItemsId = _revealedItems = GetAllRevealedItems(), BoardsConfig = Stages, BrokenTiles = _state.BrokenTiles, ItemsConfig = _config.Items ?? [],
        CanFinishCurrentStage = CanFinishCurrentStage(), UnclaimedRewards = parts.ProgressionController.UnclaimedRewards,
    };

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData() => new Dictionary<string, UnclaimedRewardsDataModel>();

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData() => new Dictionary<string, UnclaimedRewardsDataModel>();

    public async Task<bool> TryPreloadAssets()
    {
        _assets = await parts.AssetController.LoadAssets<PickingGameItemAsset>([.. (_config.Items ?? []).Select(item => item.Id)]);
        if (_assets != null)
            PickingGameUtils.AddPickingGameObjectsToPool(_assets, objectPool, EventId);
        return _assets != null;
    }

    public void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName) =>
        PickingGameUtils.AddMiniGameAnalytics(miniGameData, _config, _state, _currentStageIndex);

    public bool CanFinishCurrentStage() => Stages.ElementAtOrDefault(_currentStageIndex) is { } stage
        && parts.CurrencyController.CurrencyAmount >= PickingGameUtils.GetRemainingTileToRevealAllItems(stage.StageItemDataList, _config, _state.BrokenTiles) * _config.BaseMoveCost;

    private void Subscribe() => _subscriptions
        .On(SignalBus.Get<MiniGameShowTutorialSignal>(), EventId, ShowTutorial)
        .On(SignalBus.Get<MiniGamePopupClosedSignal>(), EventId, _ => UpdateIconIndicators(isImmediate: true))
        .On(SignalBus.Get<PickingGameTileClickedSignal>(), EventId, OnTileClicked)
        .On(SignalBus.Get<MiniGameCurrencyAddedSignal>(), EventId, _ => UpdateIconIndicators(isImmediate: false))
        .On(SignalBus.Get<MiniGameStageCompletedSignal>(), EventId, OnStageCompleted);

    private void OnTileClicked(PickingGameTileClickedPayload tile)
    {
        // The old board can still be tapped while it goes.
        if (tile.StageIndex < parts.ProgressionController.StageIndex)
            return;
        var broken = new PickingGameRevealedTileData(tile.X, tile.Y);
        if (_state.BrokenTiles.Contains(broken))
        {
            logger.Warning($"Tile {tile.X}_{tile.Y} is already broken", MiniGameUtils.LogTag);
            return;
        }

        if (parts.CurrencyController.CurrencyAmount < _config.BaseMoveCost)
        {
            SignalBus.Get<OutOfHammersCurrencyTriggerSignal>().Invoke();
            Report("out_of_hammers");
            return;
        }

        _state.BrokenTiles.Add(broken);
        parts.CurrencyController.UseCurrency(_config.BaseMoveCost);
        SetMiniGameState();
        var item = GetNewRevealedItem();
        SignalBus.Get<PickingGameTileRevealedSignal>().Invoke(EventId, new(tile.X, tile.Y, item));
        if (item == null)
            return;
        Report("action_progress");
        parts.ProgressionController.AddPoints(1);
    }

    private void OnStageCompleted(MiniGameStageCompletedPayload stage)
    {
        if (stage.StageIndex == _currentStageIndex)
            return;

        // The open pop-up still holds the old list, and empties it.
        (_currentStageIndex, _state.BrokenTiles, _revealedItems) = (stage.StageIndex, [], []);
        SetMiniGameState();
    }

    private void ShowTutorial(int priority)
    {
        if (parts.AssetController.GetTutorialAsset([MiniGameConst.PickingGameFtueStep1, MiniGameConst.PickingGameFtueStep2, MiniGameConst.PickingGameFtueStep3]) is not { } assets)
        {
            // Without its canvases there is nothing to teach with.
            SignalBus.Get<MiniGameTutorialSeenSignal>().Invoke(EventId);
            return;
        }

        var first = MiniGameConst.PickingGameFtueStep1;
        SignalBus.Get<PickingGameShowTutorialSignal>().Invoke(new()
        {
            EventId = EventId, EventSubType = parts.SubType, SequenceKind = SequenceKind.Lobby, TutorialAssets = assets, OverridePriority = priority,
            StepAction = new PickingGameShowTutorialGameAction(priority, first, assets.GetValueOrDefault(first), EventId),
        });
    }

    private void UpdateIconIndicators(bool isImmediate) => SignalBus.Get<PickingGameUpdateIndicatorsSignal>().Invoke(
        EventId, new(CanFinishCurrentStage(), parts.ProgressionController.UnclaimedRewards, isImmediate));

    private string? GetNewRevealedItem()
    {
        var (known, revealed) = (_revealedItems, GetAllRevealedItems());
        _revealedItems = revealed;
        return revealed.Find(item => !known.Contains(item));
    }

    private List<string> GetAllRevealedItems()
    {
        if (Stages.ElementAtOrDefault(_currentStageIndex) is { } stage)
            return [.. (stage.StageItemDataList ?? []).Where(IsRevealed).Select(item => item.UniqueId)];

        logger.Error("Invalid stage index or stages configuration", MiniGameUtils.LogTag);
        return [];
    }

    private bool IsRevealed(PickingGameStageItemData item)
    {
        if (PickingGameUtils.KindOf(item, _config) is { } kind)
            return PickingGameUtils.HasItemRevealed(item, kind, _state.BrokenTiles);
        logger.Error($"Failed to find item data for item {item.Id}", MiniGameUtils.LogTag);
        return false;
    }

    private void SetMiniGameState()
    {
        try
        {
            balanceData.SetMiniGameState(EventId, JsonConvert.SerializeObject(_state));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to set mini game state: {e}", MiniGameUtils.LogTag);
        }
    }

    private void Report(string eventName) => SignalBus.Get<MiniGameReportEventSignal>().Invoke(EventId, new() { Event = eventName });
}

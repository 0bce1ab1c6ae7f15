/*
 * Runs one cave event: its configuration, its saved state and its connections to the rest of the
 * game. TryInitializeData has to come first; it reads both, prepares the draw and subscribes to
 * the signals that drive play. GetViewData then gives the icon and the pop-up a view onto the same
 * list of open tiles that play adds to. Changes to _state are stored through PersistState, and
 * Deinitialize releases the subscriptions and helpers.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>
/// Bombs open the tiles of a square board. Each hides something of the stage's pool, the last one the grand prize, which
/// ends the stage.
/// </summary>
public sealed partial class CaveGameStrategy(
    MiniGameParts parts, ICaveSelectionController selectionController, IMiniGamesBalanceData balanceData, IOfflineService offlineService,
    TutorialsDataModel tutorialsDataModel, ILogger logger, ICaveTooltipOverrideProviderFactory tooltipProviderFactory,
    CaveImmediateExpeditionRewardProvider immediateRewardProvider, ICaveAnalyticsDataProvider analytics, CaveRevealStateController revealStateController) : IMiniGameStrategy
{
    /// <summary>
    /// Keyed by the tile's reward id, which the rewards controller builds in the same way. It is
    /// kept in memory only and is not part of the saved state.
    /// </summary>
    private readonly Dictionary<string, UnclaimedRewardsDataModel> _tileRewards = [];
    private readonly Subscriptions _subscriptions = new();
    private CaveConfigData _config = new(0, []);
    private CaveStateData _state = new();
    /// <summary>
    /// The view handed out last, so that the next board can be put into it.
    /// </summary>
    private CaveViewData? _lastViewData;
    private CaveInfoPopupController? _infoPopupController;
    private ICaveTooltipOverrideProvider? _tooltipProvider;
    /// <summary>
    /// Stays -1 until a tile is opened by this instance; it is not restored from the saved state.
    /// </summary>
    private int _lastRevealedTileIndex = -1;
    private bool _isLastCurrencyUsePending;
    /// <summary>
    /// Lets TryInitializeData run again without a second set of handlers, which would handle each
    /// tap twice.
    /// </summary>
    private bool _isSubscribed;

    public bool ShouldStayActiveAfterCompletion => true;

    public bool ShouldHideIconImmediately => true;

    private IMiniGameCurrencyController Currency => parts.CurrencyController;

    private string EventId => parts.EventId;

    private List<CaveStageConfig> Stages => _config.Stages ?? [];

    public static string GetFeatureName() => CaveConst.FeatureName;

    /// <summary>
    /// May be called again on a running cave: configuration, state and draw are renewed, while the
    /// info page, the tooltip and the subscriptions are made once and kept until Deinitialize. An
    /// unreadable configuration or state is logged and gives false before any of these are touched.
    /// </summary>
    public bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState)
    {
        try
        {
            _config = WithEndStage(config?.ToObject<CaveConfigData>() ?? throw new InvalidDataException("There is no configuration"));
            _state = string.IsNullOrEmpty(miniGameState.MiniGameState) ? new() : JsonConvert.DeserializeObject<CaveStateData>(miniGameState.MiniGameState)!;
        }
        catch (Exception e)
        {
            logger.Error($"Failed to initialize CaveConfigData: {e}", CaveConst.LogTag);
            return false;
        }

        // The pool indexes of the tiles already open go along, so that a resumed board is drawn
        // with them in view and not as a new one.
        selectionController.Initialize(PoolOf(miniGameState.StageIndex), _state.RevealedTiles.Select(tile => tile.PoolIndex));
        if (_infoPopupController == null)
        {
            _infoPopupController = new(EventId, parts.AssetController);
            _infoPopupController.Initialize();
        }

        if (_tooltipProvider == null)
        {
            _tooltipProvider = tooltipProviderFactory.Create(
                Currency, parts.AssetController, (IMiniGameStagesController)parts.ProgressionController, EventId, parts.ShouldShowTutorial);
            _tooltipProvider.Initialize();
        }

        if (!_isSubscribed)
            Subscribe();
        return _isSubscribed = true;
    }

    /// <summary>
    /// Clears the helpers and the flag, so that a later TryInitializeData builds and subscribes
    /// them anew. Analytics are ended only if they had been started.
    /// </summary>
    public void Deinitialize()
    {
        _infoPopupController?.Deinitialize();
        _tooltipProvider?.Deinitialize();
        (_infoPopupController, _tooltipProvider) = (null, null);
        if (!_isSubscribed)
            return;
        _isSubscribed = false;
        analytics.Deinitialize();
        _subscriptions.Clear();
    }

    public MiniGameBaseViewData GetViewData()
    {
        // 0 means not drawn yet. The seed is saved at once, so that the board keeps its look when
        // the cave is loaded again.
        if (_state.TileSeed == 0)
        {
            _state.TileSeed = DrawSeed();
            PersistState();
        }

        // Until a view has been asked for, the expedition's provider is not told the name of this
        // cave's bombs.
        immediateRewardProvider.SetCurrencyName(Currency.DynamicCurrencyName);
        // A stage index without a stage and the closing stage without a board both count as a
        // completed event. The stage list is a copy, but the list of open tiles is the state's
        // own.
        return _lastViewData = new()
        {
            IconContainerType = IconContainerType.MetaLeftTop, BaseMoveCost = _config.BaseMoveCost, TileSeed = _state.TileSeed, RevealedTiles = _state.RevealedTiles,
            GrandPrizeFound = _state.GrandPrizeFound, IsEventCompleted = CurrentStage is not { BoardDimensions: > 0 }, Stages = [.. Stages],
            CaveCurencyName = Currency.DynamicCurrencyName, CurrencyController = Currency, HasSeenPopup = _state.HasSeenPopup,
            ShouldShowInfoPopupFtue = parts.ShouldShowTutorial && !tutorialsDataModel.GetMetaData(CaveConst.FeatureName, CaveConst.CaveInfoPopupFtueShown, defaultValue: false),
        };
    }

    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData() => new Dictionary<string, UnclaimedRewardsDataModel>();

    /// <summary>
    /// The live dictionary, not a copy: a caller that waits has to copy what it needs, as tiles may
    /// be added meanwhile.
    /// </summary>
    public IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData() => _tileRewards;

    public Task<bool> TryPreloadAssets() => Task.FromResult(true);

    /// <summary>
    /// Spending is given the reason "cave_tile" and earning "cave"; both name the last opened tile
    /// as their source. Other events, apart from the two of the badge, are left as they are.
    /// </summary>
    public void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName)
    {
        if (eventName is MiniGameConst.BadgeInEventName or MiniGameConst.BadgeClickedEventName)
            miniGameData["page_name"] = "cave";
        if (eventName is not (MiniGameConst.SpentEventName or MiniGameConst.EarnedEventName))
            return;
        miniGameData["reason"] = eventName == MiniGameConst.SpentEventName ? "cave_tile" : "cave";
        miniGameData["source"] = _lastRevealedTileIndex;
        miniGameData["source_type"] = "tile_index";
    }

    /// <summary>
    /// Stages 0, 1 and 2 with boards get a stage 3 with side 0, which GetViewData takes as the
    /// completed cave. A missing or empty list, or one that already ends without a board, is left
    /// unchanged. The new list keeps the original one intact.
    /// </summary>
    private static CaveConfigData WithEndStage(CaveConfigData config) =>
        config.Stages is [.., { BoardDimensions: not 0 } last] stages ? config with { Stages = [.. stages, new(last.StageIndex + 1, 0, [])] } : config;

    /// <summary>
    /// Starts at 1, because 0 marks a seed that has not been drawn.
    /// </summary>
    private static int DrawSeed() => Dice.Apart.Next(1, int.MaxValue);

    private List<CaveRewardEntry> PoolOf(int stageIndex) => StageAt(stageIndex)?.RewardsPool ?? [];

    /// <summary>
    /// Searches by the stage's own index and not by its place in the list; null if none has it.
    /// </summary>
    private CaveStageConfig? StageAt(int stageIndex) => Stages.Find(stage => stage.StageIndex == stageIndex);

    private void Subscribe()
    {
        analytics.Initialize(parts.LiveOpData, parts.ProgressionController, Currency);
        _subscriptions
            .On(SignalBus.Get<CaveTileClickedSignal>(), EventId, OnTileClicked)
            .On(add => revealStateController.AllRevealsCompleted += add, remove => revealStateController.AllRevealsCompleted -= remove, OnAllRevealsCompleted)
            .On(SignalBus.Get<CaveScreenOpenedSignal>(), EventId, _ => OnScreenOpened())
            .On(SignalBus.Get<MiniGameStageCompletedSignal>(), EventId, OnStageCompleted)
            .On(SignalBus.Get<MiniGameCurrencyAddedSignal>(), EventId, _ => SignalBus.Get<CaveCurrencyUpdatedSignal>().Invoke(EventId, Currency.CurrencyAmount));
    }

    /// <summary>
    /// A failure is logged and play goes on with the state in memory. Each call writes the whole
    /// state, so a later one that succeeds makes up for it.
    /// </summary>
    private void PersistState()
    {
        try
        {
            balanceData.SetMiniGameState(EventId, JsonConvert.SerializeObject(_state));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to persist Cave state: {e}", CaveConst.LogTag);
        }
    }
}

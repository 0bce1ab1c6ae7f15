using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.LiveOp;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Harness.Merge;

/// <summary>
/// A merge chain or board-reveal event in its real frame, but without views: what those would show in time, it reports at once.
/// It pays and stores like the event itself, so a test can follow a whole run.
/// </summary>
public sealed class MergeEventRun : IMergeBoard, IDisposable
{
    private readonly TestGame _game;
    private readonly MiniGameLiveOpData _data;
    private readonly MiniGameLiveOpController _frame;
    private readonly Subscriptions _subscriptions = new();
    private readonly Queue<(MergeGameEntity Item, bool IsDelivered)> _arriving = new();
    private readonly Queue<int> _opening = new();
    private bool _isOutOfEnergy;

    public MergeEventRun(TestGame game, MiniGameLiveOpData data)
    {
        (_game, _data) = (game, data);
        Assets = new();
        _frame = game.Services.Create<MiniGameLiveOpController>(Assets);
        IsPlayable = _frame.TryToUpdatedData(data);
        if (!IsPlayable)
            return;
        View = (MergeChainGameViewData)_frame.GetViewData()!.BaseViewData;
        IsActive = View.SecondaryProducerIsActive;
        _subscriptions.On(SignalBus.Get<SecondaryProducerStateChangedSignal>(), Id, state => IsActive = state.IsActive);

        var actions = Controller.MergeGameEngineActions;
        actions.EntitiesMerged += merge => _arriving.Enqueue((merge.Result, false));
        actions.EntityProduced += produce => _arriving.Enqueue((produce.ProducedEntity, true));
        actions.EntityReleasedFromQueue += item => _arriving.Enqueue((item, true));
        actions.SecondaryProducerItemProduced += item => _arriving.Enqueue((item, true));
        actions.EntitiesSpawned += spawn => spawn.SpawnedEntities.ToList().ForEach(item => _arriving.Enqueue((item, false)));
        actions.AreaRevealed += _opening.Enqueue;
        actions.OutOfEnergyAlert += _ => _isOutOfEnergy = true;
    }

    /// <summary>Whether the definition and the stored state could be used.</summary>
    public bool IsPlayable { get; }

    public MergeChainGameViewData View { get; } = null!;

    public RecordingAssets Assets { get; }

    public string Id => _data.EventId;

    public IMergeGameEngineController Controller => View.MergeGameEngineController;

    public IMergeGameQueueController Queue => View.QueueController;

    public int CurrencyAmount => View.CurrencyController.CurrencyAmount;

    public int SelectedMultiplier => View.MultiplierProvider.SelectedMultiplier;

    public string? FeedItemId => View.Config.SecondaryProducerConfig.FeedItemId;

    public bool IsActive { get; private set; }

    public bool IsCompleted => _frame.IsCompletedAllStages;

    public void Open()
    {
        Controller.SetEngineActive(true);
        Queue.SetActive(true);
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(Id, new(MergeChainLiveOpConst.Popups.MainPopup, null));
        SignalBus.Get<MergeBoardOpenedSignal>().Invoke(Id);
        _game.Step();
        Settle();
    }

    /// <summary>Closes the board, which pays what was claimed.</summary>
    public void Close()
    {
        Controller.SetEngineActive(false);
        Queue.SetActive(false);
        SignalBus.Get<MergeBoardClosedSignal>().Invoke(Id, LiveOpConst.XClicked);
        _frame.HandlePopupClose().Forget();
    }

    /// <summary>The end date has come.</summary>
    public void End() => _frame.HandleEndEvent(_data).Forget();

    public bool Refresh(MiniGameLiveOpData data) => _frame.TryToUpdatedData(data);

    public void TapProducer()
    {
        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(Id, new ClickData(MergeChainGameUtils.GetMainProducerPosition(View.Config), ClickSource.Player));
        Settle();
    }

    public void TapSecondaryProducer()
    {
        SignalBus.Get<MergeGameEngineSignals.SecondaryProducerTap>().Invoke(Id);
        Settle();
    }

    public void ReleaseFromQueue()
    {
        SignalBus.Get<MergeGameEngineSignals.QueueRelease>().Invoke(Id);
        Settle();
    }

    /// <summary>The free items with this id, oldest first.</summary>
    public List<MergeGameEntity> Find(string itemId) =>
        Controller.Query.GetAllItemsEntities(item => MergeGameItemAvailability.IsAvailable(item) && item.hasItemId && item.itemId.Id == itemId);

    /// <summary>Merges the two oldest with this id.</summary>
    public void Merge(string itemId)
    {
        if (Find(itemId) is not [var first, var second, ..])
            throw new InvalidOperationException($"There are no two {itemId} to merge");
        SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(Id, new DragData(first.position.Position, null));
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(Id, new DragData(first.position.Position, second.position.Position));
        Settle();
    }

    public void Collect(string itemId)
    {
        SignalBus.Get<MergeGameEngineSignals.DoubleClick>().Invoke(Id, Find(itemId)[0].position.Position);
        Settle();
    }

    /// <summary>Does what the views do when all their animations have ended.</summary>
    public void Settle()
    {
        while (_arriving.TryDequeue(out var arrived))
        {
            SignalBus.Get<MergeGameElementCreatedSignal>().Invoke(Id, arrived.Item);
            if (arrived.IsDelivered)
                SignalBus.Get<MergeGameSaveOrdersSignal>().Invoke(Id, arrived.Item);
        }

        while (_opening.TryDequeue(out var area))
            SignalBus.Get<MergeGameEngineSignals.AreaRevealAnimationFinished>().Invoke(Id, area);
        SignalBus.Get<MergeGameEngineSignals.SettleBoardAnimations>().Invoke(Id);
        if (!_isOutOfEnergy)
            return;
        _isOutOfEnergy = false;
        View.OnOutOfEnergy();
        View.MultiplierProvider.SetMaxMultiplier(CurrencyAmount);
    }

    /// <summary>The board closes before what is in the air has landed: its orders are stored, and nobody hears of them.</summary>
    public void LoseArrivals()
    {
        while (_arriving.TryDequeue(out var arrived))
            SignalBus.Get<MergeGameSaveOrdersSignal>().Invoke(Id, arrived.Item);
        _opening.Clear();
    }

    public void Dispose()
    {
        _subscriptions.Dispose();
        _frame.Deinitialize();
    }

    /// <summary>Looks that can't be loaded, and pop-ups that are only counted.</summary>
    public sealed class RecordingAssets : IMiniGameLiveOpAssetController
    {
        /// <summary>What was to be shown, with its data.</summary>
        public List<(string Key, object? Data)> Popups { get; } = [];

        /// <summary>A pop-up that fails to open gives none.</summary>
        public bool CanShow { get; set; } = true;

        public IReadOnlyList<IAsset> Assets => [];

        public IReadOnlyDictionary<string, IAsset> AssetsDictionary { get; } = new Dictionary<string, IAsset>();

        public bool TryGetAsset(string name, [NotNullWhen(true)] out IAsset? asset) => (asset = null) != null;

        public Task<IPopupView?> ShowPopup<T>(string key, T viewData, CancellationToken token = default)
        {
            Popups.Add((key, viewData));
            return Task.FromResult<IPopupView?>(CanShow ? new OpenPopup() : null);
        }

        public Task<IconView?> ShowIcon(IIconData viewData) => Task.FromResult<IconView?>(null);

        public Task HideIcon(string id) => Task.CompletedTask;

        public void UpdateAsset(IReadOnlyList<LiveOpThemeAssetData> assets) { }

        public Task<IReadOnlyDictionary<string, T>?> LoadAssets<T>(IReadOnlyCollection<string>? keys) where T : class => Task.FromResult<IReadOnlyDictionary<string, T>?>(null);

        public void ReleaseItems<T>(IEnumerable<T>? assets) where T : class { }

        public bool IsPopupOpen(string key) => false;

        public void ClosePopup(string key) { }

        public IReadOnlyDictionary<string, IAsset>? GetTutorialAsset(List<string> assetKeys) => null;
    }

    private sealed class OpenPopup : PopupViewBase;
}

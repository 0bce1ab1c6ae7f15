using System.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Harness.Merge;

/// <summary>
/// The game around a merge board, in its smallest form: energy, a multiplier, producers, areas and saving. The gallery and the tests
/// play on it. Call <see cref="Tick"/> once a frame, and dispose it when the board is closed for good.
/// </summary>
public sealed partial class MergeBoardHost : IMergeBoard, IDisposable
{
    private readonly MergeBoardDocument _document;
    private readonly string? _file;
    private readonly Subscriptions _subscriptions = new();
    private MergeBoardState _state = new();

    /// <param name="id">Keeps boards that are open at once apart.</param>
    /// <param name="file">Where the board is stored, and goes on from when it is opened again.</param>
    public MergeBoardHost(MergeBoardDocument document, ILogger logger, string id = "merge", string? file = null)
    {
        (_document, _file, Id) = (document, file, id);
        Controller = new MergeGameEngineController(logger, this, this);
        Load();
        Start();
    }

    /// <summary>A figure beside the board has changed: energy, multiplier, tier, queue, taps or areas.</summary>
    public event Action? Changed;

    public string Id { get; }

    public IMergeGameEngineController Controller { get; }

    /// <summary>Null on a board without one.</summary>
    public IMergeGameQueueController? Queue { get; private set; }

    /// <summary>How many taps the secondary producer still gives.</summary>
    public int SecondaryTaps => _state.SecondaryTaps;

    public int RevealedAreas => _state.RevealedAreas;

    /// <summary>The text of the board as it is stored now.</summary>
    public string? StoredSnapshot => _state.Snapshot;

    public static void Tick() => SignalBus.Get<MergeGameEngineSignals.Tick>().Invoke();

    /// <summary>Taps the producer beside the board.</summary>
    public void TapProducer()
    {
        if (Controller.Query.GetProducerEntities(producer => !producer.isOnBoard).FirstOrDefault() is { } producer)
            SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(Id, new ClickData(producer.position.Position, ClickSource.Player));
    }

    public void TapSecondaryProducer() => SignalBus.Get<MergeGameEngineSignals.SecondaryProducerTap>().Invoke(Id);

    public void ReleaseFromQueue() => SignalBus.Get<MergeGameEngineSignals.QueueRelease>().Invoke(Id);

    public void RevealNextArea() => SignalBus.Get<MergeGameEngineSignals.RevealNextArea>().Invoke(Id);

    public void AddEnergy(int amount)
    {
        _state.Energy += amount;
        Save();
    }

    public void ChooseNextMultiplier()
    {
        _state.Multiplier = _state.Multiplier >= Multipliers[^1] ? 1 : _state.Multiplier * 2;
        Save();
    }

    /// <summary>Stores what the last moments have changed, and ends the board.</summary>
    public void Dispose()
    {
        Controller.SetEngineActive(false);
        Controller.Deinitialize();
        _subscriptions.Dispose();
    }

    private void Start()
    {
        if (_document.HasQueue)
        {
            Queue = new MergeGameQueueController();
            Queue.Restore(_state.Queue);
            Queue.SetActive(true);
        }

        var actions = Controller.MergeGameEngineActions;
        actions.AreaRevealed += index => _state.RevealedAreas = index;
        actions.ProducerItemConsumed += Feed;
        actions.SimulationEnded += () => Changed?.Invoke();
        _subscriptions.On(SignalBus.Get<SaveMergeEngineSnapshotSignal>(), Id, Save);

        Controller.Initialize(CreateData(), this);
        if (Controller.EngineAnalyticsDataProvider == null)
            return;

        Controller.EngineConfig.RandomizeProducerOutputs = _document.RandomizeProducerOutputs;
        Controller.EngineConfig.SelectProducerBeforeProducing = _document.SelectProducerBeforeProducing;
        Controller.EngineConfig.IsProducerHintEnabled = true;
        Controller.SetEngineActive(true);
    }

    private MergeGameEngineData CreateData()
    {
        var items = new ItemDataProvider(_document.Items);
        return new MergeGameEngineData
        {
            Id = Id,
            EngineSnapshot = _state.Snapshot,
            Items = _document.Items,
            Board = _document.Board,
            Chains = _document.Chains,
            ProducersByOutputItemId = _document.ProducersByOutputItemId,
            ExtraEntities =
            [
                .. _document.Beside.Select(beside => new CreateEntityParams(
                    CellType.Free, new BoardElementPosition(beside.Row, beside.Column), items.GetBoardItemData(beside.ItemId), IsOnBoard: false, SourceEntityId: 0)),
            ],
            QueueController = Queue,
            SecondaryProducerProvider = _document.SecondaryProducer == null ? null : this,
            ProducerTierProvider = this,
            RevealedAreaCount = _state.RevealedAreas,
            AppliedBoardScrollRows = _state.AppliedScrollRows,
            BoardScrollRowsPerArea = _document.ScrollRowsPerArea,
        };
    }

    private void Load()
    {
        _state.Energy = _document.Energy;
        if (_file != null && File.Exists(_file))
            _state = AtomicFile.Read(_file, content => Json.Read<MergeBoardState>(Encoding.UTF8.GetString(content))!) ?? _state;
    }

    private void Save()
    {
        // Items go from the board into the queue and back, so the two are stored together. A board that did not come up replaces nothing.
        if (Controller.EngineAnalyticsDataProvider != null && Controller.GetSnapshotAsString() is { } snapshot)
        {
            _state.Snapshot = snapshot;
            _state.Queue = Queue?.GetState();
            _state.AppliedScrollRows = Controller.AppliedBoardScrollRows;
        }

        if (_file != null)
            AtomicFile.Write(_file, Encoding.UTF8.GetBytes(Json.Write(_state)));
        Changed?.Invoke();
    }
}

/// <summary>All that is stored of a board, in one piece.</summary>
public sealed class MergeBoardState
{
    public string? Snapshot { get; set; }

    public QueueStateData? Queue { get; set; }

    public int AppliedScrollRows { get; set; }

    public int RevealedAreas { get; set; }

    public int Energy { get; set; }

    public int Multiplier { get; set; } = 1;

    public int SecondaryTaps { get; set; }

    public int ProducerTaps { get; set; }
}

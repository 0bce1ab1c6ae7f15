/*
 * Carries a board between the running engine and its stored form, and decides when storing is due.
 * The end of a simulation only sets a flag; the SaveChanges loop looks at it every 0.7 seconds and
 * raises a signal with the engine's id. The signal holds no data, so whoever stores the board
 * fetches it through GetSnapshotAsString or GetSnapshotAsBytes. Writing and reading share the same
 * serializer options. Failures in the instance methods are logged and become null, while the
 * static DeserializeSnapshot lets them through.
 */
using MessagePack;
using MessagePack.Resolvers;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Merge.Rules.Snapshots;

/// <summary>Turns a board into text and back, and asks its game to store it: at most once in 0.7 seconds, and never without a change.</summary>
public sealed class MergeEngineSnapshotProvider
{
    private const double SecondsBetweenSaves = 0.7;

    /// <summary>
    /// The entity formatter is asked first and the standard resolver covers all other types. Texts
    /// already stored were written this way, so a change here affects whether they can be read.
    /// </summary>
    private static readonly MessagePackSerializerOptions SerializerOptions = MessagePackSerializerOptions.Standard.WithResolver(
        CompositeResolver.Create([new MergeGameEntityFormatter()], [StandardResolver.Instance]));

    private readonly IMergeGameEngineController _engineController;
    private readonly IMergeGameEngineActions _engineActions;
    private readonly ILogger _logger;
    private readonly CancellationTokenSource _end = new();
    /// <summary>
    /// Begins as true, so the first turn of the loop asks for a save before any simulation has
    /// ended.
    /// </summary>
    private bool _isSaveRequested = true;

    public MergeEngineSnapshotProvider(IMergeGameEngineController engineController, ILogger logger)
    {
        _engineController = engineController;
        _engineActions = engineController.MergeGameEngineActions;
        _logger = logger;
        _engineActions.SimulationEnded += RequestSave;
        // Runs up to its first wait inside this constructor, and with it the first save signal.
        // The fields and the subscription therefore have to be in place before it.
        SaveChanges(_end.Token).Forget();
    }

    /// <summary>
    /// Looked up at each use, so an id that the controller gets later replaces the placeholder.
    /// </summary>
    private string EngineId => _engineController.EngineId ?? MergeGameEngineConst.UnknownEngineId;

    /// <summary>None for no text. A text that can't be read fails.</summary>
    public static MergeGameEngineSnapshot? DeserializeSnapshot(string? snapshotStr) =>
        string.IsNullOrEmpty(snapshotStr) ? null : Deserialize(Convert.FromBase64String(snapshotStr));

    /// <summary>Null when the board has none, or when it can't be written. Neither may replace a text that is stored.</summary>
    public string? GetSnapshotAsString() => GetSnapshotAsBytes() is { } bytes ? Convert.ToBase64String(bytes) : null;

    /// <inheritdoc cref="GetSnapshotAsString"/>
    public byte[]? GetSnapshotAsBytes()
    {
        if (GetSnapshot() is not { } snapshot)
            return null;

        try
        {
            return MessagePackSerializer.Serialize(snapshot, SerializerOptions);
        }
        catch (Exception failure)
        {
            _logger.Error($"Failed to serialize snapshot for engineId={EngineId}: {failure.Message}\n{failure}", MergeGameEngineConst.Tag);
            return null;
        }
    }

    public MergeGameEngineSnapshot? LoadSnapshotFromBytes(byte[]? snapshotBytes) =>
        Load("bytes", () => snapshotBytes == null ? null : Deserialize(snapshotBytes));

    /// <summary>
    /// The text is decoded inside the delegate, so broken Base64 is caught by Load just like broken
    /// content.
    /// </summary>
    public MergeGameEngineSnapshot? LoadSnapshotFromString(string? snapshotStr) => Load("string", () => DeserializeSnapshot(snapshotStr));

    /// <summary>Stops asking. A change that waits is handed out first.</summary>
    public void Deinitialize()
    {
        if (_end.IsCancellationRequested)
            return;
        // Stops the loop and also marks this object as ended, which makes a second call return at
        // once. The last TrySave follows the unsubscribing and does not wait for the interval.
        _end.Cancel();
        _engineActions.SimulationEnded -= RequestSave;
        TrySave();
    }

    private static MergeGameEngineSnapshot? Deserialize(byte[] bytes) => MessagePackSerializer.Deserialize<MergeGameEngineSnapshot?>(bytes, SerializerOptions);

    private MergeGameEngineSnapshot? GetSnapshot()
    {
        try
        {
            return _engineController.Snapshot;
        }
        catch (Exception failure)
        {
            _logger.Error(
                $"Failed to get snapshot from MergeGameEngine with engineId={EngineId}: {failure.Message}\n{failure}", MergeGameEngineConst.Tag);
            return null;
        }
    }

    /// <summary>
    /// Null stands for both no input and unreadable input; only the log tells them apart.
    /// </summary>
    private MergeGameEngineSnapshot? Load(string source, Func<MergeGameEngineSnapshot?> read)
    {
        try
        {
            return read();
        }
        catch (Exception failure)
        {
            _logger.Error($"Failed to deserialize snapshot from {source}: {failure.Message}", MergeGameEngineConst.Tag);
            return null;
        }
    }

    /// <summary>
    /// Several simulations that end within one interval set the same flag and lead to one signal.
    /// </summary>
    private void RequestSave() => _isSaveRequested = true;

    private async Task SaveChanges(CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            TrySave();
            await Wait.Seconds(SecondsBetweenSaves, token);
        }
    }

    private void TrySave()
    {
        if (!_isSaveRequested)
            return;

        // Cleared before the signal, so that a change made while listeners run sets it again and
        // is kept for the next turn. Clearing it afterwards would lose that change.
        _isSaveRequested = false;
        try
        {
            SignalBus.Get<SaveMergeEngineSnapshotSignal>().Invoke(EngineId);
        }
        catch (Exception failure)
        {
            // Puts the request back, so the loop tries again after its next wait even if nothing
            // else changes.
            _isSaveRequested = true;
            _logger.Warning($"Failed to save merge game snapshot. Will try again on next attempt. {failure}", MergeGameEngineConst.Tag);
        }
    }
}

using System.Buffers.Binary;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>
/// The file beside the snapshot in which a board's journal grows. Each entry is written as it comes, off the main thread, so
/// that a kill loses none; the next level's journal takes its place.
/// </summary>
/// <remarks>The length of the head, the head as JSON, and nine bytes for each entry. An entry that was cut off doesn't count.</remarks>
public sealed class BoardJournalFile(IFileSystem files, ILogger logger)
{
    public const string FileName = "LevelJournal.bin";

    private const int EntrySize = 9;

    private readonly MemoryStream _unwritten = new();
    private string _path = "";
    private bool _isNew;
    private bool _isBroken;
    private bool _isWriting;

    /// <param name="attempt">Tells whose journal it is.</param>
    public void Begin(string attempt, BoardJournal journal)
    {
        _path = files.GetFullPath(FileName, TargetDirectory.PersistentDataPath);
        (_isNew, _isBroken) = (true, false);
        _unwritten.SetLength(0);
        _unwritten.Write(Encode(attempt, journal));
        WriteAll().Forget(LevelRecoveryLog.Tag);
    }

    public void Add(BoardEntry entry)
    {
        if (_isBroken)
            return;
        Encode(entry, _unwritten);
        WriteAll().Forget(LevelRecoveryLog.Tag);
    }

    /// <summary>None when there is no journal of this attempt, or it can't be read.</summary>
    public async Task<BoardJournal?> Load(string attempt)
    {
        var path = files.GetFullPath(FileName, TargetDirectory.PersistentDataPath);
        try
        {
            return await Task.Run(() => File.Exists(path) ? Decode(attempt, File.ReadAllBytes(path)) : null);
        }
        catch (Exception e)
        {
            logger.Error($"The journal of the level can't be read: {e}", LevelRecoveryLog.Tag);
            return null;
        }
    }

    public static byte[] Encode(string attempt, BoardJournal journal)
    {
        var head = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(new Head(attempt, journal.Terms)));
        var bytes = new MemoryStream(sizeof(int) + head.Length + journal.Entries.Count * EntrySize);
        Span<byte> length = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, head.Length);
        bytes.Write(length);
        bytes.Write(head);
        foreach (var entry in journal.Entries)
            Encode(entry, bytes);
        return bytes.ToArray();
    }

    /// <returns>None for another attempt's journal.</returns>
    public static BoardJournal? Decode(string attempt, ReadOnlySpan<byte> bytes)
    {
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        var head = JsonConvert.DeserializeObject<Head>(Encoding.UTF8.GetString(bytes.Slice(sizeof(int), length)));
        if (head?.Attempt != attempt)
            return null;

        var journal = new BoardJournal { Terms = head.Terms };
        for (var rest = bytes[(sizeof(int) + length)..]; rest.Length >= EntrySize; rest = rest[EntrySize..])
            journal.Entries.Add(new(
                BinaryPrimitives.ReadInt32LittleEndian(rest), (BoardInput)rest[4], BinaryPrimitives.ReadInt32LittleEndian(rest[5..])));
        return journal;
    }

    private static void Encode(BoardEntry entry, MemoryStream bytes)
    {
        Span<byte> encoded = stackalloc byte[EntrySize];
        BinaryPrimitives.WriteInt32LittleEndian(encoded, entry.Tick);
        encoded[4] = (byte)entry.Input;
        BinaryPrimitives.WriteInt32LittleEndian(encoded[5..], entry.Value);
        bytes.Write(encoded);
    }

    // One write at a time; what comes meanwhile goes along with the next one.
    private async Task WriteAll()
    {
        if (_isWriting)
            return;
        _isWriting = true;
        try
        {
            while (_unwritten.Length > 0)
            {
                var (path, isNew, bytes) = (_path, _isNew, _unwritten.ToArray());
                _isNew = false;
                _unwritten.SetLength(0);
                await Writes.Run(() => Write(path, isNew, bytes));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // What follows would not fit without what is missing.
            _isBroken = true;
            _unwritten.SetLength(0);
            if (Writes.IsRefusalNews())
                logger.Error($"The journal of the level can't be written: {e}", LevelRecoveryLog.Tag);
        }
        finally
        {
            _isWriting = false;
        }
    }

    private static Task<bool> Write(string path, bool isNew, byte[] bytes)
    {
        if (isNew)
        {
            // The former one is whole until this one is.
            File.WriteAllBytes(path + ".tmp", bytes);
            File.Move(path + ".tmp", path, overwrite: true);
        }
        else
        {
            using var file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.Read);
            file.Write(bytes);
        }
        return Task.FromResult(true);
    }

    private sealed record Head(string Attempt, Dictionary<string, JToken> Terms);
}

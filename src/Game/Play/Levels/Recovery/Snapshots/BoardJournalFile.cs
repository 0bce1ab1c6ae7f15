using System.Buffers.Binary;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>
/// The file beside the snapshot in which a board's journal grows. Each entry is written with the frame in which it comes, and so
/// together with what was paid for it; the next level's journal takes its place.
/// </summary>
/// <remarks>The length of the head, the head as JSON, and nine bytes for each entry. An entry that was cut off doesn't count.</remarks>
public sealed class BoardJournalFile(IFileSystem files, ILogger logger)
{
    public const string FileName = "LevelJournal.bin";

    private const int EntrySize = 9;

    private string PathOfFile => files.GetFullPath(FileName, TargetDirectory.PersistentDataPath);

    /// <param name="attempt">Tells whose journal it is.</param>
    public void Begin(string attempt, BoardJournal journal) => FrameFiles.Current.Replace(PathOfFile, Encode(attempt, journal)).Forget();

    public void Add(BoardEntry entry)
    {
        var bytes = new MemoryStream(EntrySize);
        Encode(entry, bytes);
        FrameFiles.Current.Append(PathOfFile, bytes.ToArray()).Forget();
    }

    /// <summary>None when there is no journal of this attempt, or it can't be read.</summary>
    public async Task<BoardJournal?> Load(string attempt)
    {
        var path = PathOfFile;
        try
        {
            // After a restart within the program, the last entries may still be on their way.
            var files = FrameFiles.Current;
            await files.WhenWritten(path);
            return await Wait.OnWorker(() =>
            {
                var bytes = files.ReadUnwritten(path) ?? (File.Exists(path) ? File.ReadAllBytes(path) : null);
                return bytes == null ? null : Decode(attempt, bytes);
            });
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
        {
            var entry = new BoardEntry(
                BinaryPrimitives.ReadInt32LittleEndian(rest), (BoardInput)rest[4], BinaryPrimitives.ReadInt32LittleEndian(rest[5..]));

            // A power cut can leave zeros or worse at the end. What was played before them stands.
            if (entry.Tick < (journal.Entries is [.., var last] ? last.Tick : 0) || !Enum.IsDefined(entry.Input))
                break;
            journal.Entries.Add(entry);
        }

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

    private sealed record Head(string Attempt, Dictionary<string, JToken> Terms);
}

using System.Diagnostics;
using System.Security.Cryptography;

namespace Oravine.Engine.Storage;

/// <summary>
/// One file with all changes that belong together. It stands from the moment in which they count until each of them is in
/// its own file.
/// </summary>
internal sealed class FrameJournal(string folder)
{
    public const string FileName = "frame.journal";

    // Virus scanners and backups open a file for a moment.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    private readonly string _path = Path.Combine(folder, FileName);

    /// <summary>Whether the next start would still carry it out.</summary>
    public bool Stands { get; private set; } = File.Exists(Path.Combine(folder, FileName));

    /// <summary>Makes the changes count, all at once.</summary>
    public void Write(IReadOnlyCollection<FileChange> changes)
    {
        using var bytes = new MemoryStream();
        bytes.Write(new byte[SHA256.HashSizeInBytes]);
        using var writer = new BinaryWriter(bytes);
        writer.Write(changes.Count);
        foreach (var change in changes)
        {
            change.Place();
            writer.Write(Path.GetRelativePath(folder, change.Path));
            writer.Write(change.Content.Length);
            writer.Write(change.Start ?? -1);
            writer.Write(change.Content);
        }

        writer.Flush();
        var content = bytes.GetBuffer().AsSpan(0, (int)bytes.Length);
        SHA256.HashData(content[SHA256.HashSizeInBytes..], content);
        AtomicFile.Write(_path, content, keepsLast: false);
        Stands = true;
    }

    /// <summary>What a former run has left behind; nothing when it can't be read.</summary>
    public List<FileChange> Read()
    {
        if (!Stands)
            return [];

        try
        {
            return Read(ReadFile());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "Storage");
        }
        catch (Exception e)
        {
            Log.Error($"The journal of a frame is damaged: {e.Message}", "Storage");
            Drop();
        }

        return [];
    }

    public void Drop()
    {
        if (!Stands)
            return;

        try
        {
            File.Delete(_path);
            Stands = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // While it stands, all that follows goes through it.
            Log.Warning($"The journal of a frame stays: {e.Message}", "Storage");
        }
    }

    // Nothing else may be read before: the game would go on with older files, and lay them over the newer ones.
    private byte[] ReadFile()
    {
        var started = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return File.ReadAllBytes(_path);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && Stopwatch.GetElapsedTime(started) < Patience)
            {
                Thread.Sleep(Pause);
            }
        }
    }

    private List<FileChange> Read(byte[] content)
    {
        const int head = SHA256.HashSizeInBytes;
        if (content.Length < head || !SHA256.HashData(content.AsSpan(head)).AsSpan().SequenceEqual(content.AsSpan(0, head)))
            throw new InvalidDataException("its checksum is wrong");

        using var reader = new BinaryReader(new MemoryStream(content, head, content.Length - head));
        var changes = new List<FileChange>();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var path = Path.Combine(folder, reader.ReadString());
            var (length, start) = (reader.ReadInt32(), reader.ReadInt64());
            var bytes = reader.ReadBytes(length);
            changes.Add(start < 0 ? FileChange.Replacement(path, () => bytes) : FileChange.Addition(path, bytes, start));
        }

        return changes;
    }
}

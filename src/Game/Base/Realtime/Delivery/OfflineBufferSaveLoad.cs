using System.Globalization;
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>Stores the unacknowledged messages and the id of their session. Failures are logged, never thrown.</summary>
public interface IOfflineBufferSaveLoad
{
    Task SaveBufferAsync(IReadOnlyList<WebSocketRequestMessage> buffer);

    void SaveSessionId(string sessionId);

    /// <summary>Null when nothing is stored, empty when it cannot be read.</summary>
    Task<List<WebSocketRequestMessage>?> LoadBufferAsync();

    string? LoadSessionId();

    void ClearBuffer();
}

/// <summary>Keeps the messages in one JSON file and the session id in the preferences.</summary>
public sealed class OfflineBufferSaveLoad(IFileSystem fileSystem, IJsonSerializer jsonSerializer, ILogger logger) : IOfflineBufferSaveLoad
{
    public const string SessionIdPrefsKey = "WebSocketSessionId";
    public const string OfflineBufferRelativePath = "OfflineBuffer.json";

    private const TargetDirectory Folder = TargetDirectory.PersistentDataPath;

    private int _timesCleared;
    private int _timesSaved;

    public async Task SaveBufferAsync(IReadOnlyList<WebSocketRequestMessage> buffer)
    {
        try
        {
            // The text is made on this thread, where the messages are renumbered and their payloads changed.
            var text = jsonSerializer.Serialize(buffer) ?? throw new JsonException("The messages cannot be written as JSON");
            var (timesCleared, timesSaved) = (_timesCleared, ++_timesSaved);
            if (!await fileSystem.SaveTextFileAsync(OfflineBufferRelativePath, Folder, text))
                throw new IOException("The file was not saved");

            // A session that ended during the write must not leave its messages to the next one.
            if (timesCleared != _timesCleared && timesSaved == _timesSaved)
                ClearBuffer();
        }
        catch (Exception e)
        {
            logger.Error($"Error while trying to write web socket buffer to disk, Error: {e}", WebSocket);
        }
    }

    public async Task<List<WebSocketRequestMessage>?> LoadBufferAsync()
    {
        if (!fileSystem.FileExists(OfflineBufferRelativePath, Folder))
            return null;

        try
        {
            var text = await fileSystem.LoadTextFileAsync(OfflineBufferRelativePath, Folder);
            var messages = Json.Read<List<WebSocketRequestMessage>>(text ?? "") ?? throw new JsonException("The file holds no list");
            foreach (var message in messages)
                message.SetMessageIndex(int.Parse(message.MetaData[WebSocketRequestMessage.IndexKey]!, CultureInfo.InvariantCulture));
            return messages;
        }
        catch (Exception e)
        {
            logger.Error($"Error while trying to load offline buffer from disk{Environment.NewLine}{e}", WebSocket);
            return [];
        }
    }

    public void SaveSessionId(string sessionId)
    {
        Preferences.Current.Set(SessionIdPrefsKey, sessionId);
        Preferences.Current.Flush();
    }

    public string? LoadSessionId() => Preferences.Current.GetText(SessionIdPrefsKey);

    public void ClearBuffer()
    {
        _timesCleared++;
        if (fileSystem.FileExists(OfflineBufferRelativePath, Folder))
            fileSystem.DeleteFile(OfflineBufferRelativePath, Folder);
    }
}

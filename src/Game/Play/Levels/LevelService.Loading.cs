using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Play.Levels.Sources;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.Levels;

public sealed partial class LevelService
{
    private const string JsonLogTag = "Level JSON";

    private readonly Dictionary<int, TaskCompletionSource<bool>> _levelsBeingLoaded = [];

    private IBoardLayoutDataSerializer[] VersionSerializers =>
        field ??= [new VedevIvuveLayoutDataSerializer(configuration, serviceLogger, minVersion: 1, maxVersion: 13)];

    /// <summary>Brings a board into the table; true when it can be played. All who ask at once share one load.</summary>
    /// <param name="logger">None keeps failures quiet.</param>
    public async Task<bool> GetSingleLevel(int levelId, ILogger? logger)
    {
        if (IsReady(levelId))
            return true;
        while (_levelsBeingLoaded.TryGetValue(levelId, out var running))
        {
            if (await running.Task)
                return true;
        }

        var load = _levelsBeingLoaded[levelId] = new();
        try
        {
            var board = await LoadDeserializedLevel(levelId, useCache: true, logger);
            if (board is null or { IsSerializationInvalid: true })
                board = await LoadDeserializedLevel(levelId, useCache: false, logger) ?? board;
            if (board != null && !_hasEnded)
                Keep(levelId, board);
        }
        catch (Exception e)
        {
            logger?.Error($"Issue while loading level {levelId}. {e}");
        }

        _levelsBeingLoaded.Remove(levelId);
        load.SetResult(IsReady(levelId));
        return IsReady(levelId);
    }

    public async Task<IBoardLayoutData?> GetBoardLayoutData(int levelId, string? levelJsonString, ILogger? logger)
    {
        if (string.IsNullOrEmpty(levelJsonString))
        {
            logger?.Error($"Level JSON for level {levelId} is null or empty.", JsonLogTag);
            return null;
        }

        try
        {
            var serializers = VersionSerializers;
            return ToBoard(levelId, await Wait.OnWorker(() => Parse(levelJsonString, serializers), shutdown.Token), logger);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (Exception e)
        {
            logger?.Exception(e, JsonLogTag);
            return null;
        }
    }

    /// <summary>Brings a board that ships with the game into the table without waiting for a worker, as the check of a daily puzzle must.</summary>
    public void LoadBuiltInBoard(int levelId)
    {
        if (IsReady(levelId))
            return;
        try
        {
            Keep(levelId, ToBoard(levelId, Parse(LevelBuildInSource.Read(levelId), VersionSerializers), serviceLogger));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            serviceLogger.Error($"Issue while loading level {levelId}. {e.Message}");
        }
    }

    private bool IsReady(int levelId) => _levels.GetValueOrDefault(levelId) is { ContentsValid: true };

    private async Task<IBoardLayoutData?> LoadDeserializedLevel(int levelId, bool useCache, ILogger? logger)
    {
        var text = _hasEnded ? null : await levelData.LoadLevel(levelId, useCache);
        return _hasEnded ? null : await GetBoardLayoutData(levelId, text, logger);
    }

    private ParsedBoard Parse(string text, IBoardLayoutDataSerializer[] serializers)
    {
        var layout = BoardDocument.Parse(text);
        var serializer = Array.Find(serializers, one => one.MinVersion <= layout.FormatVersion && layout.FormatVersion <= one.MaxVersion);
        if (serializer == null)
            return new(layout, null, null);

        var fault = BoardDocument.FindRefusals(layout, configuration).FirstOrDefault();
        if (fault == null)
            ShareEqualElements(layout);
        return new(layout, serializer, fault);
    }

    // Most cells differ only in their place. Sharing the rest saves nine tenths of a board's memory; attempts play on copies.
    private static void ShareEqualElements(VedevIvuveLevelLayout layout)
    {
        Dictionary<(string Type, string Settings), EntityLayoutData> firstOfKind = [];
        foreach (var element in layout.Entities)
        {
            var kind = (element.ElementType, Json.Write(element.Components));
            if (!firstOfKind.TryAdd(kind, element))
                (element.ElementType, element.Components) = (firstOfKind[kind].ElementType, firstOfKind[kind].Components);
        }
    }

    private IBoardLayoutData ToBoard(int levelId, ParsedBoard parsed, ILogger? logger)
    {
        if (parsed.Serializer is not { } serializer)
            return new VedevIvuveBoardLayoutData { IsVersionSupported = false };

        serializer.UseIndexCreation = configDefaults.GetToggle("creation_index_board_parser", false);
        var board = serializer.Deserialize(levelId, parsed.Layout);
        if (!board.ContentsValid || parsed.Fault == null)
            return board;

        logger?.Error($"Issue while loading level {levelId}. {parsed.Fault}", JsonLogTag);
        return new VedevIvuveBoardLayoutData { IsSerializationInvalid = true };
    }

    private void Keep(int levelId, IBoardLayoutData board)
    {
        _levels[levelId] = board;
        if (board.ContentsValid)
            NoteDownloaded(levelId);
        OnLevelDownloaded?.Invoke(board);
    }

    /// <param name="Serializer">None for a format that this version can't play.</param>
    /// <param name="Fault">The first thing that keeps the board from being played to its end.</param>
    private sealed record ParsedBoard(VedevIvuveLevelLayout Layout, IBoardLayoutDataSerializer? Serializer, string? Fault);
}

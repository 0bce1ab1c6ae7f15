namespace Oravine.Game.Base.Kits.GameItems;

/// <summary>A small piece of content that is asked for by its table and number.</summary>
public abstract record GameItem
{
    public int Id { get; internal set; }
}

/// <summary>
/// Finds items in their tables, <c>settings/game-items/TABLE.json</c>, and keeps what it found, as well as that there was
/// nothing. Main thread only.
/// </summary>
public static class GameItemManager
{
    private static readonly Dictionary<(string Table, int Id), GameItem?> Cache = [];

    static GameItemManager() => Stage.Closed += ClearCache;

    public static T? GetGameItem<T>(string tableName, int id) where T : GameItem
    {
        if (!Cache.TryGetValue((tableName, id), out var item))
            Cache[(tableName, id)] = item = FindGameItem<T>(tableName, id);
        return item as T;
    }

    /// <summary>As <see cref="GetGameItem"/>, always from the table.</summary>
    public static T? FindGameItem<T>(string tableName, int id) where T : GameItem
    {
        var table = $"game-items/{tableName}";
        if (!File.Exists(ContentFolder.File($"settings/{table}.json")) || SettingsFile.Load<Dictionary<int, T>>(table).GetValueOrDefault(id) is not { } item)
            return null;
        item.Id = id;
        return item;
    }

    public static void AddItemToCache(string tableName, GameItem item) => AddItemToCache(tableName, item.Id, item);

    public static void AddItemToCache(string tableName, int id, GameItem item) => Cache[(tableName, id)] = item;

    public static bool IsAvailableInCache(string tableName, int id) => Cache.ContainsKey((tableName, id));

    public static void ClearCache() => Cache.Clear();
}

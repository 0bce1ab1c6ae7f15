/*
 * Saves and loads text and bytes through the file utility, and objects through a cache, then
 * compares the results with the real files. Save, Load, PathOf and OnDisk share one document name,
 * so the steps of a test build on the files that its earlier steps left. The host finishes each
 * save and load before the next line runs. How many backups are kept comes in through the small
 * Backups configuration.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class FileSystemTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Backups_roll_and_the_newest_good_one_replaces_a_damaged_file()
    {
        var files = new FileSystemUtility(_logger, new Backups(2));
        foreach (var version in new[] { "v1", "v2", "v3", "v4" })
            Assert.True(Save(files, version));
        Assert.Equal(("v4", "v3", "v2"), OnDisk(files));

        // Blank text counts as damage. With .bak1 gone as well, the load has to reach .bak2, and
        // it writes the "v2" found there back as the main file.
        File.WriteAllText(PathOf(files), "   ");
        File.Delete(PathOf(files, ".bak1"));
        Assert.Equal("v2", Load(files));
        Assert.Equal(("v2", null, "v2"), OnDisk(files));

        // The restored "v2" moves to .bak1. That place was empty, so nothing moves on and .bak2
        // keeps its own "v2".
        Save(files, "v5");
        Assert.Equal(("v5", "v2", "v2"), OnDisk(files));
    }

    [Fact]
    public void Fewer_backups_than_before_leave_no_old_ones_behind()
    {
        // Leaves v6 in the file and v5 down to v1 in .bak1 to .bak5, so the lower limit has
        // something to clear away.
        for (var i = 1; i <= 6; i++)
            Save(new FileSystemUtility(_logger, new Backups(5)), $"v{i}");
        var files = new FileSystemUtility(_logger, new Backups(1));
        Save(files, "v7");

        Assert.Equal(("v7", "v6", null), OnDisk(files));
        Assert.False(File.Exists(PathOf(files, ".bak5")));
    }

    [Fact]
    public void A_save_that_fails_keeps_the_old_file_and_who_loads_gets_what_is_still_to_come()
    {
        var files = new FileSystemUtility(_logger, new Backups(0));
        Save(files, "old");

        // A folder in the new content's place makes the write fail, as a full disk would.
        Directory.CreateDirectory(PathOf(files, ".tmp"));
        Assert.False(Save(files, "new"));
        // The tuple looks at the disk before it loads, so a load that wrote the file could not
        // hide a changed "old".
        Assert.Equal(("old", "new"), (OnDisk(files).Item1, Load(files)));
    }

    [Fact]
    public void Bytes_are_damaged_only_when_all_are_zero()
    {
        var files = new FileSystemUtility(_logger, new Backups(0));
        var content = new byte[1000];
        Assert.Null(SaveAndLoad());
        // One byte in the middle makes the content good, so looking at the first bytes alone would
        // not do.
        content[700] = 1;
        Assert.Equal(content, SaveAndLoad());

        byte[]? SaveAndLoad()
        {
            _host.Finish(files.SaveBinaryFileAsync("bytes", TargetDirectory.Cache, content));
            return _host.Finish(files.LoadBinaryFileAsync("bytes", TargetDirectory.Cache));
        }
    }

    [Fact]
    public void The_cache_keeps_to_its_folder()
    {
        var cache = new FileSystemCache();
        cache.CacheObjectData("en.json", new[] { 1, 2 });
        Assert.True(cache.IsCached("en.json"));
        Assert.Equal([1, 2], cache.LoadObject<int[]>("en.json")!);

        cache.CacheObjectData("../preferences.json", "gone");
        Assert.False(cache.IsCached("../preferences.json"));
        Assert.Null(cache.LoadObject<string>("../preferences.json"));
        Assert.Equal(2, _host.Logged.Count(line => line.Tag == ErrorTags.Storage));
    }

    private bool Save(FileSystemUtility files, string text) =>
        _host.Finish(files.SaveTextFileAsync("Models/one", TargetDirectory.PersistentDataPath, text));

    private string? Load(FileSystemUtility files) =>
        _host.Finish(files.LoadTextFileAsync("Models/one", TargetDirectory.PersistentDataPath));

    private static string PathOf(FileSystemUtility files, string suffix = "") =>
        files.GetFullPath("Models/one", TargetDirectory.PersistentDataPath) + suffix;

    private static (string?, string?, string?) OnDisk(FileSystemUtility files)
    {
        return (Read(""), Read(".bak1"), Read(".bak2"));

        // Null stands for a missing file, which keeps it apart from an empty one.
        string? Read(string suffix) => File.Exists(PathOf(files, suffix)) ? File.ReadAllText(PathOf(files, suffix)) : null;
    }

    private sealed class Backups(int count) : IBackupConfiguration
    {
        public Task<int> GetMaxBackupCountAsync() => Task.FromResult(count);
    }
}

namespace Oravine.Engine.Tests.Storage;

public sealed class FrameFilesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("oravine-").FullName;

    private string Log => PathOf("log");

    private string Goods => PathOf("goods");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_frame_that_was_cut_off_is_finished_at_the_next_start()
    {
        using (var host = new HeadlessHost(_folder))
        {
            Put(host, "old", "1");

            // A folder in the way of the goods: the disk takes everything but them.
            Directory.CreateDirectory(Goods + ".new");
            Preferences.Current.Set("coins", 5);
            Preferences.Current.Flush();
            Put(host, "new", "2");
            Assert.Equal("old", File.ReadAllText(Goods));
        }

        Directory.Delete(Goods + ".new");
        using (new HeadlessHost(_folder))
        {
            Assert.Equal(5, Preferences.Current.GetInt("coins"));
            Assert.Equal(("new", "12"), (File.ReadAllText(Goods), File.ReadAllText(Log)));
        }

        // Once is enough.
        File.WriteAllText(Goods, "newer");
        using (new HeadlessHost(_folder))
            Assert.Equal(5, Preferences.Current.GetInt("coins"));
        Assert.Equal("newer", File.ReadAllText(Goods));
    }

    [Fact]
    public void A_journal_that_another_program_reads_at_the_start_is_waited_for()
    {
        using (var host = new HeadlessHost(_folder))
        {
            Put(host, "old", "1");
            Directory.CreateDirectory(Goods + ".new");
            Put(host, "new", "2");
        }

        using (new HeadlessHost(_folder))
        {
            Directory.Delete(Goods + ".new");
            var reader = new FileStream(PathOf("frame.journal"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            using var end = new Timer(_ => reader.Dispose(), null, 300, Timeout.Infinite);
            Assert.False(FrameFiles.Current.IsUnwritten(Goods));
            Assert.Equal(("new", "12"), (File.ReadAllText(Goods), File.ReadAllText(Log)));
        }
    }

    [Fact]
    public void What_the_next_start_cannot_finish_either_is_known_and_comes_with_its_frames()
    {
        var preferences = "";
        using (var host = new HeadlessHost(_folder))
        {
            preferences = PathOf("preferences.json");
            Put(host, "old", "1");
            Directory.CreateDirectory(preferences + ".new");
            Directory.CreateDirectory(Goods + ".new");
            Preferences.Current.Set("coins", 5);
            Preferences.Current.Flush();
            Put(host, "new", "2");
        }

        using (var host = new HeadlessHost(_folder))
        {
            Assert.Equal(5, Preferences.Current.GetInt("coins"));
            Assert.Equal("new"u8.ToArray(), FrameFiles.Current.ReadUnwritten(Goods));
            Preferences.Current.Set("gems", 1);
            Preferences.Current.Flush();
            host.Finish(FrameFiles.Current.Append(Log, "3"u8.ToArray()));
        }

        Directory.Delete(preferences + ".new");
        Directory.Delete(Goods + ".new");
        using (new HeadlessHost(_folder))
        {
            Assert.Equal((5, 1), (Preferences.Current.GetInt("coins"), Preferences.Current.GetInt("gems")));
            Assert.Equal(("new", "123"), (File.ReadAllText(Goods), File.ReadAllText(Log)));
        }
    }

    [Fact]
    public void What_the_disk_refuses_for_a_moment_comes_with_the_next_frame_that_writes()
    {
        using var host = new HeadlessHost(_folder);
        Put(host, "old", "1");
        var way = Directory.CreateDirectory(PathOf("frame.journal.new"));
        Assert.False(Put(host, "new", "2"));
        Assert.Equal(("old", "1"), (File.ReadAllText(Goods), File.ReadAllText(Log)));

        way.Delete();
        Assert.True(host.Finish(FrameFiles.Current.Append(Log, "3"u8.ToArray())));
        Assert.Equal(("new", "123"), (File.ReadAllText(Goods), File.ReadAllText(Log)));
        Assert.False(File.Exists(PathOf("frame.journal")));
    }

    [Fact]
    public void What_the_disk_has_refused_is_tried_once_more_at_the_end()
    {
        using (var host = new HeadlessHost(_folder))
        {
            Put(host, "old", "1");
            var way = Directory.CreateDirectory(PathOf("frame.journal.new"));
            Assert.False(Put(host, "new", "2"));
            way.Delete();
        }

        using (new HeadlessHost(_folder))
            Assert.Equal(("new", "12"), (File.ReadAllText(Goods), File.ReadAllText(Log)));
    }

    private static bool Put(HeadlessHost host, string goods, string entry)
    {
        FrameFiles.Current.Replace(PathOf("goods"), System.Text.Encoding.UTF8.GetBytes(goods)).Forget();
        FrameFiles.Current.Append(PathOf("log"), System.Text.Encoding.UTF8.GetBytes(entry)).Forget();
        return host.Finish(FrameFiles.Current.WhenWritten());
    }

    private static string PathOf(string file) => Path.Combine(Folders.Current.Persistent, file);
}

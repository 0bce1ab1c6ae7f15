using System.Diagnostics;

namespace Oravine.Engine.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    private const string FolderVariable = "SAVE_UNTIL_KILLED";

    private readonly string _folder = Path.Combine(Path.GetTempPath(), $"oravine-test-{Guid.NewGuid():N}");

    private string PreferencesFile => Path.Combine(_folder, "Data", "preferences.json");

    public void Dispose()
    {
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Values_survive_a_restart()
    {
        using (new HeadlessHost(_folder))
        {
            var written = Preferences.Current;
            written.Set("text", "2026-01-05T12:00:00Z \"Ü\"\n");
            written.Set("int", -7);
            written.Set("long", long.MaxValue);
            written.Set("float", 0.1f);
            written.Set("bool", true);
            written.Set("gone", 1);
            written.Delete("gone");
        }

        using var host = new HeadlessHost(_folder);
        var read = Preferences.Current;
        Assert.Equal("2026-01-05T12:00:00Z \"Ü\"\n", read.GetText("text"));
        Assert.Equal(-7, read.GetInt("int"));
        Assert.Equal(long.MaxValue, read.GetLong("long"));
        Assert.Equal(5, read.GetInt("long", 5));
        Assert.Equal(0.1f, read.GetFloat("float"));
        Assert.True(read.GetBool("bool"));
        Assert.Equal(1, read.GetInt("bool"));
        Assert.False(read.Has("gone"));
        Assert.Equal("none", read.GetText("gone", "none"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"coins\":")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_comes_back_from_its_last_good_copy(string damaged)
    {
        using (new HeadlessHost(_folder))
        {
            Preferences.Current.Set("coins", 1);
            Preferences.SaveBeforeEnd();
            Preferences.Current.Set("coins", 2);
        }

        File.WriteAllText(PreferencesFile, damaged);

        using (var host = new HeadlessHost(_folder))
        {
            Assert.Equal(1, Preferences.Current.GetInt("coins"));
            Assert.Contains(host.Logged, line => line.Text.Contains("came back from its last good copy"));
            Preferences.Current.Set("coins", 3);
        }

        // The damaged content must not have become the good copy.
        File.WriteAllText(PreferencesFile, damaged);
        using (new HeadlessHost(_folder))
            Assert.Equal(1, Preferences.Current.GetInt("coins"));
    }

    [Fact]
    public void An_unchanged_flush_writes_nothing()
    {
        using var host = new HeadlessHost(_folder);
        Preferences.Current.Set("coins", 1);
        Preferences.SaveBeforeEnd();
        File.Delete(PreferencesFile);

        Preferences.Current.Set("coins", 1);
        Preferences.SaveBeforeEnd();

        Assert.False(File.Exists(PreferencesFile));
    }

    [Fact]
    public void The_data_folder_is_its_users_alone()
    {
        if (OperatingSystem.IsWindows())
            return;
        Directory.CreateDirectory(_folder);

        using var host = new HeadlessHost(_folder);

        Assert.Equal(_folder, Folders.Current.Root);
        Assert.Equal("700", Convert.ToString((int)File.GetUnixFileMode(_folder), 8));
    }

    [Fact]
    public void A_killed_program_leaves_old_or_new_content()
    {
        var random = new Random(1);
        var saves = 0;
        for (var round = 0; round < 6; round++)
        {
            var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Oravine.Engine.Tests"))
            {
                ArgumentList = { "-method", $"*.{nameof(Saves_until_killed)}", "-explicit", "only" },
                Environment = { [FolderVariable] = _folder },
                RedirectStandardOutput = true,
            };
            using var program = Process.Start(start)!;
            var enough = saves + 10 + random.Next(20);
            var watch = Stopwatch.StartNew();
            try
            {
                while (saves < enough && watch.Elapsed.TotalSeconds < 30)
                    saves = File.Exists(PreferencesFile) ? ReadSaves() : 0;
                Thread.Sleep(TimeSpan.FromMilliseconds(random.NextDouble() * 3));
            }
            finally
            {
                program.Kill();
                program.WaitForExit();
            }

            Assert.True(ReadSaves() >= enough, $"{ReadSaves()} saves in {watch.Elapsed}");
        }
    }

    /// <summary>The program that the test above kills.</summary>
    [Fact(Explicit = true)]
    public void Saves_until_killed()
    {
        using var host = new HeadlessHost(Environment.GetEnvironmentVariable(FolderVariable)!);
        var preferences = Preferences.Current;
        for (var saves = preferences.GetInt("saves") + 1; ; saves++)
        {
            preferences.Set("saves", saves);
            preferences.Set("filling", Filling(saves));
            Preferences.SaveBeforeEnd();
        }
    }

    private static string Filling(int saves) => string.Join(' ', Enumerable.Repeat(saves, 2000));

    private int ReadSaves()
    {
        var content = Json.Read<Dictionary<string, object>>(File.ReadAllText(PreferencesFile))!;
        var saves = (int)(long)content["saves"];
        Assert.Equal(Filling(saves), content["filling"]);
        return saves;
    }
}

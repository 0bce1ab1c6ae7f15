namespace Oravine.Engine.Tests.Storage;

public sealed class UserKeyTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("oravine-");

    private string KeyFile => Path.Combine(_folder.FullName, "settings", "key");

    public void Dispose()
    {
        _host.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Programs_that_start_at_once_get_one_key_which_stays_and_only_its_user_reads()
    {
        using var start = new Barrier(8);
        byte[] Start()
        {
            start.SignalAndWait();
            return UserKey.ReadOrMake(KeyFile);
        }

        var keys = _host.Finish(Task.WhenAll(Enumerable.Range(0, start.ParticipantCount)
            .Select(_ => Task.Factory.StartNew(Start, default, TaskCreationOptions.LongRunning, TaskScheduler.Default))));

        Assert.All(keys, key => Assert.Equal(keys[0], key));
        Assert.Equal(keys[0], UserKey.ReadOrMake(KeyFile));
        Assert.Equal([KeyFile], Directory.GetFiles(Path.GetDirectoryName(KeyFile)!));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(KeyFile));
    }

    [Fact]
    public void A_damaged_key_is_made_anew_and_one_that_cannot_be_kept_is_still_a_secret()
    {
        UserKey.ReadOrMake(KeyFile);
        File.WriteAllText(KeyFile, "");
        var made = UserKey.ReadOrMake(KeyFile);

        Assert.Equal(made, UserKey.ReadOrMake(KeyFile));
        Assert.NotEqual(UserKey.ReadOrMake(Path.Combine(KeyFile, "key")), UserKey.ReadOrMake(Path.Combine(KeyFile, "key")));
    }
}

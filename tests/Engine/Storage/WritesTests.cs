namespace Oravine.Engine.Tests.Storage;

public sealed class WritesTests
{
    [Fact]
    public void The_program_ends_after_writes_that_begin_when_it_is_told_to_quit()
    {
        using var host = new HeadlessHost();
        var path = Path.Combine(Folders.Current.Persistent, "progress");
        Platform.Quitting += Save;
        Platform.Quit();

        Writes.Finish(() => host.Step());

        Platform.Quitting -= Save;
        Assert.Equal("saved twice", File.ReadAllText(path));

        void Save() => SaveTwice().Forget();

        async Task SaveTwice()
        {
            await Wait.NextFrame();
            await Writes.Run(() => WriteSlowly(path, "saved"));
            await Wait.NextFrame();
            await Writes.Run(() => WriteSlowly(path, "saved twice"));
        }
    }

    private static async Task<bool> WriteSlowly(string path, string text)
    {
        await Task.Delay(100);
        await File.WriteAllTextAsync(path, text);
        return true;
    }
}

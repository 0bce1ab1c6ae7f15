/*
 * Runs the explicit test below in a second process and kills it a few milliseconds after it has
 * confirmed enough rounds. Both processes use one temporary folder: the child keeps its saves
 * there and appends the number of each finished round to a file, which the parent polls. The
 * parent then opens the same saves and checks that purse, boosters and coins tell of the same
 * round. The folder stays from kill to kill, so each child goes on where the one before it
 * stopped.
 */
using System.Diagnostics;
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Foundation;

/// <summary>Kills a program while it saves and shops again and again, and looks what the next start finds.</summary>
public sealed class KilledProgramTests : IDisposable
{
    private const string FolderVariable = "SAVE_MODELS_UNTIL_KILLED";
    /// <summary>
    /// After n rounds AllCoins - n * Price must be left: 20 rounds leave 999,860.
    /// </summary>
    private const int AllCoins = 1_000_000;
    private const int Price = 7;

    private readonly string _folder = Directory.CreateTempSubdirectory("oravine-").FullName;

    private string Confirmed => Path.Combine(_folder, "confirmed");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void What_was_saved_is_there_after_a_kill_at_any_moment()
    {
        var random = new Random(1);
        var saved = 0;
        for (var round = 0; round < 3; round++)
        {
            // The numbers run on over all rounds, so the goal starts at what was found last: after
            // 12 the next kill waits for 17 to 26.
            KillProgramAfter(saves: saved + 5 + random.Next(10), TimeSpan.FromMilliseconds(random.NextDouble() * 4));
            var confirmed = CountConfirmed();

            using var host = new HeadlessHost(_folder);
            using var container = Open(host);
            saved = container.Resolve<Purse>().Data.Coins;
            // A kill between the last write and its confirmation leaves one round more than
            // confirmed. Fewer would be a lost save.
            Assert.InRange(saved, confirmed, confirmed + 1);

            // The document and the preferences are of one frame.
            Assert.Equal(saved, BoosterData.LoadData().InventoryData[BoosterType.Merger].Amount);
            Assert.Equal(AllCoins - saved * Price, PlayerData.LoadData().coin);
        }
    }

    /// <summary>The program that the test above kills.</summary>
    [Fact(Explicit = true)]
    public void Saves_until_killed()
    {
        using var host = new HeadlessHost(Environment.GetEnvironmentVariable(FolderVariable)!);
        using var container = Open(host);
        using var confirmed = File.AppendText(Path.Combine(Environment.GetEnvironmentVariable(FolderVariable)!, "confirmed"));
        // Numbers left in the writer's buffer would die with the process.
        confirmed.AutoFlush = true;
        var purse = container.Resolve<Purse>();
        purse.Data.Coins = BoosterData.LoadData().InventoryData[BoosterType.Merger].Amount;
        // Only a first start gets the full sum. A later one must keep what is left, or the coins
        // would no longer match the rounds.
        if (purse.Data.Coins == 0)
            PlayerData.LoadData().coin = AllCoins;
        while (true)
        {
            // Nothing waits between these changes, so they fall into one frame, as the parent's
            // checks demand.
            purse.Data.Coins++;
            purse.Save();
            PlayerData.TryUseCoin(Price);
            BoosterData.Instance.model.InventoryData[BoosterType.Merger].Amount++;
            BoosterData.SaveData();
            // Both stores must be done before the number is written, or it would confirm a round
            // that the kill could still undo.
            host.Finish(container.Resolve<IDataModelDirtyObserver>().WhenWritten());
            host.Finish(Preferences.Current.WhenWritten());
            confirmed.Write($"{purse.Data.Coins}\n");
        }
    }

    private void KillProgramAfter(int saves, TimeSpan moment)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Oravine.Game.Tests"))
        {
            ArgumentList = { "-method", $"*{nameof(KilledProgramTests)}.{nameof(Saves_until_killed)}", "-explicit", "only" },
            Environment = { [FolderVariable] = _folder },
            RedirectStandardOutput = true,
        };
        using var program = Process.Start(start)!;
        try
        {
            // Gives up after 30 seconds. The program is killed all the same, and the assertion at
            // the end tells how far it came.
            for (var watch = Stopwatch.StartNew(); CountConfirmed() < saves && watch.Elapsed.TotalSeconds < 30;)
                Thread.Sleep(1);
            Thread.Sleep(moment);
        }
        finally
        {
            program.Kill();
            // The next start must not open the folder while the killed process still holds its
            // files.
            program.WaitForExit();
        }

        Assert.True(CountConfirmed() >= saves, $"{CountConfirmed()} of {saves} saves");
    }

    private int CountConfirmed()
    {
        if (!File.Exists(Confirmed))
            return 0;

        // The child still has the file open for writing, so the reader has to allow that.
        using var file = new StreamReader(new FileStream(Confirmed, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        var lines = file.ReadToEnd().Split('\n');
        // What follows the last line break is empty or half a number: "12\n13\n" gives 13, "12\n1"
        // gives 12.
        return lines.Length < 2 ? 0 : int.Parse(lines[^2], CultureInfo.InvariantCulture);
    }

    private static Container Open(HeadlessHost host)
    {
        var container = new Container();
        container.Instance(new RecordingLogger()).As<ILogger>();
        container.Instance(new TwoBackups()).As<IBackupConfiguration>();
        container.Install<FoundationInstaller>();
        container.Install<DataModelInstaller>();
        container.Single<TickableMainThreadDispatcher>().AsInterfaces();
        container.Single<Purse>().AsInterfacesAndSelf();
        container.Start();
        // Finished here, so callers can use the purse's data at once.
        host.Finish(container.Resolve<IDataModel>().Load());
        return container;
    }
}

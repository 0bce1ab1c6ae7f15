using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class DataModelTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _logger = new();
    private int _saved;
    private Container _container;

    public DataModelTests()
    {
        SignalBus.Get<DataModelSavedSignal>().Subscribe(CountSave);
        _container = NewStart();
    }

    private Purse Purse => _container.Resolve<Purse>();

    private IDataModelDirtyObserver Observer => _container.Resolve<IDataModelDirtyObserver>();

    private string ModelFile => _container.Resolve<IFileSystem>().GetFullPath("GamePersistedData/Purse", TargetDirectory.PersistentDataPath);

    public void Dispose()
    {
        SignalBus.Get<DataModelSavedSignal>().Unsubscribe(CountSave);
        _host.Dispose();
    }

    [Fact]
    public void Many_marks_make_two_writes_and_the_second_has_the_latest_data()
    {
        for (var coins = 1; coins <= 3; coins++)
        {
            Purse.Data.Coins = coins;
            Purse.Save();
        }

        _host.Step();
        Purse.Data.Coins = 4;
        _host.Finish(Observer.WhenWritten());

        Assert.Equal(2, _saved);
        Assert.Equal("""{"Coins":4}""", File.ReadAllText(ModelFile));
        Assert.Equal("""{"Coins":3}""", File.ReadAllText(ModelFile + ".bak1"));
    }

    [Theory]
    [InlineData("{", """{"Coins":5}""", 5)]
    [InlineData("null", "[", 3)]
    [InlineData("""{"Coins":"many"}""", """{"Coins":5}""", 5)]
    public void A_damaged_file_is_set_aside_and_the_newest_good_backup_counts(string content, string newestBackup, int coins)
    {
        Save(6);
        File.WriteAllText(ModelFile, content);
        File.WriteAllText(ModelFile + ".bak1", newestBackup);
        File.WriteAllText(ModelFile + ".bak2", """{"Coins":3}""");

        _container = NewStart();
        Assert.Equal(coins, Purse.Data.Coins);
        Assert.Equal(content, File.ReadAllText(ModelFile + ".damaged"));
        Save(7);
        Assert.Equal("""{"Coins":7}""", File.ReadAllText(ModelFile));
    }

    [Fact]
    public void Deleted_data_do_not_come_back_whatever_is_saved_before_the_restart()
    {
        Save(5);
        Save(6);
        Purse.Save();
        new CleanDataModelsCommand().Execute();
        Purse.Save();
        _host.Finish(Observer.WhenWritten());

        Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(ModelFile)!));
        _container = NewStart();
        Assert.Equal(0, Purse.Data.Coins);
    }

    [Fact]
    public void A_failing_listener_neither_fails_the_write_nor_drops_the_next()
    {
        SignalBus.Get<DataModelSavedSignal>().Subscribe(Fail);
        Purse.Save();
        Purse.Save();
        _host.Finish(Observer.WhenWritten());
        SignalBus.Get<DataModelSavedSignal>().Unsubscribe(Fail);

        Assert.Equal(2, _saved);

        static void Fail(IDataModel model) => throw new InvalidOperationException("listener");
    }

    private Container NewStart()
    {
        _container?.Dispose();
        var container = new Container();
        container.Instance(_logger).As<ILogger>();
        container.Instance(new TwoBackups()).As<IBackupConfiguration>();
        container.Install<FoundationInstaller>();
        container.Install<DataModelInstaller>();
        container.Single<Purse>().AsInterfacesAndSelf();
        container.Start();
        _host.Finish(container.Resolve<IDataModel>().Load());
        return container;
    }

    private void Save(int coins)
    {
        Purse.Data.Coins = coins;
        Purse.Save();
        _host.Finish(Observer.WhenWritten());
    }

    private void CountSave(IDataModel model) => _saved++;
}

internal sealed class PurseData
{
    public int Coins { get; set; }
}

internal sealed class Purse(IDataModelDirtyObserver observer, IFileSystem files, ILogger logger)
    : DataModel<PurseData>(observer, files, logger, "Purse");

internal sealed class TwoBackups : IBackupConfiguration
{
    public Task<int> GetMaxBackupCountAsync() => Task.FromResult(2);
}

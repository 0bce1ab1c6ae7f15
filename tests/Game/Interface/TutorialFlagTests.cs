/*
 * Checks that tutorial flags and their extra values outlast a restart and vanish on a reset.
 * NewStart builds a fresh container on the same host, so whatever the second one knows has to come
 * from storage.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Tests.Base.Foundation;

namespace Oravine.Game.Tests.Interface;

public sealed class TutorialFlagTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private Container _container = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void What_was_seen_is_known_after_a_restart_until_it_is_reset()
    {
        var tutorials = NewStart();
        Assert.False(tutorials.IsSeenFtue("teams"));
        Assert.True(tutorials.GetMetaData("teams", "unlocked", true));
        tutorials.SetFtueState("teams", true);
        tutorials.SetMetaData("teams", "unlocked", false);
        // Writing has to be over before the next start, which could otherwise load the old state.
        _host.Finish(_container.Resolve<IDataModelDirtyObserver>().WhenWritten());

        tutorials = NewStart();
        Assert.True(tutorials.IsSeenFtue("teams"));
        // The last argument is the default for a value never stored. Getting false in spite of it
        // proves that the stored value was read.
        Assert.False(tutorials.GetMetaData("teams", "unlocked", true));
        tutorials.ResetTutorialData("teams");
        Assert.False(tutorials.IsSeenFtue("teams"));
        Assert.True(tutorials.GetMetaData("teams", "unlocked", true));
    }

    private TutorialsDataModel NewStart()
    {
        // Replaces the field, so that the test resolves services from the current start.
        _container = new();
        _container.Instance<ILogger>(new RecordingLogger());
        _container.Instance<IBackupConfiguration>(new TwoBackups());
        _container.Install<FoundationInstaller>();
        _container.Install<DataModelInstaller>();
        _container.Install<TutorialsInstaller>();
        _container.Start();
        var tutorials = _container.Resolve<TutorialsDataModel>();
        _host.Finish(tutorials.Load());
        return tutorials;
    }
}

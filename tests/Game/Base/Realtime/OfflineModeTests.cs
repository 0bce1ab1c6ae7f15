/*
 * Tests when the offline service changes mode and how the offline storage keeps its data, without
 * a container or a real socket. The constructor joins both to one set of config defaults, and the
 * tests raise the connected and disconnected signals themselves. Offline mode needs the toggle
 * from Allow and the data from KeepRequiredData, so most mode tests call both first. Run then
 * moves the host and the service together, frame by frame.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Realtime;

public sealed class OfflineModeTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly ConfigDefaultsService _defaults = new();
    private readonly OfflineStorageService _storage;
    private readonly OfflineService _service;

    public OfflineModeTests()
    {
        _storage = new OfflineStorageService(new RecordingLogger(), _defaults);
        _service = new OfflineService(new RecordingLogger(), _defaults, _storage);
        _host.Finish(((IService)_service).InitializeAsync());
    }

    /// <summary>
    /// The service is ended first, because Finish needs a host that still runs.
    /// </summary>
    public void Dispose()
    {
        _host.Finish(((IService)_service).DeinitializeAsync());
        _host.Dispose();
    }

    [Fact]
    public void The_game_goes_offline_after_ten_seconds_without_a_channel_and_back_after_five_with_one()
    {
        Allow();
        KeepRequiredData();
        Connected();

        Disconnected();
        // Nine seconds stay below the limit of ten, and the channel's return ends the countdown,
        // so the 20 seconds that follow change nothing.
        Run(9);
        Connected();
        Run(20);
        Assert.True(_service.IsOnline);

        Disconnected();
        Run(9);
        Assert.False(_service.IsOffline);
        Run(2);
        Assert.True(_service.IsOffline);

        Connected();
        Run(4);
        Assert.True(_service.IsOffline);
        Run(2);
        Assert.True(_service.IsOnline);

        // A channel that is lost on the way back is missed in its turn.
        Disconnected();
        Run(11);
        Connected();
        Disconnected();
        // The loss does not stop the return that had begun: the game is online within these 6
        // seconds, and offline again within the next 11 because the channel is still missing.
        Run(6);
        Assert.True(_service.IsOnline);
        Run(11);
        Assert.True(_service.IsOffline);
    }

    [Fact]
    public void A_change_that_is_under_way_can_be_called_off()
    {
        Allow();
        KeepRequiredData();
        Connected();

        Disconnected();
        // Despite its name, the call here stops the countdown towards offline, so 20 seconds
        // without a channel leave the game online.
        _service.CancelOnlineTransition();
        Run(20);
        Assert.True(_service.IsOnline);

        _service.TriggerOfflineModeFromVerification();
        Connected();
        Run(4);
        // This comes 4 seconds into the five that the way back takes, and calls it off although
        // the channel stays connected.
        _service.TriggerOfflineModeFromVerification();
        Run(20);
        Assert.True(_service.IsOffline);
    }

    [Fact]
    public void Without_its_data_or_the_permission_the_game_stays_online()
    {
        // The toggle is still missing here, so even twice the usual ten seconds have no effect.
        Disconnected();
        Run(20);
        Assert.False(_service.IsOffline);

        Allow();
        Connected();
        // Permission alone is not enough. Once the data are there too, the same call goes offline
        // at once, with no frames in between.
        _service.OnLoginFailure();
        Assert.Equal((true, false), (_service.IsOnline, _service.OfflineModeIsReadyToUse));

        KeepRequiredData();
        _service.OnLoginFailure();
        Assert.True(_service.IsOffline);
    }

    [Fact]
    public void What_can_wait_is_written_once_and_at_the_latest_at_the_end()
    {
        _host.Finish(_storage.InitializeAsync());
        var words = new List<string> { "a" };
        _host.Finish(_storage.SaveDataAsync(OfflineStorageType.Profanity, words));
        // The save has finished but nothing can be read yet, since this type of data is held back
        // for a later write.
        Assert.Null(Read(OfflineStorageType.Profanity));

        // The list is changed after it was handed over, and the file still gets both words: the
        // storage keeps the reference and reads it only when it writes.
        words.Add("b");
        _host.Finish(_storage.SaveDataAsync(OfflineStorageType.Profanity, words, "7"));
        _host.Finish(_storage.DeinitializeAsync());
        Assert.Equal(["a", "b"], Read(OfflineStorageType.Profanity));
        Assert.Equal(["a", "b"], Read(OfflineStorageType.Profanity, "7"));

        Assert.True(_host.Finish(_storage.DeleteBucketAsync(OfflineStorageType.Profanity, "7")));
        // A second delete finds nothing and reports false instead of throwing.
        Assert.False(_host.Finish(_storage.DeleteBucketAsync(OfflineStorageType.Profanity, "7")));
        Assert.Null(Read(OfflineStorageType.Profanity, "7"));
    }

    /// <summary>A list that grows while another thread reads it can't be written.</summary>
    [Fact]
    public void Data_are_read_on_the_thread_that_changes_them()
    {
        Assert.True(_host.Finish(_storage.SaveDataAsync(OfflineStorageType.AdminConfig, new Witness())));
        Assert.True(_host.Finish(_storage.GetDataAsync<JObject>(OfflineStorageType.AdminConfig))!.Value<bool>("IsMainThread"));
    }

    [Fact]
    public void A_damaged_file_reads_as_nothing()
    {
        KeepRequiredData();
        // WriteAllText makes no folder, so the saves above come first. The text breaks off within
        // a string, and the read has to give null, not an exception.
        File.WriteAllText(Path.Combine(Folders.Current.Persistent, "OfflineData", "AdminConfig.json"), "[\"a");

        Assert.Null(Read(OfflineStorageType.AdminConfig));
    }

    /// <summary>
    /// The serializer calls the getter while it writes, so the stored value tells on which thread
    /// the object was read.
    /// </summary>
    private sealed class Witness
    {
        public bool IsMainThread => MainThread.IsCurrent;
    }

    private List<string>? Read(OfflineStorageType type, string? bucket = null) => _host.Finish(_storage.GetDataAsync<List<string>>(type, bucket));

    private void Allow() => _defaults.Init(new Dictionary<string, bool> { ["enable_offline_mode"] = true }, null);

    /// <summary>
    /// The service counts as ready only when these types are stored, so a save that reports false
    /// ends the test here.
    /// </summary>
    private void KeepRequiredData()
    {
        foreach (var type in OfflineModeConsts.RequiredData)
            Assert.True(_host.Finish(_storage.SaveDataAsync(type, new List<string> { "a" })));
    }

    private static void Connected() => SignalBus.Get<WebSocketConnectedSignal>().Invoke();

    private static void Disconnected() => SignalBus.Get<WebSocketDisconnectedSignal>().Invoke();

    /// <summary>
    /// A second is 60 frames, so Run(9) makes 540. The service is ticked by hand after each step,
    /// because no container does it in these tests.
    /// </summary>
    private void Run(int seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            _host.Step();
            _service.Tick();
        }
    }
}

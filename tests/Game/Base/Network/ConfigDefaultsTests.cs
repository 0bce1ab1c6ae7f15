/*
 * Checks how toggles and default values are looked up, and how the backup settings build on them.
 * Init hands over two dictionaries of names and texts, and each lookup converts the text to the
 * type of the caller's default, which is also the answer when that fails. Features that HalfBuilt
 * declares partial are overruled whatever the configuration says. The backup test adds stored
 * preferences, through which one run leaves a value to the next.
 */
using System.Globalization;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Tests.Base.Network;

public sealed class ConfigDefaultsTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly ConfigDefaultsService _defaults = new(() => [new HalfBuilt()]);

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Values_read_the_same_in_every_country_and_fall_back_to_the_callers_default()
    {
        // Before Init there is nothing to look up, and the caller's default comes back without an
        // error.
        Assert.False(_defaults.GetToggle("new_lobby", false));
        Assert.Equal(7, _defaults.GetClientDefault("cooldown", 7));

        _defaults.Init(
            new Dictionary<string, bool> { ["new_lobby"] = true },
            new Dictionary<string, string> { ["cooldown"] = "soon", ["speed"] = "10.5", ["large"] = "5000000000", ["day"] = "monday", ["flag"] = "True" });
        // In German the point separates thousands, so a reading by the current culture would turn
        // "10.5" into 105.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");

        Assert.True(_defaults.GetToggle("new_lobby", false));
        Assert.Equal(10.5f, _defaults.GetClientDefault("speed", 0f));
        // Too large for an int, whose highest value is 2,147,483,647, so the text must be read as
        // the long that the default asks for.
        Assert.Equal(5_000_000_000, _defaults.GetClientDefault("large", 0L));
        Assert.Equal(DayOfWeek.Monday, _defaults.GetClientDefault("day", DayOfWeek.Friday));
        Assert.True(_defaults.GetClientDefault("flag", false));
        // "soon" is no number: the caller gets 7 as before Init, but now the log tells why.
        Assert.Equal(7, _defaults.GetClientDefault("cooldown", 7));
        Assert.Contains(_host.Logged, line => line.Text.StartsWith(
            "gameplay default value with name \"cooldown\" could not convert to type Int32, got bad value \"soon\", msg: ", StringComparison.Ordinal));
    }

    [Fact]
    public void A_feature_that_this_build_lacks_stays_off()
    {
        _defaults.Init(
            new Dictionary<string, bool> { ["half_built"] = true, ["whole"] = true },
            new Dictionary<string, string> { ["half_built_speed"] = "3" });

        // The configuration and the caller's default both say true, and the partial feature still
        // wins. Likewise its value below stays at the caller's 1 and not the configured 3.
        Assert.False(_defaults.GetToggle("half_built", true));
        Assert.True(_defaults.GetToggle("whole", false));
        Assert.Equal(1, _defaults.GetClientDefault("half_built_speed", 1));
    }

    [Fact]
    public void Backups_are_off_until_a_configuration_turns_them_on_for_this_run_and_the_next()
    {
        var backups = NewRun();
        Assert.Equal(0, Count(backups));

        Configure(isOn: true, count: 5);
        Assert.Equal(5, Count(backups));
        // Turning backups off does not reach a provider that has already answered 5, and the
        // stored count stays 5 too. Only a new run sees the toggle and answers 0, and by then the
        // configured 1 has been stored.
        Configure(isOn: false, count: 1);
        Assert.Equal(5, Count(backups));

        Assert.Equal(5, Preferences.Current.GetInt("rolling_backup_max_count_270"));
        Assert.Equal(0, Count(NewRun()));
        Assert.Equal(1, Preferences.Current.GetInt("rolling_backup_max_count_270"));
    }

    private BackupConfigurationProvider NewRun() => new(_defaults, new TickableMainThreadDispatcher(new RecordingLogger()));

    /// <summary>
    /// Result blocks the test's thread, so an answer that needed this thread to go on would hang
    /// here.
    /// </summary>
    private static int Count(IBackupConfiguration backups) => backups.GetMaxBackupCountAsync().Result;

    private void Configure(bool isOn, int count) => _defaults.Init(
        new Dictionary<string, bool> { ["backup_files_enabled_270"] = isOn },
        new Dictionary<string, string> { ["rolling_backup_max_count_270"] = $"{count}" });

    private sealed class HalfBuilt : IPartialFeature
    {
        /// <summary>
        /// No configuration here contains "unknown", so a declared name without a configured toggle
        /// must do no harm.
        /// </summary>
        public IEnumerable<string> GetFeatureToggleNames() => ["half_built", "unknown"];

        public IEnumerable<string> GetClientDefaults() => ["half_built_speed"];
    }
}

using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

/// <summary>
/// How many backups the configuration wants of each file. Files are written before it arrives, so the last known
/// answer is kept in the preferences and holds until then.
/// </summary>
public sealed class BackupConfigurationProvider(IConfigDefaultsService configDefaults, IMainThreadDispatcher mainThread)
    : IBackupConfiguration
{
    private const string BackupEnabledConfigKey = "backup_files_enabled_270";
    private const string BackupCountConfigKey = "rolling_backup_max_count_270";
    private const int DefaultBackupCount = 2;
    private const int DisabledBackupCount = 0;

    private int _cachedBackupCount = Preferences.Current.GetInt(BackupCountConfigKey, DefaultBackupCount);
    private bool _isBackupEnabled = Preferences.Current.GetInt(BackupEnabledConfigKey) == 1;
    private bool _configReceived;

    public Task<int> GetMaxBackupCountAsync()
    {
        if (!_configReceived && configDefaults.IsInitialized)
            TakeConfiguration();
        return Task.FromResult(_isBackupEnabled ? _cachedBackupCount : DisabledBackupCount);
    }

    // Once in a run: the files of one run all keep the same number of backups.
    private void TakeConfiguration()
    {
        var count = configDefaults.GetClientDefault(BackupCountConfigKey, DefaultBackupCount);
        var isEnabled = configDefaults.GetToggle(BackupEnabledConfigKey, false);
        _configReceived = true;
        if (count == _cachedBackupCount && isEnabled == _isBackupEnabled)
            return;

        _cachedBackupCount = count;
        _isBackupEnabled = isEnabled;
        mainThread.Dispatch(() =>
        {
            Preferences.Current.Set(BackupCountConfigKey, count);
            Preferences.Current.Set(BackupEnabledConfigKey, isEnabled ? 1 : 0);
            Preferences.Current.Flush();
        });
    }
}

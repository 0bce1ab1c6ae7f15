using System.Text;
using Newtonsoft.Json;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>
/// The newest reports that have not been sent, also over the end of the program. The first change is written at once,
/// what follows within the next seconds together.
/// </summary>
public sealed class LocalReporterStorage
{
    private readonly string _pathToReports = Path.Combine(Folders.Current.Persistent, "Reports", "Coralogix", "CoralogixReports.json");
    private readonly IConfigDefaultsService _configDefaults;
    private readonly List<CoralogixReportItem> _reportItems;
    private readonly SemaphoreSlim _file = new(1, 1);
    private readonly CancellationTokenSource _end = new();
    private bool _isThrottling;
    private bool _isChanged;

    public LocalReporterStorage(IConfigDefaultsService configDefaults)
    {
        _configDefaults = configDefaults;
        try
        {
            _reportItems = AtomicFile.Read(_pathToReports, Parse) ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Old reports are not worth a failed start.
            Log.Exception(e, ErrorTags.Storage);
            _reportItems = [];
        }
        Trim();
    }

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<CoralogixReportItem> GetAllReports => _reportItems;

    private int ItemsLimit => Math.Max(1, _configDefaults.GetClientDefault("coralogix_items_limit", 25));

    private int TimeInterval => _configDefaults.GetClientDefault("coralogix_time_interval", 5);

    public void Add(CoralogixReportItem item)
    {
        _reportItems.Add(item);
        Trim();
        SaveWithThrottling();
    }

    public void Remove(IReadOnlyCollection<CoralogixReportItem> items)
    {
        if (_reportItems.RemoveAll(items.Contains) > 0)
            SaveWithThrottling();
    }

    /// <summary>Writes what is still to be written; nothing is written later.</summary>
    public Task Close()
    {
        _end.Cancel();
        return OverwriteReports();
    }

    private static List<CoralogixReportItem> Parse(byte[] file) =>
        JsonConvert.DeserializeObject<List<CoralogixReportItem>>(Encoding.UTF8.GetString(file)) ?? [];

    private void Trim() => _reportItems.RemoveRange(0, Math.Max(0, _reportItems.Count - ItemsLimit));

    private void SaveWithThrottling()
    {
        _isChanged = true;
        if (!_isThrottling && !_end.IsCancellationRequested)
            SaveUntilQuiet().Forget(ErrorTags.Storage);
    }

    private async Task SaveUntilQuiet()
    {
        _isThrottling = true;
        try
        {
            while (_isChanged)
            {
                await OverwriteReports();
                await Wait.RealSeconds(TimeInterval, _end.Token);
            }
        }
        finally
        {
            _isThrottling = false;
        }
    }

    // Reports that cannot be written stay in memory and are tried again with the next change.
    private async Task OverwriteReports()
    {
        await _file.WaitAsync();
        try
        {
            if (!_isChanged)
                return;

            _isChanged = false;
            var content = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_reportItems));
            await Writes.Run(() =>
            {
                AtomicFile.Write(_pathToReports, content);
                return Task.FromResult(true);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (Writes.IsRefusalNews())
                Log.Warning($"The reports cannot be written: {e.Message}", ErrorTags.Storage);
        }
        finally
        {
            _file.Release();
        }
    }
}

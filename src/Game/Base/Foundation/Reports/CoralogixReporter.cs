using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>
/// Takes log lines, keeps them until the log service has them, and sends them from time to time, put together by the
/// area that logged. Main thread only.
/// </summary>
public abstract partial class CoralogixReporter(ReporterSettings settings, LocalReporterStorage storage) : IDisposable
{
    private const int MostWords = 490;

    private readonly HashSet<CoralogixReportItem> _itemsInProcess = [];
    private CancellationTokenSource? _running;
    private bool _isReporting;

    /// <summary>Where reports go, asked anew at each sending; none while the game has no backend.</summary>
    protected abstract Uri? LoggerUrl { get; }

    /// <summary>Begins to listen to the core logger and to send.</summary>
    public void Start()
    {
        Dispose();
        _running = new CancellationTokenSource();
        CoreLogger.OnLogMessage += OnLogMessage;
        if (settings.UpdateTrigger.HasFlag(EUpdateTrigger.OnInit))
            FlushReports();
        if (settings.UpdateTrigger.HasFlag(EUpdateTrigger.ByInterval))
            SendByInterval(_running.Token).Forget(ErrorTags.Network);
    }

    /// <summary>Ends listening and sending; what has not arrived waits for the next start.</summary>
    public void Dispose()
    {
        CoreLogger.OnLogMessage -= OnLogMessage;
        _running?.Cancel();
        _running = null;
    }

    /// <summary>Sends at once what waits, unless the reporter stands still.</summary>
    public void FlushReports()
    {
        if (_running is { } running)
            Send(running.Token);
    }

    /// <summary>Keeps a line for the next sending.</summary>
    public void Report(LogMessageData message)
    {
        // What goes wrong in here must not be reported in turn, without end.
        if (_isReporting)
            return;

        _isReporting = true;
        try
        {
            if (storage.GetAllReports.Count >= settings.MessagesLimit)
                FlushReports();
            storage.Add(ReportItemHandler(message, LogItemHandler(message)));
            if (settings.UpdateTrigger.HasFlag(EUpdateTrigger.AfterEachLog))
                FlushReports();
        }
        finally
        {
            _isReporting = false;
        }
    }

    /// <summary>The item with the names under which the service files the line.</summary>
    protected abstract CoralogixReportItem ReportItemHandler(LogMessageData message, CoralogixLogItem line);

    /// <summary>The line itself.</summary>
    protected virtual CoralogixLogItem LogItemHandler(LogMessageData message)
    {
        var now = Stage.Clock.UtcNow.ToUnixTimeMilliseconds();
        return new CoralogixLogItem
        {
            Category = message.Tag,
            Timestamp = now,
            Severity = CoralogixLogItem.GetSeverityType(message.LogType),
            BodyData =
            {
                ["msg"] = Secrets.Hide(Shorten(message.Stacktrace == null ? message.Message : $"{message.Message}\n{message.Stacktrace}")),
                ["timestamp"] = $"{now}",
                ["memberName"] = message.CallerMemberName,
                ["errorHash"] = message.Stacktrace == null
                    ? ErrorHashUtils.GetErrorHashFromMessage(message.Message, message.CallerFilePath, message.CallerMemberName)
                    : ErrorHashUtils.GetErrorHash(message.Stacktrace),
            },
        };
    }

    private void OnLogMessage(LogMessageData message)
    {
        if ((settings.SupportedLogType & message.LogType) != 0)
            Report(message);
    }

    private async Task SendByInterval(CancellationToken token)
    {
        while (true)
        {
            await Wait.RealSeconds(settings.UpdateInterval, token);
            Send(token);
        }
    }

    private void Send(CancellationToken token)
    {
        if (LoggerUrl is not { } address)
            return;

        var uploads = storage.GetAllReports
            .Where(_itemsInProcess.Add)
            .GroupBy(item => item.SubsystemName)
            .OrderBy(area => area.Key)
            .SelectMany(area => area.Chunk(settings.MessagesInGroup))
            .ToList();
        foreach (var items in uploads)
            Send(address, items, token).Forget(ErrorTags.Network);
    }

    private async Task Send(Uri address, CoralogixReportItem[] items, CancellationToken token)
    {
        try
        {
            if (await Upload(address, Merge(items), token))
                storage.Remove(items);
        }
        finally
        {
            _itemsInProcess.ExceptWith(items);
        }
    }

    // An answer that refuses the upload is no reason to ask again at once.
    private async Task<bool> Upload(Uri address, CoralogixReportItem upload, CancellationToken token)
    {
        var body = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(upload));
        for (var attempt = 0; attempt < settings.Attempts; attempt++)
        {
            var request = new WebRequest("POST", address) { Body = body };
            request.Headers["Content-Type"] = "application/json; charset=utf-8";
            request.Headers["x-request-timestamp"] = $"{Stage.Clock.UtcNow.Ticks}";
            var reply = await Internet.Current.Send(request, token);
            if (reply.Code != 0)
                return reply.IsSuccess;
            CoreLogger.LogWarning(reply.Error!);
        }

        return false;
    }

    private static CoralogixReportItem Merge(CoralogixReportItem[] items) => new()
    {
        ApplicationName = items[0].ApplicationName,
        SubsystemName = items[0].SubsystemName,
        ComputerName = items[0].ComputerName,
        LogEntries = [.. items.SelectMany(item => item.LogEntries)],
    };

    // The service takes so many words and signs.
    private static string Shorten(string text)
    {
        var words = 0;
        var end = text.Length;
        foreach (var word in Words().EnumerateMatches(text))
        {
            words++;
            if (words == MostWords)
                end = word.Index;
            if (words > MostWords)
                return text[..end];
        }

        return text;
    }

    [GeneratedRegex("""\s+|(?<=[=/:@#$*|,;'"\\(\[{})\]><])|(?=[=/:@#$*|,;'"\\(\[{})\]><])""")]
    private static partial Regex Words();
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>Adds to each line who had it, on what machine, and what the caller told with it.</summary>
public sealed class ErrorReporter(
    IUserInfo userInfo, ITimeProvider timeProvider, IBackendConfiguration backend, LocalReporterStorage storage,
    ReporterSettings? settings = null)
    : CoralogixReporter(settings ?? new(), storage)
{
    private const string LoggerPath = "/api/v1/logger";

    /// <summary>When a line was first logged, if it had to wait to be reported.</summary>
    public const string CachedTimestampKey = "cached_timestamp_ms";

    /// <summary>Known once the player's data are loaded.</summary>
    public IReadOnlyPlayerProgress? Player { get; set; }

    /// <summary>Known once the services run.</summary>
    public ProfileInformationService? Profile { get; set; }

    protected override Uri? LoggerUrl => backend.BaseRemoteLoggerUrl is { } host ? new Uri(host + LoggerPath) : null;

    protected override CoralogixReportItem ReportItemHandler(LogMessageData message, CoralogixLogItem line) => new()
    {
        ApplicationName = GameConfiguration.AppClientName,
        ComputerName = userInfo.ClientDeviceId,
        SubsystemName = message.Tag,
        LogEntries = [line],
    };

    protected override CoralogixLogItem LogItemHandler(LogMessageData message)
    {
        var line = base.LogItemHandler(message);
        var body = line.BodyData;
        body["timestamp"] = timeProvider.ServerTimeInMilliseconds;
        body["severity"] = $"{message.LogType}";
        body["clientVersion"] = PlatformApplication.Version;
        body["deviceModel"] = PlatformApplication.DeviceModel;
        body["osVersion"] = PlatformApplication.DeviceOs;
        body["deviceType"] = PlatformApplication.DeviceType;
        body["versionCode"] = PlatformApplication.BuildNumber;
        body["country"] = userInfo.CountryCode;
        body["userId"] = userInfo.UserId;
        body["profileName"] = Profile?.ProfileId;
        body["client_device_id"] = userInfo.ClientDeviceId;
        if (Player != null)
            body["userLevel"] = Player.Progress;
        if (message.Payload is LoggerPayload payload)
            Add(payload, line);
        return line;
    }

    private static void Add(LoggerPayload payload, CoralogixLogItem line)
    {
        foreach (var (key, value) in payload.Data)
            line.BodyData[key] = Secrets.Hide(key, value);
        if (payload.Data.GetValueOrDefault(CachedTimestampKey) is not long timestamp)
            return;

        line.Timestamp = timestamp;
        line.BodyData["timestamp"] = $"{timestamp}";
    }
}

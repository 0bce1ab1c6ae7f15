using Newtonsoft.Json.Linq;

namespace Oravine.Game.Teams.Service.Chat;

// Bringing the history up to date.
public sealed partial class TeamsChatService
{
    private const int MostRetries = 3;

    private readonly SemaphoreSlim _refreshGate = new(1, 1);
    private bool _refreshQueued;
    private bool _refreshingNotification;

    private static TeamOperationResult<bool> InvalidHistory => Failed(TeamError.InvalidResponse, TeamsChatHttpTransport.LoadFailed);

    public async Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken cancellationToken = default)
    {
        if (!SynchronizeMembership() || !teams.IsConnected || !teams.HasLoadedMembership)
            return Unavailable;

        var generation = _generation;
        await _refreshGate.WaitAsync(cancellationToken);
        try
        {
            return IsCurrent(generation) && teams.IsConnected ? await ReadPagesAsync(generation, cancellationToken) : Unavailable;
        }
        catch (Exception e) when (TeamsResponseParser.IsMalformed(e))
        {
            return InvalidHistory;
        }
        finally
        {
            _refreshGate.Release();
        }
    }

    private async Task<TeamOperationResult<bool>> ReadPagesAsync(int generation, CancellationToken cancellationToken)
    {
        var (start, high) = (_history.SessionFloor, (int?)null);

        // What the first load brings is old news.
        var tracksReceived = start != null;
        while (true)
        {
            var page = await transport.GetHistoryAsync(_channel!, cancellationToken, configuration.ChatInitialHistoryCount, start, high);
            cancellationToken.ThrowIfCancellationRequested();
            if (!IsCurrent(generation))
                return Unavailable;
            if (!page.Success)
                return page.AsFailure<bool>();
            if (page.Data?["sync"] is not JObject sync || !Continues(sync, start, high) || !ApplyPage(page.Data, tracksReceived))
                return InvalidHistory;

            _serverTimeOffset = (long)sync["serverTime"]! - TeamsTime.DeviceNow;
            ScheduleExpiry();
            NotifyChanged();
            if ((bool)sync["complete"]!)
                return TeamOperationResult<bool>.Succeeded(true);
            (start, high) = ((int?)sync["nextStart"], (int?)sync["highWatermark"]);
        }
    }

    /// <summary>Whether a page is the one that was asked for, of a history that has not moved meanwhile.</summary>
    private static bool Continues(JObject sync, int? start, int? high) =>
        (high == null || high == (int?)sync["highWatermark"])
        && (start == null || (int?)sync["rangeStart"] == Math.Max(start.Value, (int?)sync["retentionFloor"] ?? 0));

    private bool ApplyPage(JObject page, bool tracksReceived)
    {
        var known = _history.Messages.Select(message => message.Id).ToHashSet();
        if (!_history.Apply(page, _channel!, snapshot: true, endOffset: 0))
            return false;
        if (!tracksReceived)
            return true;

        foreach (var message in _history.Messages.Where(message => !message.IsSystem && !known.Contains(message.Id)).ToList())
        {
            TeamsAnalytics.Track(
                "teams_chat_message_received",
                ("team_id", _channel),
                ("character_count", TeamsAnalytics.CharacterCount(message.Text)),
                ("message_type", "text"));
        }

        return true;
    }

    private void QueueRefresh()
    {
        if (!_initialized || !teams.IsConnected)
            return;

        _refreshQueued = true;
        if (!_refreshingNotification)
            RefreshNotificationsAsync(_lifetime!.Token).Forget(TeamsService.LogTag);
    }

    private async Task RefreshNotificationsAsync(CancellationToken token)
    {
        _refreshingNotification = true;
        try
        {
            var failures = 0;
            while (_refreshQueued && !token.IsCancellationRequested)
            {
                _refreshQueued = false;
                var generation = _generation;
                var result = await RefreshAsync(token);
                if (result.Success)
                {
                    failures = 0;
                }
                else if (failures < MostRetries && MayPass(result.Error) && teams.IsConnected && IsCurrent(generation))
                {
                    await Wait.RealSeconds(1 << failures++, token);
                    _refreshQueued |= IsCurrent(generation);
                }
            }
        }
        finally
        {
            _refreshingNotification = false;
        }
    }

    private static bool MayPass(TeamError error) => error is TeamError.Unknown or TeamError.Offline or TeamError.Timeout or TeamError.InternalServerError;
}

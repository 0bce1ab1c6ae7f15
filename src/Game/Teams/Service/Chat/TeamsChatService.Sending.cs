using Newtonsoft.Json.Linq;

namespace Oravine.Game.Teams.Service.Chat;

// Sending and reporting messages.
public sealed partial class TeamsChatService
{
    private readonly HashSet<string> _reporting = [];

    // Outlives a failure, so that a second try carries the same id and the backend stores one message.
    private UnconfirmedSend? _unconfirmed;
    private bool _sending;

    public async Task<TeamOperationResult<bool>> SendAsync(string? text, CancellationToken cancellationToken = default)
    {
        SynchronizeMembership();
        var message = NormalizeMessageText(text) ?? "";
        var teamId = teams.CurrentTeam?.TeamId;
        var operationId = _unconfirmed?.Text == message ? _unconfirmed.OperationId : Guid.NewGuid().ToString();
        var started = Stage.Clock.Steady;
        var (outcome, error) = (TeamsAnalytics.Cancelled, TeamError.None);
        try
        {
            var result = Refuse(message) ?? await SendCoreAsync(message, operationId, cancellationToken);
            (outcome, error) = (TeamsAnalytics.Result(result.Error), result.Error);
            return result;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            (outcome, error) = (TeamsAnalytics.Result(TeamError.Unknown), TeamError.Unknown);
            throw;
        }
        finally
        {
            TeamsAnalytics.Track(
                "teams_chat_send_result",
                ("team_id", teamId),
                ("operation_id", operationId),
                ("character_count", TeamsAnalytics.CharacterCount(message)),
                ("result", outcome),
                ("error_code", TeamsAnalytics.ErrorCode(error)),
                ("duration_ms", (long)(Stage.Clock.Steady - started).TotalMilliseconds));
        }
    }

    public async Task<TeamOperationResult<bool>> ReportAsync(string messageId, CancellationToken cancellationToken = default)
    {
        const string alreadyReported = "This message is already being reported.";
        if (!SynchronizeMembership() || !teams.IsConnected)
            return Unavailable;

        var reportKey = $"{_identity}:{_channel}:{messageId}";
        if (_reporting.Contains(reportKey))
            return Failed(TeamError.TooManyRequests, alreadyReported);
        if (_history.Messages.FirstOrDefault(listed => listed.Id == messageId) is not { IsSystem: false } message || teams.IsCurrentUser(message.SenderId))
            return Failed(TeamError.InvalidRequest, "Only other players' messages can be reported.");
        if (!_history.BeginReport(messageId))
            return Failed(TeamError.InvalidRequest, alreadyReported);

        var (generation, isReported) = (_generation, false);
        _reporting.Add(reportKey);
        try
        {
            NotifyChanged();
            var payload = new JObject { ["messageId"] = messageId, ["channelId"] = _channel, ["offset"] = message.Offset };
            var result = await transport.SendAsync("report", payload, cancellationToken);
            cancellationToken.ThrowIfCancellationRequested();
            isReported = result.Success;
            return IsCurrent(generation) ? result : Unavailable;
        }
        finally
        {
            _reporting.Remove(reportKey);
            if (IsCurrent(generation))
                EndReport(messageId, isReported);
        }
    }

    private void EndReport(string messageId, bool isReported)
    {
        if (isReported)
            _history.HideReported(messageId);
        else
            _history.CancelReport(messageId, Now);
        NotifyChanged();
    }

    /// <summary>Null when the text may be sent now.</summary>
    private TeamOperationResult<bool>? Refuse(string text)
    {
        if (!SynchronizeMembership() || !teams.IsConnected)
            return Unavailable;
        if (text.Length == 0 || GetMessagePrefixLength(text, MaximumMessageLength) < text.Length)
            return Failed(TeamError.InvalidInput, $"Enter a message of up to {MaximumMessageLength} characters.");
        if (!HasValidUnicode(text))
            return Failed(TeamError.InvalidInput, "Enter a valid message.");
        if (!TeamsTextValidation.IsAllowed(profanity, text))
            return Failed(TeamError.ProfanityDetected, "Your message is inappropriate");
        return _sending ? Failed(TeamError.TooManyRequests, "Your message is still sending.") : null;
    }

    private async Task<TeamOperationResult<bool>> SendCoreAsync(string text, string operationId, CancellationToken cancellationToken)
    {
        var (generation, isSent) = (_generation, false);
        var id = AuthoritativeMessageId(_identity!, _channel!, operationId);
        (_sending, _unconfirmed) = (true, new(text, operationId));
        try
        {
            ShowPending(id, text);
            var result = await DeliverAsync(text, operationId, generation, cancellationToken);
            isSent = result.Success;
            if (!isSent)
                return result;

            _unconfirmed = null;
            if (_history.AcknowledgePending(id))
                NotifyChanged();
            QueueRefresh();
            return result;
        }
        finally
        {
            _sending = false;
            if (!isSent && IsCurrent(generation) && _history.RemovePending(id))
                NotifyChanged();
        }
    }

    private void ShowPending(string id, string text)
    {
        var now = Now;
        _history.AddPending(new()
        {
            Id = id,
            Text = text,
            SenderId = _identity,
            SenderName = SenderName(),
            SenderProfile = SenderProfile(),
            IsPending = true,
            CreatedAt = now,
            ExpiresAt = now + TeamChatMessage.RetentionMilliseconds,
        });
        ScheduleExpiry();
        NotifyChanged();
    }

    private async Task<TeamOperationResult<bool>> DeliverAsync(string text, string operationId, int generation, CancellationToken cancellationToken)
    {
        // The session's floor must be known first, or the message could fall below it and never be confirmed.
        var firstLoad = _history.SessionFloor == null ? await RefreshAsync(cancellationToken) : null;
        cancellationToken.ThrowIfCancellationRequested();
        if (!IsCurrent(generation) || !teams.IsConnected)
            return Unavailable;
        if (firstLoad is { Success: false })
            return firstLoad;

        var payload = new JObject
        {
            ["channelId"] = _channel,
            ["messageId"] = operationId,
            ["expiresAt"] = TeamsTime.DeviceNow + TeamChatMessage.RetentionMilliseconds,
            ["senderName"] = SenderName(),
            ["content"] = new JObject { ["type"] = "text", ["text"] = text },
        };
        var result = await transport.SendAsync("add", payload, cancellationToken);
        cancellationToken.ThrowIfCancellationRequested();
        return IsCurrent(generation) ? result : Unavailable;
    }

    private string SenderName() => SenderProfile()?.NickName ?? "";

    private UserInfo? SenderProfile() => teams.CurrentTeam?.Members.Find(member => teams.IsCurrentUser(member.UserId))?.UserInfo;

    private sealed record UnconfirmedSend(string Text, string OperationId);
}

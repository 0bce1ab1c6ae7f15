using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Chat;

// The small menu on somebody's message.
public sealed partial class TeamsChatPresentationService
{
    private string? _reportMessageId;
    private TeamsChatRowView? _reportRow;

    /// <summary>Reports a message, after the player has confirmed it.</summary>
    public void Report(string messageId)
    {
        if (_lifetime != null)
            Report(messageId, _lifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task Report(string messageId, CancellationToken token)
    {
        var generation = _chat.SessionGeneration;
        var result = await _chat.ReportAsync(messageId, token);
        if (!result.Success && !token.IsCancellationRequested && generation == _chat.SessionGeneration)
            ShowError(TeamsFloatingTextId.ChatReportFailed);
    }

    private void RequestReport(string messageId)
    {
        if (FindReportableRow(messageId) is not { } row)
            return;

        (_reportMessageId, _reportRow) = (messageId, row);
        var sender = _items.Find(item => item.Message?.Id == messageId)?.Message!.SenderId;
        var support = _memberActions is { CanOpenSupport: true } ? () => OpenSupport(messageId) : (Action?)null;
        var addFriend = !string.IsNullOrEmpty(sender) && _memberActions?.CanAddFriend(sender) == true ? () => AddFriend(messageId, sender) : (Action?)null;
        if (!_view.ReportTooltip.ShowReport(row.Bubble, ConfirmReport, support, addFriend))
            CloseReportMenu();
    }

    /// <summary>The row of a message that the player may report, if it is seen.</summary>
    private TeamsChatRowView? FindReportableRow(string? messageId)
    {
        if (!IsVisible || !_teams.IsConnected)
            return null;
        var index = _items.FindIndex(item => item.Message is { IsSystem: false, IsPending: false } message && message.Id == messageId);
        return index >= 0 && !_teams.IsCurrentUser(_items[index].Message!.SenderId) && _view.List.RowAt(index) is TeamsChatRowView { IsActive: true } row ? row : null;
    }

    private void ConfirmReport()
    {
        var (messageId, isThere) = (_reportMessageId, _reportRow != null && FindReportableRow(_reportMessageId) == _reportRow);
        CloseReportMenu();
        if (isThere)
            ReportRequested?.Invoke(messageId!);
    }

    private void OpenSupport(string messageId)
    {
        if (FindReportableRow(messageId) == null)
            return;
        CloseReportMenu();
        _memberActions!.OpenSupport();
    }

    private void AddFriend(string messageId, string userId)
    {
        if (FindReportableRow(messageId) == null || _lifetime == null)
            return;
        CloseReportMenu();
        AddFriend(userId, _lifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task AddFriend(string userId, CancellationToken token)
    {
        var result = await _memberActions!.AddFriendAsync(userId, token, state: null);
        if (!result.Success && !token.IsCancellationRequested)
            ShowError(TeamsFloatingTextId.GenericFailure);
    }

    // The message may have left the chat, or its row may show another one now.
    private void UpdateReportMenu()
    {
        if (_reportMessageId != null && FindReportableRow(_reportMessageId) != _reportRow)
            CloseReportMenu();
    }

    private void CloseReportMenu()
    {
        if (_reportMessageId == null)
            return;
        (_reportMessageId, _reportRow) = (null, null);
        _view.ReportTooltip.CloseReport();
    }
}

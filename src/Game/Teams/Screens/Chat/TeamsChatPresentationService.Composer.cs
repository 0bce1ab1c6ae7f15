using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Teams.Screens.Chat;

// Writing and sending.
public sealed partial class TeamsChatPresentationService
{
    private readonly TeamsChatDraft _draft = new();
    private bool _sending;
    private bool _closingForSend;

    public void OpenComposer()
    {
        if (!_teams.IsConnected || !IsVisible)
            return;
        CloseReportMenu();
        _view.Composer.Open(LocalizationUtil.GetTranslationOrDefault("teams_chat_message_button", "Message"));
        _view.Composer.SetText(_draft.Text);
        _view.Composer.SetCanSend(!_sending);
        _view.SetConnectionState(true);
        ScrollToBottom();
    }

    private void CloseComposer()
    {
        _view.Composer.Close();
        _view.SetConnectionState(_teams.IsConnected);
    }

    // Closing discards the draft, unless it is being sent.
    private void OnComposerClosed()
    {
        if (!_closingForSend)
            _draft.Edit("");
        _view.SetConnectionState(_teams.IsConnected);
        UpdateBottomButton();
    }

    private void OnInputChanged(string text)
    {
        var length = TeamsChatService.GetMessagePrefixLength(text, _chat.MaximumMessageLength);
        if (length < text.Length)
        {
            text = text[..length];
            _view.Composer.SetText(text);
            ShowError(TeamsFloatingTextId.ChatCharacterLimit, _chat.MaximumMessageLength);
        }

        _draft.Edit(text);
    }

    private void UpdateComposerState()
    {
        var isConnected = _teams.IsConnected;
        if (!isConnected)
        {
            _view.Composer.Close();
            CloseReportMenu();
        }

        _view.SetConnectionState(isConnected);
        _view.Composer.SetCanSend(isConnected && !_sending);
    }

    private void Send()
    {
        var text = _view.Composer.Text;
        TeamsAnalytics.Track("teams_chat_send_clicked", ("team_id", _teams.CurrentTeam?.TeamId), ("character_count", TeamsAnalytics.CharacterCount(text.Trim())));
        if (_sending || _lifetime == null || !_teams.IsConnected || string.IsNullOrWhiteSpace(text))
            return;

        _draft.SetSession(_chat.SessionGeneration);
        _draft.Edit(text);
        var sent = _draft.Take();
        (_sending, _closingForSend) = (true, true);
        try
        {
            CloseComposer();
        }
        finally
        {
            _closingForSend = false;
        }

        _followLatest = true;
        Render();
        Send(sent, _lifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task Send((string Text, int Revision, int Session, int Visibility) sent, CancellationToken token)
    {
        try
        {
            UpdateComposerState();
            var result = await _chat.SendAsync(sent.Text, token);
            if (!result.Success)
                OnSendFailed(result.Error);
        }
        catch (Exception e) when (e is not OperationCanceledException && !token.IsCancellationRequested)
        {
            Log.Exception(e, TeamsService.LogTag);
            OnSendFailed(TeamError.Unknown);
        }
        finally
        {
            // A later visit has a sending of its own.
            if (!token.IsCancellationRequested)
            {
                _sending = false;
                UpdateComposerState();
            }
        }

        void OnSendFailed(TeamError error)
        {
            if (token.IsCancellationRequested || sent.Session != _chat.SessionGeneration)
                return;
            if (_draft.Restore(sent) && _view.Composer.IsOpen)
                _view.Composer.SetText(sent.Text);
            ShowError(error switch
            {
                TeamError.ProfanityDetected => TeamsFloatingTextId.ChatInappropriate,
                TeamError.TooManyRequests => TeamsFloatingTextId.ChatRateLimit,
                _ => TeamsFloatingTextId.ChatSendFailed,
            });
        }
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>
/// Keeps the chat's rows in step with what the team says and asks for. The reader stays where they are while rows come
/// and go; at the foot of the chat they follow the newest.
/// </summary>
public sealed partial class TeamsChatPresentationService : IDisposable
{
    // So close to the foot the reader counts as being there.
    private const float FollowDistance = 24;

    private readonly TeamsChatView _view;
    private readonly ITeamsChatService _chat;
    private readonly ITeamsService _teams;
    private readonly ITeamsLivesService _lives;
    private readonly TeamsMemberActionsController? _memberActions;
    private readonly Action<TeamsFloatingMessage> _showFloatingMessage;
    private readonly Subscriptions _subscriptions = new();
    private readonly HashSet<string> _seenKeys = [];
    private List<TeamsChatStreamItem> _items = [];
    private List<TeamsChatStreamItem> _previousItems = [];
    private List<float> _offsets = [0];

    private CancellationTokenSource? _lifetime;
    private int _layoutSession = -1;
    private bool _rendering;
    private bool _followLatest = true;
    private bool _hasNewMessages;
    private bool _renderedHistory;

    public TeamsChatPresentationService(
        TeamsChatView view, ITeamsChatService chat, ITeamsService teams, ITeamsLivesService lives, Action<TeamsFloatingMessage> showFloatingMessage,
        TeamsMemberActionsController? memberActions)
    {
        (_view, _chat, _teams, _lives, _showFloatingMessage, _memberActions) = (view, chat, teams, lives, showFloatingMessage, memberActions);
        _subscriptions
            .On(add => chat.Changed += add, remove => chat.Changed -= remove, Render)
            .On(add => lives.Changed += add, remove => lives.Changed -= remove, Render);
        view.List.Moved += OnScroll;
        view.Newer.Clicked += ScrollToBottom;
        view.Composer.TextChanged += OnInputChanged;
        view.Composer.Submitted += Send;
        view.Composer.Closed += OnComposerClosed;
        view.Composer.LayoutChanged += FollowLatest;
    }

    public event Action<JoinRequestData>? ApproveRequested;

    public event Action<JoinRequestData>? DenyRequested;

    public event Action<string>? ReportRequested;

    public event Action<string, UserInfo?>? ProfileRequested;

    /// <summary>The chat's page is shown.</summary>
    private bool IsVisible => _lifetime != null;

    private IEnumerable<JoinRequestData>? JoinRequests => _teams.IsLeader ? _teams.CurrentTeam?.PendingRequests : null;

    private float DistanceFromBottom => MathF.Max(0, _view.List.Scrolled!.Rect.Height - _view.List.Rect.Height) - _view.List.Scroll;

    /// <summary>Begins or ends a visit to the chat.</summary>
    public void SetVisible(bool visible)
    {
        if (visible == IsVisible)
            return;
        if (!visible)
        {
            StopSession();
            return;
        }

        _lifetime = new();
        (_renderedHistory, _followLatest, _hasNewMessages) = (false, true, false);
        _view.SetBottomButtonVisible(false);
        Render();
        Refresh(_lifetime.Token).Forget(TeamsService.LogTag);
        TickCardTimers(_lifetime.Token).Forget(TeamsService.LogTag);
        TickDonationFeedback(_lifetime.Token).Forget(TeamsService.LogTag);
    }

    public void Dispose()
    {
        StopSession();
        _subscriptions.Clear();
    }

    /// <summary>Builds the stream anew. What changes meanwhile waits for the next time.</summary>
    public void Render()
    {
        if (_rendering || !IsVisible)
            return;

        _rendering = true;
        try
        {
            UpdateMemberAvatars();
            if (_layoutSession != _chat.SessionGeneration)
                BeginChatSession();
            BuildStream();
            UpdateComposerState();
            if (_followLatest)
                _chat.MarkRead();
            RenderRows();
            _renderedHistory = true;
            UpdateReportMenu();
            UpdateBottomButton();
            _view.LivesView.RefreshFooter();
        }
        finally
        {
            _rendering = false;
        }
    }

    private void StopSession()
    {
        if (!IsVisible)
            return;
        _lifetime = _lifetime.CancelAndDispose();
        _donationFeedback.Clear();
        _items = [];
        _offsets = [0];
        _view.List.Show(0);
        CloseReportMenu();
        _sending = false;
        _draft.Hide();
        CloseComposer();
        _view.Composer.SetText("");
        _view.SetBottomButtonVisible(false);
    }

    // The player has another team, or is another player.
    private void BeginChatSession()
    {
        _layoutSession = _chat.SessionGeneration;
        _draft.SetSession(_layoutSession);
        CloseComposer();
        _view.Composer.SetText("");
        _seenKeys.Clear();
        _donationFeedback.Clear();
        (_followLatest, _hasNewMessages, _renderedHistory) = (true, false, false);
    }

    private void BuildStream()
    {
        var cards = _donationFeedback.UpdateRequests(_cards?.Requests, (float)Stage.Clock.UnscaledTime).Where(HasCard);
        var items = TeamsChatStream.Build(_chat.Messages, _lives.Requests, JoinRequests, _teams.IsLeader, _lives.Now, cards);
        if (_renderedHistory && !_followLatest)
            _hasNewMessages |= items.Exists(item => !_seenKeys.Contains(item.Key));
        _seenKeys.Clear();
        _seenKeys.UnionWith(items.Select(item => item.Key));
        (_previousItems, _items) = (_items, items);
    }

    /// <summary>Lays the rows out, and puts the reader back to the row that was at the top of the window.</summary>
    private void RenderRows()
    {
        var (list, previousOffsets, scroll) = (_view.List, _offsets, _view.List.Scroll);
        _offsets = OffsetsOf(_items);
        if (_renderedHistory && _offsets.SequenceEqual(previousOffsets) && HaveSameKeys(_items, _previousItems))
        {
            list.Refresh();
            FollowLatest();
            return;
        }

        list.Show(_items.Count, keepPlace: true);
        if (_followLatest)
            FollowLatest();
        else if (_renderedHistory)
            list.JumpTo(0, offset: TeamsChatStream.RestoreAnchor(_previousItems, previousOffsets, _items, _offsets, scroll) - TeamsChatView.Margin);
    }

    private static bool HaveSameKeys(List<TeamsChatStreamItem> items, List<TeamsChatStreamItem> others) =>
        items.Select(item => item.Key).SequenceEqual(others.Select(item => item.Key));

    private List<float> OffsetsOf(List<TeamsChatStreamItem> items)
    {
        var offsets = new List<float>(items.Count + 1) { TeamsChatView.Margin };
        foreach (var item in items)
            offsets.Add(offsets[^1] + HeightOf(item) + TeamsChatView.Spacing);
        return offsets;
    }

    private void FollowLatest()
    {
        if (IsVisible && _followLatest && DistanceFromBottom > 0 && !_view.List.IsDragged)
            _view.List.JumpTo(_items.Count - 1, at: 1, pivot: 1, offset: TeamsChatView.Margin);
    }

    private void OnScroll()
    {
        if (_rendering || !IsVisible)
            return;
        CloseReportMenu();
        _followLatest = DistanceFromBottom <= FollowDistance;
        if (_followLatest)
        {
            _hasNewMessages = false;
            _chat.MarkRead();
        }

        UpdateBottomButton();
    }

    private void ScrollToBottom()
    {
        (_followLatest, _hasNewMessages) = (true, false);
        Render();
    }

    private void UpdateBottomButton()
    {
        _view.Newer.Text = TeamsText.Get(_hasNewMessages ? "New messages" : "Bottom");
        _view.SetBottomButtonVisible(IsVisible && !_view.Composer.IsOpen && !_followLatest && _items.Count > 0);
    }

    private async Task Refresh(CancellationToken token)
    {
        if (!_teams.IsConnected)
            return;
        _lives.RequestRefresh();
        await _chat.RefreshAsync(token);
        if (_cards is { IsEnabled: true })
            await _cards.RefreshAsync(token);
        if (!token.IsCancellationRequested)
            Render();
    }

    private void ShowError(TeamsFloatingTextId id, params object?[] arguments)
    {
        if (_view.IsActive)
            _showFloatingMessage(new(id, arguments));
    }
}

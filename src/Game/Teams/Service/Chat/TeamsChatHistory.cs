using Newtonsoft.Json.Linq;

namespace Oravine.Game.Teams.Service.Chat;

/// <summary>The messages of one chat session, into which the backend's pages are merged.</summary>
public sealed class TeamsChatHistory
{
    private readonly Dictionary<string, TeamChatMessage> _messages = [];

    // An entry outlives its message, and keeps older copies of it from coming back.
    private readonly Dictionary<string, int> _versions = [];
    private readonly HashSet<string> _reported = [];
    private readonly List<TeamChatMessage> _ordered = [];
    private readonly List<TeamChatMessage> _visible = [];
    private readonly HashSet<string> _pendingReports = [];
    private int _version;
    private int _minimumRetainedOffset;
    private bool _hasSnapshot;

    /// <summary>The oldest first, without those that are being reported.</summary>
    public IReadOnlyList<TeamChatMessage> Messages => _visible;

    /// <summary>Where the next older page ends; 0 when there is none.</summary>
    public int NextEndOffset { get; set; }

    /// <summary>The lowest offset that this session keeps in step; none before its first page.</summary>
    public int? SessionFloor { get; set; }

    /// <summary>When the next message is dropped; <see cref="long.MaxValue"/> for never.</summary>
    public long NextExpiry => _ordered.Count == 0 ? long.MaxValue : _ordered.Min(message => message.KeptUntil);

    /// <summary>False, with nothing changed, for a malformed page.</summary>
    /// <param name="snapshot">The page replaces a range of offsets instead of only adding to it.</param>
    /// <param name="endOffset">Where that range ends; 0 for the newest message.</param>
    public bool Apply(JObject? history, string channelId, bool snapshot, int endOffset)
    {
        if (snapshot && history?["sync"] is JObject)
            return ApplySynchronized(history, channelId);
        if (TeamsChatPage.Read(history, channelId) is not { } page)
            return false;

        Merge(page, snapshot, endOffset);
        return true;
    }

    /// <summary>Applies a page that tells everything of its window: a message in it that the page lacks is gone.</summary>
    public bool ApplySynchronized(JObject? history, string channelId)
    {
        if (TeamsChatPage.Read(history, channelId) is not { } page || page.Window() is not var (start, end))
            return false;

        SessionFloor = Math.Max(SessionFloor ?? start, page.RetentionFloor ?? 0);
        foreach (var id in ReplacedBy(page, start, end))
        {
            _messages.Remove(id);
            _versions[id] = Math.Max(_versions.GetValueOrDefault(id), page.Version);
        }

        foreach (var item in page.Items.OfType<TeamsChatPage.Item>())
        {
            if (!_messages.ContainsKey(item.Id) && _versions.GetValueOrDefault(item.Id) <= page.Version)
                _versions.Remove(item.Id);
        }

        Merge(page, snapshot: false, endOffset: 0);
        return true;
    }

    public void AddPending(TeamChatMessage message)
    {
        if (!_messages.TryAdd(message.Id, message))
            return;

        _versions[message.Id] = 0;
        Sort();
    }

    /// <summary>False once the backend's copy has taken the message's place.</summary>
    public bool RemovePending(string id)
    {
        if (_messages.GetValueOrDefault(id) is not { Offset: <= 0 })
            return false;

        Forget([id]);
        Sort();
        return true;
    }

    public bool AcknowledgePending(string id)
    {
        if (_messages.GetValueOrDefault(id) is not { IsPending: true } message)
            return false;

        message.IsPending = false;
        return true;
    }

    public bool BeginReport(string id)
    {
        if (!_messages.ContainsKey(id) || !_pendingReports.Add(id))
            return false;

        Sort();
        return true;
    }

    public void CancelReport(string id, long now)
    {
        _pendingReports.Remove(id);
        PruneExpired(now);
        Sort();
    }

    public void HideReported(string id)
    {
        _pendingReports.Remove(id);
        _reported.Add(id);
        _messages.Remove(id);
        Sort();
    }

    /// <summary>Says whether any message was dropped.</summary>
    public bool PruneExpired(long now)
    {
        var expired = _ordered.FindAll(message => message.KeptUntil <= now);
        if (expired.Count == 0)
            return false;

        expired.ForEach(message => _messages.Remove(message.Id));
        Sort();
        return true;
    }

    public void Clear()
    {
        _messages.Clear();
        _versions.Clear();
        _reported.Clear();
        _pendingReports.Clear();
        _version = _minimumRetainedOffset = NextEndOffset = 0;
        (_hasSnapshot, SessionFloor) = (false, null);
        Sort();
    }

    private void Sort()
    {
        _ordered.Clear();
        _ordered.AddRange(_messages.Values
            .OrderBy(message => message.CreatedAt)
            .ThenBy(message => message.Offset)
            .ThenBy(message => message.Id, StringComparer.Ordinal));
        _visible.Clear();
        _visible.AddRange(_ordered.Where(message => !_pendingReports.Contains(message.Id)));
    }

    private void Merge(TeamsChatPage page, bool snapshot, int endOffset)
    {
        RaiseRetentionFloor(page.RetentionFloor ?? 0);
        if (snapshot && endOffset == 0 && page.Version != 0 && page.Version < _version)
            return;

        if (snapshot)
            ReplaceRange(page, endOffset);
        _version = Math.Max(_version, page.Version);
        foreach (var item in page.Items.OfType<TeamsChatPage.Item>())
            Merge(item);

        Sort();
        PruneExpired(page.ServerTime ?? TeamsTime.DeviceNow);
    }

    private void Merge(TeamsChatPage.Item item)
    {
        var (id, message) = (item.Id, item.Message);
        if (id.Length == 0 || _reported.Contains(id) || item.Offset < _minimumRetainedOffset)
            return;
        if (_versions.TryGetValue(id, out var known) && known >= message.Version && _messages.GetValueOrDefault(id) is not { IsPending: true })
            return;

        _versions[id] = message.Version;
        if (item.IsDeleted)
            _messages.Remove(id);
        else if (!string.IsNullOrWhiteSpace(message.Text))
            _messages[id] = message;
    }

    private void RaiseRetentionFloor(int floor)
    {
        if (floor <= _minimumRetainedOffset)
            return;

        _minimumRetainedOffset = floor;
        Forget([.. _messages.Values.Where(message => message.Offset != 0 && message.Offset < floor).Select(message => message.Id)]);
        if (NextEndOffset < floor)
            NextEndOffset = 0;
        Sort();
    }

    private void ReplaceRange(TeamsChatPage page, int endOffset)
    {
        var lowest = page.Items.Min(item => item is { HasOffset: true } ? item.Offset : (int?)null);
        Forget(ReplacedBy(page, page.NextEndOffset + 1 ?? lowest ?? 0, endOffset == 0 ? int.MaxValue : endOffset));

        var nextEnd = page.NextEndOffset ?? Math.Max(0, lowest - 1 ?? 0);
        if (endOffset > 0 || !_hasSnapshot)
            NextEndOffset = nextEnd < _minimumRetainedOffset ? 0 : nextEnd;
        _hasSnapshot = true;
    }

    /// <summary>The held messages of a range, but for those of which a newer version than the page's is known.</summary>
    private List<string> ReplacedBy(TeamsChatPage page, int start, int end) => [.. _messages.Values
        .Where(message => message.Offset != 0 && message.Offset >= start && message.Offset <= end)
        .Select(message => message.Id)
        .Where(id => page.Version == 0 || _versions.GetValueOrDefault(id) <= page.Version)];

    private void Forget(List<string> ids)
    {
        foreach (var id in ids)
        {
            _messages.Remove(id);
            _versions.Remove(id);
        }
    }
}

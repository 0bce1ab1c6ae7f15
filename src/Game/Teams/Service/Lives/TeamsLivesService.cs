using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Teams.Service.Lives;

/// <summary>Asks for lives, helps and collects. What the player does shows at once, laid over the backend's last document.</summary>
public sealed partial class TeamsLivesService(
    ITeamsService teams, IUserInfo user, ITeamsLivesWallet wallet, ITeamsLivesTransport transport, TeamsConfiguration configuration, IWebSocketEvents socket)
    : ITeamsLivesService, IService
{
    private const string NoReason = "none";

    private readonly List<TeamLivesRequest> _requests = [];
    private readonly List<PendingOperation> _pendingOperations = [];
    private bool _socketConnected = true;

    // The player to whom the last document belongs.
    private string? _identity;
    private string? _teamId;
    private long _serverOffset;
    private int? _maxBank;

    // Outlives a failure, so that a second try carries the same id.
    private RequestAttempt? _attempt;

    public event Action? Changed;

    public event Action<int>? HelpRewardReceived;

    public event Action<TeamHelpReward>? HelpRewardApplied;

    public bool IsAvailable => IsEnabled && teams.IsConnected && _socketConnected;

    public bool IsEnabled => configuration.IsLivesBankEnabled && wallet.IsEligible;

    public IReadOnlyList<TeamLivesRequest> Requests => IsEnabled ? WithPendingOperations(IsCurrent ? _requests : []) : [];

    public IReadOnlyList<TeamLifeDonation> Donations => IsAvailable ? wallet.Donations(UserId) : [];

    public long Now => TeamsTime.DeviceNow + _serverOffset;

    public long CooldownSeconds => TeamsTime.SecondsUntil(wallet.NextRequestAt(UserId), Now);

    public int CollectableCount => Math.Min(Donations.Count, wallet.AvailableSpace);

    public int UnclaimedCount => IsEnabled ? wallet.Donations(UserId).Count : 0;

    public bool RequestAvailable =>
        IsAvailable && IsCurrent && teams is { HasLoadedMembership: true, IsInTeam: true } && CooldownSeconds == 0 && !BankFull && !IsRequestPending;

    public bool IsConnected => teams.IsConnected;

    public bool CanRequest => RequestAvailable && _activeOperations == 0;

    public int? BankFullMax => BankFull ? _maxBank : null;

    public bool IsRequestPending => OwnOperations.Any(operation => operation.Request.Own);

    private static TeamOperationResult<bool> Unavailable => Failure("Free lives are unavailable.");

    private static TeamOperationResult<bool> RequestGone => Failure("This lives request is no longer available.");

    private string UserId => user.UserId ?? "";

    private bool IsCurrent => IsFor(_identity, _teamId);

    private bool BankFull => IsCurrent && wallet.Donations(UserId).Count >= _maxBank;

    private IEnumerable<PendingOperation> OwnOperations => _pendingOperations.Where(operation => IsFor(operation.Identity, operation.TeamId));

    /// <summary>"45s", "12m" or "1h 05m".</summary>
    public static string FormatCooldown(long seconds) => seconds switch
    {
        < 60 => $"{Math.Max(0, seconds)}s",
        < 3600 => $"{seconds / 60}m",
        _ => $"{seconds / 3600}h {seconds / 60 % 60:00}m",
    };

    /// <summary>"12:05" or "1:05:00".</summary>
    public static string FormatCooldownClock(long seconds) => seconds switch
    {
        < 0 => FormatCooldownClock(0),
        < 3600 => $"{seconds / 60:00}:{seconds % 60:00}",
        _ => $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}",
    };

    public bool IsHelpPending(string requestId) => OwnOperations.Any(operation => !operation.Request.Own && operation.Request.Id == requestId);

    public Task<TeamOperationResult<bool>> RequestAsync(CancellationToken token = default, string? source = null)
    {
        var (reason, refusal) = IsAvailable ? RequestObstacle() : (UnavailableReason(), Unavailable);
        TrackClick(ITeamsLivesTransport.Request, reason, source);
        if (refusal != null)
            return Task.FromResult(refusal);

        if (_attempt == null || !IsFor(_attempt.Identity, _attempt.TeamId))
            _attempt = new(Guid.NewGuid().ToString(), UserId, teams.CurrentTeam!.TeamId, wallet.Capacity);

        var payload = new JObject { ["teamId"] = _attempt.TeamId, ["requestId"] = _attempt.Id, ["capacity"] = _attempt.Capacity };
        payload.AddAnnotation(new TeamsAnalyticsOperation(_attempt.Id));
        return ExecuteAsync(ITeamsLivesTransport.Request, payload, token);
    }

    public Task<TeamOperationResult<bool>> HelpAsync(string requestId, CancellationToken token = default, string? source = null)
    {
        var (reason, refusal) = IsAvailable ? HelpObstacle(requestId) : (UnavailableReason(), Unavailable);
        TrackClick(ITeamsLivesTransport.Help, reason, source);
        if (refusal != null)
            return Task.FromResult(refusal);

        var payload = new JObject { ["teamId"] = teams.CurrentTeam?.TeamId, ["requestId"] = requestId };
        payload.AddAnnotation(new TeamsAnalyticsOperation(TeamsAnalytics.OperationId($"help:{UserId}:{requestId}")));
        return ExecuteAsync(ITeamsLivesTransport.Help, payload, token);
    }

    public int Collect(string? donationId, string? source, string? impressionSource)
    {
        TrackClick("claim", IsAvailable ? CollectObstacle(donationId) : UnavailableReason(), source, impressionSource);
        var collected = IsAvailable ? wallet.Collect(UserId, donationId) : 0;
        if (collected <= 0)
            return collected;

        TeamsAnalytics.TrackLives(
            "team_lives_claimed", ("amount", collected), ("source", source), ("amount_left", Donations.Count), ("impression_source", impressionSource));
        Changed?.Invoke();
        return collected;
    }

    private static TeamOperationResult<bool> Failure(string message) => TeamOperationResult<bool>.Failed(TeamError.InvalidRequest, message);

    private static void TrackClick(string action, string reason, string? source, string? impressionSource = null) => TeamsAnalytics.TrackLives(
        "teams_lives_action_clicked", ("action", action), ("reason", reason), ("source", source), ("impression_source", impressionSource));

    private bool IsFor(string? identity, string? teamId) => identity == user.UserId && teamId == teams.CurrentTeam?.TeamId;

    private bool HasDonation(string id) => Donations.Any(donation => donation.Id == id);

    private string UnavailableReason() =>
        !configuration.IsLivesBankEnabled ? "feature_disabled" : teams.IsConnected && _socketConnected ? "teams_locked" : "offline";

    private (string Reason, TeamOperationResult<bool>? Refusal) RequestObstacle()
    {
        if (!teams.IsInTeam)
            return ("not_in_team", Failure("Join a team to request lives."));
        if (CooldownSeconds > 0)
            return ("cooldown", Failure("Please wait before requesting lives again."));
        return BankFull ? ("bank_limit", Failure("Collect your lives before requesting more.")) : (NoReason, null);
    }

    private (string Reason, TeamOperationResult<bool>? Refusal) HelpObstacle(string requestId)
    {
        if (Requests.FirstOrDefault(listed => listed.Id == requestId) is not { } request)
            return ("donation_unavailable", RequestGone);

        return TeamsLivesRequestRules.GetHelpState(request, Now) switch
        {
            TeamsLivesHelpState.AlreadyHelped => ("already_helped", Failure("You have already helped this teammate.")),
            TeamsLivesHelpState.Unavailable => ("request_full", RequestGone),
            _ => (NoReason, null),
        };
    }

    private string CollectObstacle(string? donationId)
    {
        if (donationId == null ? Donations.Count == 0 : !HasDonation(donationId))
            return "donation_unavailable";
        return wallet.AvailableSpace < 1 ? "bank_full" : NoReason;
    }

    // The stored requests are never changed by this: an operation that fails leaves no trace.
    private List<TeamLivesRequest> WithPendingOperations(List<TeamLivesRequest> stored)
    {
        if (_pendingOperations.Count == 0)
            return stored;

        var shown = stored.ConvertAll(request =>
            IsHelpPending(request.Id) && !request.Helped && request.Count < request.Capacity && Now < request.ExpiresAt ? AsHelped(request) : request);
        foreach (var own in OwnOperations.Select(operation => operation.Request).Where(request => request.Own))
        {
            if (!shown.Exists(request => request.Id == own.Id))
                shown.Add(own);
        }

        return shown;
    }

    private static TeamLivesRequest AsHelped(TeamLivesRequest request) => new()
    {
        Id = request.Id,
        SenderId = request.SenderId,
        SenderName = request.SenderName,
        CreatedAt = request.CreatedAt,
        ExpiresAt = request.ExpiresAt,
        Capacity = request.Capacity,
        Own = request.Own,
        Count = request.Count + 1,
        Helped = true,
        IsPending = true,
    };

    private sealed record PendingOperation(string Identity, string? TeamId, TeamLivesRequest Request);

    private sealed record RequestAttempt(string Id, string Identity, string TeamId, int Capacity);
}

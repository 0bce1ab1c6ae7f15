/*
 * Holds the team's card requests, the daily donation allowance and the request cooldown, and lets
 * the player ask for a card or give one. InitializeAsync comes first: it creates the lifetime that
 * refreshes need and subscribes to the signals that queue them. The public properties are worked
 * out on each read from the last applied state, and show nothing of it once the player, team or
 * album differs. Reads, requests and donations take turns through one gate, and _pendingAction
 * marks the request or donation under way. Changed tells listeners to read the properties again.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Home.Social.Gifts;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.Service.Cards;

/// <summary>Keeps the team's side of card trading. The album's side, with the cards themselves, is <see cref="ICardsTeamTradingService"/>.</summary>
public sealed partial class TeamsCardsService(
    ITeamsService teams,
    IUserInfo user,
    TeamsConfiguration configuration,
    ITeamsCardsTransport transport,
    ICardsTeamTradingService trading,
    IWebSocketEvents socket) : ITeamsCardsService, IService
{
    private const string RequestAction = "request";

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Lets one read, request or donation through at a time, so that no answer is applied halfway
    /// through a donation.
    /// </summary>
    private readonly SemaphoreSlim _gate = new(1, 1);
    private readonly List<TeamCardRequest> _requests = [];
    /// <summary>
    /// Ids already reported to analytics, so that repeated reads do not count a request twice.
    /// </summary>
    private readonly HashSet<string> _receivedRequests = [];

    // What this game has given counts even while the backend's answers lag behind.
    private readonly Dictionary<string, TeamCardRequest> _confirmedRequests = [];
    /// <summary>
    /// The most donations known to be used in the day that ends at _confirmedDonationResetAt.
    /// ApplyState takes it off the limit.
    /// </summary>
    private int _confirmedDonationUsage;
    private long _confirmedDonationResetAt;

    private CancellationTokenSource? _lifetime;
    private CancellationTokenSource? _dailyResetLifetime;
    private long _nextRequestAt;
    private long _serverOffset;
    /// <summary>
    /// The scope that the held state belongs to; null before the first answer.
    /// </summary>
    private string? _scope;

    // "request", or the id of the request that is being answered.
    private string? _pendingAction;
    /// <summary>
    /// The last request not yet accepted, kept for another try. It is used again only for the same
    /// card within _pendingScope.
    /// </summary>
    private JObject? _pendingRequest;
    private string? _pendingScope;
    private bool _refreshQueued;
    private bool _refreshing;
    private int _dailyDonationLimit;
    private int _dailyDonationsRemaining;
    private long _dailyDonationResetAt;

    public event Action? Changed;

    public bool IsEnabled => configuration.IsCardsEnabled && trading.AlbumId.Length > 0;

    /// <summary>
    /// Comparing scopes makes old state invisible the moment the team or album changes, before any
    /// refresh has run.
    /// </summary>
    public bool HasLoadedState => _scope == Scope;

    public bool IsAvailable => IsEnabled && teams is { IsConnected: true, HasLoadedMembership: true };

    /// <summary>
    /// Milliseconds on the backend's clock; the plain device time until a first answer has set the
    /// offset.
    /// </summary>
    public long Now => TeamsTime.DeviceNow + _serverOffset;

    public long CooldownSeconds => HasLoadedState ? TeamsTime.SecondsUntil(_nextRequestAt, Now) : 0;

    public bool CanRequest => IsAvailable && teams.IsInTeam && HasLoadedState && _pendingAction == null && CooldownSeconds == 0;

    public int UnclaimedCount => IsEnabled ? trading.UnclaimedCardsCount : 0;

    public TimeSpan TimeUntilDonationReset => TimeSpan.FromMilliseconds(HasLoadedState ? Math.Max(0, _dailyDonationResetAt - Now) : 0);

    public int DailyDonationLimit => HasLoadedState ? _dailyDonationLimit : 0;

    /// <summary>
    /// Reads 0 once the reset time has passed, until a refresh brings the new day's number.
    /// </summary>
    public int DailyDonationsRemaining => HasLoadedState && Now < _dailyDonationResetAt ? _dailyDonationsRemaining : 0;

    /// <summary>
    /// A donated request stays listed until it expires, even if the album would no longer show it.
    /// The list is a new one on each read.
    /// </summary>
    public IReadOnlyList<TeamCardRequest> Requests => IsEnabled && HasLoadedState
        ? _requests.FindAll(request => Now < request.ExpiresAt && (request.IsDonated || trading.IsRequestVisible(request.AlbumId, request.CardId, request.Own)))
        : [];

    public int AvailableHelpCount => IsAvailable && _pendingAction == null && DailyDonationsRemaining > 0 ? Requests.Count(CanAnswer) : 0;

    /// <summary>
    /// Giving "u1:t1:a1", it turns into "u1:t2:a1" with a change of team. Code that awaits keeps
    /// the string from before and compares it afterwards.
    /// </summary>
    private string Scope => $"{user.UserId}:{teams.CurrentTeam?.TeamId}:{trading.AlbumId}";

    public Task InitializeAsync()
    {
        // A second call does nothing, or each signal would be subscribed twice.
        if (_lifetime != null)
            return Task.CompletedTask;

        _lifetime = new();
        _subscriptions
            .OnSocket(socket, QueueRefresh, closed: null, OnMessage)
            .On<TeamUpdatedSignal>(OnScopeMayHaveChanged)
            .On<CardsUpdateActiveEventSignal>(OnScopeMayHaveChanged)

            // At the socket's message they are not held yet, and none would be found.
            .On<GiftsReceivedSignal>(QueueRefresh)
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
        QueueRefresh();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Timer, signals and lifetime end before the state is dropped. With no scope held,
    /// HasLoadedState is false and the properties built on it fall back to 0 or empty.
    /// </summary>
    public Task DeinitializeAsync()
    {
        _dailyResetLifetime = _dailyResetLifetime.CancelAndDispose();
        _subscriptions.Clear();
        _lifetime = _lifetime.CancelAndDispose();
        _requests.Clear();
        ForgetScope();
        (_scope, _pendingRequest, _pendingAction) = (null, null, null);
        return Task.CompletedTask;
    }

    public bool IsPending(string requestId) => _pendingAction == requestId;

    public void CollectReceived()
    {
        if (IsEnabled)
            trading.CollectReceived();
    }

    public Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken token = default) => ExecuteAsync(null, token);

    public Task<TeamOperationResult<bool>> RequestAsync(string cardId, CancellationToken token = default, string? source = null)
    {
        if (!CanRequest)
            return Task.FromResult(Refusal("Card requests are unavailable right now."));
        if (trading.GetRequestableCards().FirstOrDefault(missing => missing.Id == cardId) is not { } card)
            return Task.FromResult(Refusal("This card cannot be requested."));

        // A second try for the same card keeps its id, so that the backend lists one request.
        if (_pendingRequest == null || _pendingScope != Scope || (string?)_pendingRequest["cardId"] != cardId)
            (_pendingScope, _pendingRequest) = (Scope, CreateRequest(card, source));
        // Tracked only after the request exists, so that the event carries the id that is sent.
        if (source == "teams_chat")
            CardTradingAnalytics.Action("send_request", "request_popup", card, DailyDonationsRemaining, "none", (string?)_pendingRequest["requestId"]);
        return ExecuteAsync(_pendingRequest, token);
    }

    /// <summary>
    /// Checks, waits for the gate and checks again, then lets the album's side give the card and
    /// counts it here without waiting for the backend's next state.
    /// </summary>
    public async Task<TeamOperationResult<bool>> DonateAsync(string requestId, CancellationToken token = default)
    {
        if (RefuseDonation(requestId) is { } refusal)
            return refusal;

        var scope = Scope;
        // Outside the try, so a cancelled wait releases nothing. The refusal below also leaves
        // before the try and must release the gate itself.
        await _gate.WaitAsync(token);

        // While it waited, another tap may have given the card, or the team may have changed.
        if ((scope == Scope ? RefuseDonation(requestId) : ScopeChanged()) is { } lateRefusal)
        {
            _gate.Release();
            return lateRefusal;
        }

        try
        {
            // This is the object held in _requests, not a copy, so ConfirmDonation marks the
            // listed request itself.
            var request = Requests.First(listed => listed.Id == requestId);
            _pendingAction = requestId;
            Changed?.Invoke();
            await trading.DonateAsync(teams.CurrentTeam?.TeamId, requestId, request.AlbumId, request.CardId);
            // The donation belonged to the former scope and must not use up the new one's
            // allowance.
            if (scope != Scope)
                return ScopeChanged();

            ConfirmDonation(request);
            return TeamOperationResult<bool>.Succeeded(true);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"A card was not given: {e}", TeamsService.LogTag);
            return Refusal("The card could not be sent. Please try again.");
        }
        finally
        {
            // The action has to be cleared before QueueRefresh, which would otherwise only leave
            // its flag up.
            _pendingAction = null;
            _gate.Release();
            Changed?.Invoke();
            QueueRefresh();
        }
    }

    private static TeamOperationResult<bool> Refusal(string message) => TeamOperationResult<bool>.Failed(TeamError.InvalidRequest, message);

    private static TeamOperationResult<bool> ScopeChanged() => Refusal("The player or team changed.");

    private bool CanAnswer(TeamCardRequest request) => request is { Own: false, IsDonated: false } && trading.CanDonate(request.AlbumId, request.CardId);

    /// <summary>Null when the card may be given now.</summary>
    private TeamOperationResult<bool>? RefuseDonation(string requestId)
    {
        // Any pending action blocks a donation, so a second tap is refused while the first is
        // under way.
        if (!IsAvailable || _pendingAction != null)
            return Refusal("Card donations are unavailable right now.");
        if (DailyDonationsRemaining == 0)
            return Refusal("You have reached your daily card donation limit.");
        return Requests.Any(request => request.Id == requestId && CanAnswer(request)) ? null : Refusal("You do not have this card to donate.");
    }

    /// <summary>
    /// With a limit of 5 and 3 remaining, this leaves 2 and a confirmed usage of 3. A late answer
    /// that still says 3 is then held to 2 by ApplyState, as long as its reset time is the same.
    /// </summary>
    private void ConfirmDonation(TeamCardRequest request)
    {
        request.IsDonated = true;
        _dailyDonationsRemaining = Math.Max(0, _dailyDonationsRemaining - 1);
        _confirmedRequests[request.Id] = request;
        _confirmedDonationResetAt = _dailyDonationResetAt;
        _confirmedDonationUsage = Math.Max(_confirmedDonationUsage, _dailyDonationLimit - _dailyDonationsRemaining);
    }

    /// <summary>
    /// Needs a current team, which CanRequest has checked. The new requestId stays with the object
    /// through later tries.
    /// </summary>
    private JObject CreateRequest(CardViewData card, string? source)
    {
        var setId = trading.GetSet(trading.AlbumId, card.Id)?.SetId;
        var request = new JObject
        {
            ["teamId"] = teams.CurrentTeam!.TeamId,
            ["requestId"] = Guid.NewGuid().ToString(),
            ["albumId"] = trading.AlbumId,
            ["cardId"] = card.Id,
            ["source"] = source,
            ["analytics"] = JObject.FromObject(CardTradingAnalytics.Properties(card, DailyDonationsRemaining, setId: setId)),
        };
        // Sent only when the album has a parent. TakeRequests matches on it to move a team mate's
        // request to this game's own round.
        if (trading.ParentAlbumId is { Length: > 0 } parent)
            request["parentAlbumId"] = parent;
        return request;
    }

    private void OnScopeMayHaveChanged()
    {
        // Raised before the refresh, as the properties may already read differently under the new
        // scope.
        Changed?.Invoke();
        QueueRefresh();
    }

    private void OnApplicationPause(bool isPaused)
    {
        // Only the return to the game refreshes; the state may have aged while it was paused.
        if (!isPaused)
            QueueRefresh();
    }

    private void OnMessage(WebSocketIncomingMessage message)
    {
        // A message that yields no notice compares as null and is passed over, like a notice that
        // does not name the cards.
        if (TeamsRefreshNotice.Read(message, configuration.Topic)?.Names("cards") == true)
            QueueRefresh();
    }
}

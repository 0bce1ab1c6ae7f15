/*
 * Brings the backend's card state into the service. QueueRefresh sets a flag, and a single loop
 * reads until the flag stays down; ExecuteAsync does each read, and also posts the player's own
 * request, under the gate that donations share. ApplyState then replaces the held fields, and
 * ReplayDonationsAsync takes the listed donations through the album before acknowledging them. The
 * scope is compared again after the awaits that lead to a change, so that an answer for one
 * player, team or album does not land in another.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.Service.Cards;

// Reading the backend's state, and seeing each donation in it through to the album.
public sealed partial class TeamsCardsService
{
    private void QueueRefresh()
    {
        // The flag stays up when no refresh can start now, for instance during a pending action;
        // the next call of StartQueuedRefresh picks it up.
        _refreshQueued = true;
        StartQueuedRefresh();
    }

    private void StartQueuedRefresh()
    {
        if (_refreshQueued && _lifetime != null && !_refreshing && _pendingAction == null && IsAvailable)
            RefreshNotificationsAsync(_lifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task RefreshNotificationsAsync(CancellationToken token)
    {
        _refreshing = true;
        try
        {
            // All that asks for a refresh in this frame gets the same one.
            await Wait.NextFrame(token);
            // The flag is lowered before the read, so a refresh asked for while the read runs
            // raises it again and gets another pass.
            while (_refreshQueued && IsAvailable && !token.IsCancellationRequested)
            {
                _refreshQueued = false;
                if (trading.UnclaimedCardsCount > 0)
                    trading.CollectReceived();
                await ExecuteAsync(null, token);
            }
        }
        finally
        {
            _refreshing = false;
        }
    }

    /// <param name="request">Null only reads.</param>
    private async Task<TeamOperationResult<bool>> ExecuteAsync(JObject? request, CancellationToken token)
    {
        if (!IsAvailable)
            return Refusal("Cards are unavailable right now.");

        // Outside the try: a wait that is cancelled has not taken the gate, and the finally must
        // not release it.
        await _gate.WaitAsync(token);
        try
        {
            // Taken after the wait, as the team or album may have changed in the queue.
            var scope = Scope;
            if (request != null)
            {
                _pendingAction = RequestAction;
                Changed?.Invoke();
            }

            // A failed post leaves _pendingRequest in place, so that RequestAsync can send it
            // again under the same id. It is dropped only after a success.
            var result = await transport.ExecuteAsync(request, token);
            if (scope != Scope)
                return ScopeChanged();
            if (!result.Success)
                return result.AsFailure<bool>();

            ApplyState(scope, result.Data!);
            if (request != null)
                _pendingRequest = null;
            return await ReplayDonationsAsync(scope, result.Data!.Donations, token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The team's cards were not updated: {e}", TeamsService.LogTag);
            return Refusal("Cards could not be updated. Please try again.");
        }
        finally
        {
            // Cleared before StartQueuedRefresh below, which starts nothing while an action is
            // pending.
            if (request != null)
                _pendingAction = null;
            _gate.Release();
            Changed?.Invoke();
            StartQueuedRefresh();
        }
    }

    private void ApplyState(string scope, TeamCardsState state)
    {
        // Donations confirmed for the former scope must go before TakeRequests, which would add
        // them to the new list.
        if (_scope != scope)
            ForgetScope();
        TakeRequests(state);

        _nextRequestAt = state.NextRequestAt;
        _dailyDonationLimit = Math.Max(0, state.DailyDonationLimit);
        // Another reset time means another donation day, for which the confirmed count no longer
        // holds.
        if (state.DailyDonationResetAt != _confirmedDonationResetAt)
            _confirmedDonationUsage = 0;
        // The backend's number can't undo a donation made here. With a limit of 5 and 2 confirmed,
        // an answer that still says 4 is held to 3.
        _dailyDonationsRemaining = Math.Clamp(state.DailyDonationsRemaining, 0, Math.Max(0, _dailyDonationLimit - _confirmedDonationUsage));
        _dailyDonationResetAt = state.DailyDonationResetAt;
        // Now adds this to the device's clock: a server time 600 ms ahead gives 600.
        _serverOffset = state.ServerTime - TeamsTime.DeviceNow;
        // Set before the two calls below. They read Requests, DailyDonationsRemaining and Now, and
        // the first two are empty or 0 until the scope matches.
        _scope = scope;

        TrackReceivedRequests();
        ScheduleDailyReset();
    }

    private void ForgetScope()
    {
        _confirmedRequests.Clear();
        _receivedRequests.Clear();
        (_confirmedDonationUsage, _confirmedDonationResetAt) = (0, 0);
    }

    /// <summary>
    /// A confirmed donation wins over the backend's copy of the same request: the copy is skipped
    /// and the local one, marked as donated, is added at the end until it expires.
    /// </summary>
    private void TakeRequests(TeamCardsState state)
    {
        foreach (var expired in _confirmedRequests.Values.Where(request => request.ExpiresAt <= state.ServerTime).ToList())
            _confirmedRequests.Remove(expired.Id);

        _requests.Clear();
        foreach (var request in state.Requests.Where(request => !_confirmedRequests.ContainsKey(request.Id)))
        {
            // A team mate may be in another round of the same album.
            if (request is { Own: false, ParentAlbumId.Length: > 0 } && request.ParentAlbumId == trading.ParentAlbumId)
                request.AlbumId = trading.AlbumId;
            _requests.Add(request);
        }

        _requests.AddRange(_confirmedRequests.Values);
    }

    private void TrackReceivedRequests()
    {
        if (DailyDonationsRemaining == 0)
            return;

        foreach (var request in Requests.Where(request => request is { Own: false, IsDonated: false }))
        {
            // The id is remembered only if the card is held, as Add comes last. A request for a
            // card that is missing now can still be tracked after the player gets one.
            if (trading.GetCard(request.AlbumId, request.CardId) is not { Amount: > 0 } card || !_receivedRequests.Add(request.Id))
                continue;

            var fields = CardTradingAnalytics.Properties(card, DailyDonationsRemaining, request.Id);
            (fields["message_type"], fields["amount"]) = ("card_request", card.Amount);
            CardTradingAnalytics.Track("teams_chat_message_received", fields);
        }
    }

    private void ScheduleDailyReset()
    {
        _dailyResetLifetime = _dailyResetLifetime.CancelAndDispose();
        // A reset time already past starts no timer. It would run out at once, and each refresh
        // would set off the next.
        if (_lifetime == null || _dailyDonationResetAt <= Now)
            return;

        _dailyResetLifetime = CancellationTokenSource.CreateLinkedTokenSource(_lifetime.Token);
        RefreshAtDailyResetAsync(_dailyResetLifetime.Token).Forget(TeamsService.LogTag);
    }

    private async Task RefreshAtDailyResetAsync(CancellationToken token)
    {
        await Wait.RealSeconds(TimeUntilDonationReset.TotalSeconds, token);
        QueueRefresh();
    }

    // The backend lists a donation until it hears that the card has left the album, and it hears so only once it holds that album.
    private async Task<TeamOperationResult<bool>> ReplayDonationsAsync(string scope, List<TeamCardDonation> donations, CancellationToken token)
    {
        var applied = new List<string>();
        // Donations from another album are left alone, neither applied nor acknowledged.
        foreach (var donation in donations.Where(donation => donation.AlbumId == trading.AlbumId))
        {
            try
            {
                // An undelivered donation is sent again under its own request id before the album
                // gives up the card.
                if (!donation.Delivered)
                    await SendAgainAsync(donation);
                if (scope != Scope)
                    return ScopeChanged();
                if (trading.ApplyConfirmedDonation(donation.AlbumId, donation.CardId, donation.GiftId))
                    applied.Add(donation.GiftId);
            }
            catch (InvalidOperationException e)
            {
                // The album no longer holds the card. The others are applied all the same.
                CoreLogger.LogError($"The donation {donation.GiftId} can't be applied: {e.Message}", TeamsService.LogTag);
            }
        }

        // Acknowledging waits until the album's change is stored, since the backend then stops
        // listing the donation and it could not be replayed. Until then the next read brings it
        // back.
        if (applied.Count > 0 && await trading.AreDonationsPersistedAsync(trading.AlbumId, applied))
        {
            if (scope != Scope)
                return ScopeChanged();
            await transport.AcknowledgeAsync([.. applied], token);
        }

        return TeamOperationResult<bool>.Succeeded(true);
    }

    /// <summary>
    /// Without a recipient the donation answers a request; with one it was sent straight from the
    /// album.
    /// </summary>
    private Task SendAgainAsync(TeamCardDonation donation) => string.IsNullOrEmpty(donation.RecipientId)
        ? trading.DonateAsync(donation.TeamId, donation.RequestId, donation.AlbumId, donation.CardId)
        : trading.SendFromAlbumAsync(donation.TeamId, donation.RecipientId, donation.RequestId, donation.AlbumId, donation.CardId);
}

/*
 * Publishes the bonus event's remaining time at each tick, as its end date minus the server's
 * time, both in milliseconds. Initialize must come first and takes an end date only if there is a
 * bonus event; without one, or after Stop, ticks leave TimeLeft unchanged.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Social.InviteFriends.Opening;

/// <summary>The time that the bonus event has left, while the main pop-up stands.</summary>
public sealed class InviteFriendsLiveOpTimeCounterProvider(IInviteFriendsService inviteFriendsService, ITimeProvider timeProvider) : ITimeCounterProvider, ITickable
{
    public const string CounterId = "InviteFriendsLiveOpTimeCounter";

    private long? _endDate;

    public string Id => CounterId;

    public BindableProperty<TimeSpan> TimeLeft { get; } = new();

    public void Initialize()
    {
        if (inviteFriendsService.TryGetInviteFriendsData(out var data) && !string.IsNullOrEmpty(data.LiveOpEventId))
            _endDate = data.EndDate;
    }

    public void Stop() => _endDate = null;

    public void Tick()
    {
        if (_endDate is { } end)
            TimeLeft.Value = TimeSpan.FromMilliseconds(end - timeProvider.ServerTimeInMilliseconds);
    }
}

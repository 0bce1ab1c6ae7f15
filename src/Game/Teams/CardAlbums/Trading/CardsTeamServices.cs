using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Sends cards through the teams' backend, within its daily limit, and knows the player's teammates.</summary>
public interface ICardsTeamRecipientsService
{
    bool IsEnabled { get; }

    int RemainingSends { get; }

    int DailySendLimit { get; }

    TimeSpan TimeUntilSendReset { get; }

    Task SendAsync(string recipientId, string operationId, string albumId, string cardId, CancellationToken token);

    Task<IReadOnlyList<FriendDataModel>> GetRecipientsAsync(CancellationToken token);

    bool TryGetRecipient(string? userId, [NotNullWhen(true)] out FriendDataModel? recipient);
}

/// <summary>Asks the player's team for a card.</summary>
public interface ICardsTeamRequestsService
{
    string AlbumId { get; }

    /// <summary>Until the next request is allowed.</summary>
    int CooldownSeconds { get; }

    bool CanAsk(string? albumId, CardViewData card);

    Task AskAsync(string? albumId, string cardId, Func<Task> closePopup, CancellationToken token, Action onCooldown);
}

/// <summary>What the teams do for albums. A game that is installed without them trades cards between friends, as plain gifts.</summary>
public sealed class CardsTeamServices(Lazy<ICardsTeamRecipientsService[]> recipients, Lazy<ICardsTeamRequestsService[]> requests)
{
    public ICardsTeamRecipientsService? Recipients => recipients.Value is [var service, ..] ? service : null;

    public ICardsTeamRecipientsService? EnabledRecipients => Recipients is { IsEnabled: true } service ? service : null;

    public ICardsTeamRequestsService? Requests => requests.Value is [var service, ..] ? service : null;
}

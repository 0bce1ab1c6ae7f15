using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>The team mates to whom the album can send a card.</summary>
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

/// <summary>The album's side of trading in a game in which no album ever runs.</summary>
internal sealed class TradingWithoutAlbum : ICardsTeamTradingService
{
    public string AlbumId => "";

    public string? ParentAlbumId => null;

    public int UnclaimedCardsCount => 0;

    public IReadOnlyList<CardViewData> GetRequestableCards() => [];

    public IReadOnlyList<SetViewData> GetRequestableSets() => [];

    public SetViewData? GetSet(string? albumId, string? cardId) => null;

    public CardViewData? GetCard(string? albumId, string? cardId) => null;

    public bool CanDonate(string? albumId, string? cardId) => false;

    public bool IsRequestVisible(string? albumId, string? cardId, bool own) => false;

    public void CollectReceived()
    {
    }

    public bool ApplyConfirmedDonation(string? albumId, string? cardId, string? giftId) => false;

    public Task<bool> AreDonationsPersistedAsync(string albumId, IEnumerable<string> giftIds) => Task.FromResult(false);

    public Task DonateAsync(string? teamId, string requestId, string albumId, string cardId) =>
        Task.FromException(new InvalidOperationException("You do not have this card to donate."));

    public Task SendFromAlbumAsync(string? teamId, string recipientId, string operationId, string albumId, string cardId) =>
        DonateAsync(teamId, operationId, albumId, cardId);
}

[RootInstaller]
public sealed class TradingWithoutAlbumInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TradingWithoutAlbum>().AsInterfaces().UnlessBound();
}

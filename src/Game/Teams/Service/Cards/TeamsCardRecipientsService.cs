using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.Service.Cards;

/// <summary>Offers the album the player's team mates as recipients, within the daily allowance of donations.</summary>
public sealed class TeamsCardRecipientsService(
    ITeamsService teams, TeamsConfiguration configuration, ICardsTeamTradingService trading, ITeamsCardsService cards) : ICardsTeamRecipientsService
{
    public bool IsEnabled => configuration.IsCardsEnabled;

    public int DailySendLimit => cards.DailyDonationLimit;

    public int RemainingSends => cards.DailyDonationsRemaining;

    public TimeSpan TimeUntilSendReset => cards.TimeUntilDonationReset;

    public async Task<IReadOnlyList<FriendDataModel>> GetRecipientsAsync(CancellationToken token = default)
    {
        if (!IsEnabled)
            return [];

        var own = await teams.GetMyTeamAsync(token);
        token.ThrowIfCancellationRequested();
        return own.Success ? [.. MatesIn(own.Data).Select(Convert)] : throw new InvalidOperationException("Team recipients could not be loaded.");
    }

    public bool TryGetRecipient(string? userId, [NotNullWhen(true)] out FriendDataModel? recipient)
    {
        recipient = MatesIn(IsEnabled ? teams.CurrentTeam : null)
            .Where(member => string.Equals(member.UserId, userId, StringComparison.OrdinalIgnoreCase))
            .Select(Convert)
            .FirstOrDefault();
        return recipient != null;
    }

    public async Task SendAsync(string? recipientId, string operationId, string albumId, string cardId, CancellationToken token = default)
    {
        token.ThrowIfCancellationRequested();
        if (!IsEnabled || string.IsNullOrEmpty(recipientId))
            throw new InvalidOperationException("Choose a recipient.");

        var teamId = TryGetRecipient(recipientId, out _) ? teams.CurrentTeam!.TeamId : null;
        await trading.SendFromAlbumAsync(teamId, recipientId, operationId, albumId, cardId);
        token.ThrowIfCancellationRequested();
        await cards.RefreshAsync(token);
    }

    private static FriendDataModel Convert(TeamMemberData member) => new()
    {
        HashedUserId = member.UserId!,
        FriendUserData = new()
        {
            RelationType = [],
            UserPayload = new()
            {
                TotalScore = member.UserInfo?.Level ?? 0,
                FrameIndex = member.UserInfo?.FrameIndex ?? 0,
                NickName = member.UserInfo?.NickName,
                SocialAvatarUrl = member.UserInfo?.SocialAvatarUrl,
                AvatarBadgeId = member.UserInfo?.AvatarBadgeId,
                AvatarIconId = member.UserInfo?.AvatarIconId,
                AvatarFrameId = member.UserInfo?.AvatarFrameId,
                UserInternalAvatar = member.UserInfo?.AvatarId ?? 0,
            },
        },
    };

    private IEnumerable<TeamMemberData> MatesIn(TeamData? team) =>
        team?.Members.Where(member => !string.IsNullOrEmpty(member.UserId) && !teams.IsCurrentUser(member.UserId)) ?? [];
}

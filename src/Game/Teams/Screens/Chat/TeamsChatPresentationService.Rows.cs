using Oravine.Game.Teams.Screens.Cards;
using Oravine.Game.Teams.Screens.Lives;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Teams.Screens.Chat;

// What each row of the stream shows.
public sealed partial class TeamsChatPresentationService
{
    // The members as they look now, by their ids and by the hashes of these.
    private readonly Dictionary<string, UserInfo?> _memberAvatars = [];

    public TeamsChatVariant VariantOf(int index) => _items[index] switch
    {
        { Message.IsSystem: true } => TeamsChatVariant.Announcement,
        { Message: { } message } => _teams.IsCurrentUser(message.SenderId) ? TeamsChatVariant.SelfMessage : TeamsChatVariant.OtherMessage,
        { Join: not null } => TeamsChatVariant.JoinRequest,
        { Lives: { } request } => request.Own ? TeamsChatVariant.SelfLivesRequest : TeamsChatVariant.LivesRequest,
        { Card: { } request } => request.Own ? TeamsChatVariant.SelfCardRequest : TeamsChatVariant.CardRequest,
        _ => throw new InvalidOperationException("An empty item stands in the chat's stream"),
    };

    public float HeightOf(int index) => _offsets[index + 1] - _offsets[index] - TeamsChatView.Spacing;

    /// <summary>Fills a row with the item of a number.</summary>
    public void ShowRow(Element row, int index)
    {
        switch (_items[index])
        {
            case { Message: { } message } when row is TeamsAnnouncementRowView announcement:
                announcement.Show(IsOwnFounding(message) ? TeamsText.Get("You created the team!") : message.Text);
                break;
            case { Message: { } message }:
                var sender = MemberOf(message.SenderId);
                ((TeamsChatRowView)row).Show(
                    message, _teams.IsConnected ? RequestReport : null, sender, () => ProfileRequested?.Invoke(message.SenderId!, sender ?? message.SenderProfile));
                break;
            case { Join: { } request }:
                ((TeamsJoinRequestRowView)row).Show(request, _teams.IsConnected, () => ApproveRequested?.Invoke(request), () => DenyRequested?.Invoke(request));
                break;
            case { Lives: { } request }:
                var asker = MemberOf(request.SenderId);
                _view.LivesView.ShowRequest((TeamsLivesRequestRowView)row, request, asker);
                ((TeamsLivesRequestRowView)row).SetProfileAction(() => ProfileRequested?.Invoke(request.SenderId, asker));
                break;
            case { Card: { } request }:
                ShowCardRequest((TeamsCardRequestRowView)row, request);
                break;
        }
    }

    private float HeightOf(TeamsChatStreamItem item) => item switch
    {
        { Message.IsSystem: true } => TeamsAnnouncementRowView.Height,
        { Message: { } message } => TeamsChatRowView.HeightOf(message.Text),
        { Join: not null } => TeamsJoinRequestRowView.Height,
        { Lives: not null } => TeamsLivesRequestRowView.Height,
        _ => HeightOf(item.Card!),
    };

    private bool IsOwnFounding(TeamChatMessage message) => message.EventType == "created" && _teams.IsCurrentUser(message.AffectedUserId);

    private UserInfo? MemberOf(string? userId) => _memberAvatars.GetValueOrDefault(userId ?? "");

    private void UpdateMemberAvatars()
    {
        _memberAvatars.Clear();
        foreach (var member in _teams.CurrentTeam?.Members ?? [])
        {
            if (string.IsNullOrEmpty(member.UserId))
                continue;
            _memberAvatars[member.UserId] = member.UserInfo;
            _memberAvatars[TeamsDigest.Hex(member.UserId)] = member.UserInfo;
        }
    }
}

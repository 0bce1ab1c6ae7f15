using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>Lists those who could get a card: friends or teammates, narrowed by a search.</summary>
/// <param name="render">Gets whether the team's page is shown, and who is on it.</param>
public sealed class CardsRecipientSelectionController(IFriendsService friends, ICardsTeamRecipientsService teams, Action<bool, IReadOnlyList<FriendDataModel>> render)
{
    private IReadOnlyList<FriendDataModel> _teamRecipients = [];
    private string _query = "";
    private bool _team;
    private int _generation;

    public void SelectFriends() => Select(team: false);

    /// <summary>Shows the teammates that are known at once, and the fetched ones unless the player has turned the page since.</summary>
    public async Task SelectTeamAsync(CancellationToken token)
    {
        Select(team: true);
        var generation = _generation;
        IReadOnlyList<FriendDataModel> teammates;
        try
        {
            teammates = await teams.GetRecipientsAsync(token);
        }
        catch (OperationCanceledException)
        {
            return;
        }
        catch (Exception)
        {
            teammates = [];
        }

        if (token.IsCancellationRequested || generation != _generation)
            return;
        _teamRecipients = teammates;
        Render();
    }

    public void Search(string? query)
    {
        _query = query?.Trim() ?? "";
        Render();
    }

    public void Render() => render(_team, [.. (_team ? _teamRecipients : friends.FriendsDataModels).Where(IsListed)]);

    private void Select(bool team)
    {
        _team = team;
        _generation++;
        Render();
    }

    private bool IsListed(FriendDataModel? player) =>
        player is { IsPlayer: false, FriendUserData.UserPayload: { } profile } && (profile.NickName ?? "").Contains(_query, StringComparison.OrdinalIgnoreCase);
}

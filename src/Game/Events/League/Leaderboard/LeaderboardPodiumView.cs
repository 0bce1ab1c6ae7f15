using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>The first three of a leaderboard on their drums. A tap on one opens the profile.</summary>
public sealed class LeaderboardPodiumView : Element
{
    private const float HeightWithInvite = 558;
    private const float HeightWithoutInvite = 614;

    // Where the drums have their lids, from the middle of the podium's foot.
    private static readonly (Vector2 Lid, float Avatar)[] Stands = [(new(0, 318), 190), (new(-300, 246), 160), (new(300, 218), 160)];

    private readonly LeaderboardPlayerCardController _controller;
    private readonly Place[] _places;
    private readonly Slot _content = new("Content") { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Pivot = Side.Bottom, Size = new(0, HeightWithInvite) };
    private readonly IBaseLeaderBoardParticipantModel?[] _shown = new IBaseLeaderBoardParticipantModel?[Stands.Length];

    public LeaderboardPodiumView(LeaderboardPlayerCardController controller) : base("Podium")
    {
        _controller = controller;
        _places = [.. Stands.Select((stand, index) => new Place(stand.Lid, stand.Avatar, () => OpenProfile(index)))];
        _content.Content = [new Picture("league/podium", "Drums") { Dock = Side.Bottom, Size = new(1125, 372) }, .. _places.Select(place => place.Holder)];
        Content = [_content];
    }

    /// <summary>The first participant with each of the ranks 1 to 3.</summary>
    public static IBaseLeaderBoardParticipantModel?[] SelectPlaces(IEnumerable<IBaseLeaderBoardParticipantModel>? players)
    {
        var places = new IBaseLeaderBoardParticipantModel?[Stands.Length];
        foreach (var player in players ?? [])
        {
            if (player.Rank >= 1 && player.Rank <= places.Length)
                places[player.Rank - 1] ??= player;
        }

        return places;
    }

    /// <param name="players">None hides the podium.</param>
    /// <param name="hasInvite">Whether the invitation of friends stands below it, and needs room.</param>
    public void Refresh(IEnumerable<IBaseLeaderBoardParticipantModel>? players, bool hasInvite)
    {
        var height = hasInvite ? HeightWithInvite : HeightWithoutInvite;
        (Size, MinSize) = (new(Size.X, height), new(0, height));
        SelectPlaces(players).CopyTo(_shown, 0);
        foreach (var (place, player) in _places.Zip(_shown))
            place.Show(player);
        Active = _shown.Any(player => player != null);
    }

    private void OpenProfile(int place)
    {
        if (_shown[place] is { } player)
            _controller.OpenProfile(player, GetAbove<QiroMasterLeaderBoardView>()?.ProfileAnalyticsSource ?? QiroMasterLeaderBoardView.WorldSource);
    }

    private sealed class Place
    {
        private readonly AvatarDisplayer _avatar;
        private readonly PlayerNameStyle _nameStyle = new();
        private readonly Label _playerName = new(name: "Name") { Anchor = Side.Top, Offset = new(0, 30), Size = new(290, 56), Style = Lettering.Edged(42), RichText = false };

        public Place(Vector2 lid, float size, Action onClick)
        {
            var avatar = AvatarDisplayer.Make(size, out _avatar);
            Holder = new("Podium place", onClick) { Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = lid, Size = new(size), Content = [avatar, _playerName] };
        }

        public Button Holder { get; }

        public void Show(IBaseLeaderBoardParticipantModel? player)
        {
            Holder.Active = player != null;
            if (player == null)
                return;
            _playerName.Text = LeaderboardPlayerCardController.NameOf(player);
            _nameStyle.Apply(_playerName, player.IsPlayer, player.FrameIndex);
            _avatar.Initialize(
                player.IconType, player.FrameIndex, player.SocialAvatarUrl, player.IsPlayer, player.AvatarBadgeId, player.AvatarIconId, player.AvatarFrameId);
        }
    }
}

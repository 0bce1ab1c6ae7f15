using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.Tournaments.Views.Races;

/// <summary>Place, face, name and points of somebody in a race.</summary>
public sealed class ParticipantEntryView : Plate
{
    private readonly Badge _rank = new("", Palette.Blue) { Name = "Rank", Anchor = Side.TopLeft, Offset = new(22, -20) };
    // The longest names take two lines.
    private readonly Label _playerName = new(name: "Name")
    {
        Dock = Side.Bottom, Offset = new(0, 70), Size = new(176, 46), Style = Lettering.OneLine(32) with { Wrap = true, MinSize = 18 }, RichText = false,
    };

    private readonly ProfileAvatarView _avatar;
    private readonly LeaderboardEntryModel _row;
    private IPlayerUIPublicInfoService _playerInfo = null!;

    public ParticipantEntryView(LeaderboardEntryModel row) : base((row.isPlayer ? Moulds.ChosenCard : Moulds.Card) with { Radius = 36 }, "Participant")
    {
        (_row, Size, MinSize) = (row, new(192, 262), new(192, 262));
        _playerName.Text = row.isPlayer && string.IsNullOrEmpty(row.name) ? Text.Of("RACE_YOU") : Text.Plain(row.name);
        var points = row.ShouldShowTargetPoint ? $"{row.accumulationPoints}/{row.targetPoint}" : $"{row.accumulationPoints}";
        Content =
        [
            ProfileAvatarView.Make(124, out _avatar).At(Side.Top, 0, -16), _rank, _playerName,
            new Label(points, "Points") { Dock = Side.Bottom, Offset = new(0, 22), Size = new(176, 50), Style = Lettering.Heavy(40), Color = Palette.Violet },
        ];
        UpdateMedal(row.rank);
    }

    [Inject]
    public void Inject(IPlayerIconService icons, IPlayerUIPublicInfoService playerInfo)
    {
        _playerInfo = playerInfo;
        _avatar.Show(icons, _row);
        SetNameStyle();
        Subscriptions.Of(_avatar).On<PlayerCosmeticsChangedSignal>(SetNameStyle);
    }

    /// <summary>Somebody who has no place yet counts as first.</summary>
    public void UpdateMedal(int rank) => _rank.Text = $"{Math.Max(1, rank)}";

    private void SetNameStyle() => _playerName.Color = _row.HasGoldenName(_playerInfo) ? Palette.Umber : Palette.Plum;
}

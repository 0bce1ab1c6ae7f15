using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Lives;

/// <summary>One life from a team mate, with a button that takes it.</summary>
public sealed class TeamsLifeDonationRowView : Plate
{
    public const float Height = 156;

    private static readonly TextStyle NameStyle = Lettering.Heavy(48) with { Align = TextAlign.Left };
    private static readonly TextStyle DetailStyle = Lettering.OneLine(42) with { Align = TextAlign.Left };

    private readonly TeamsAvatarView _avatar = new(112);
    private readonly PlayerNameStyle _nameStyle = new();
    private readonly Label _name = new(name: "Name") { Inset = new(166, 280, 22, 78), Style = NameStyle, Color = Palette.Caption, RichText = false };
    private readonly Label _detail = new(name: "Detail") { Inset = new(166, 280, 76, 28), Style = DetailStyle, Color = Palette.Plum };
    private readonly SmallButton _add;
    private Action<string>? _collect;
    private string? _id;

    public TeamsLifeDonationRowView() : base(Moulds.Card with { Drop = 0, Blur = 0 }, "Life")
    {
        (Size, Anchor) = (new(840, Height), Side.Center);
        _add = new(default, Collect, Tone.Green) { Name = "Add life", Size = new(230, 108), Dock = Side.Right, Offset = new(-24, 6) };
        (_avatar.Anchor, _avatar.Offset) = (Side.Left, new(84, 7));
        Content = [_avatar, new Picture("icons/heart") { Anchor = Side.Left, Offset = new(132, -34), Size = new(62) }, _name, _detail, _add];
    }

    /// <param name="sender">What is known of the giver's looks.</param>
    public void Show(TeamLifeDonation donation, Action<string> collect, UserInfo? sender)
    {
        (_id, _collect) = (donation.Id, collect);
        _nameStyle.Apply(_name, isLocalPlayer: false, sender?.FrameIndex ?? 0);
        _avatar.Show(sender, isLocalPlayer: false);
        _name.Text = TeamsResponseParser.DisplayName(donation.SenderName);
        _detail.Text = TeamsText.Get("sent you a life!");
        _add.Text = TeamsText.Get("Add");
    }

    private void Collect()
    {
        if (_id != null)
            _collect?.Invoke(_id);
    }
}

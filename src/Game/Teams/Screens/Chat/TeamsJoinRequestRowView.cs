using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>Somebody wants to join. Only the leader sees it, and answers.</summary>
public sealed class TeamsJoinRequestRowView : TeamsRequestRowView
{
    public const float Height = 268;

    private readonly Label _description = new(name: "Description")
    {
        Dock = Side.Left, Offset = new(40, 0), Size = new(296, 130), Style = Lettering.Plain(42) with { Align = TextAlign.Left, AutoSize = true }, Color = Palette.Violet,
    };

    private readonly SmallButton _decline;

    public TeamsJoinRequestRowView() : base("Join request", Tone.Violet, isOwn: false, Height)
    {
        _decline = new(" ", SecondaryAction, Tone.Red) { Name = "Decline", Size = new(238, 128), Dock = Side.Right, Offset = new(-288, 2) };
        (PrimaryButton.Name, PrimaryButton.Size, PrimaryButton.Dock, PrimaryButton.Offset) = ("Accept", new(238, 128), Side.Right, new(-28, 2));
        Body.Content = [_description, _decline, PrimaryButton];
    }

    /// <param name="isConnected">Without a connection nobody can be answered.</param>
    public void Show(JoinRequestData request, bool isConnected, Action approve, Action deny)
    {
        var user = request.UserInfo;
        Show(TeamsResponseParser.DisplayName(user?.NickName), TeamsText.Get("Level {0}", user?.Level ?? request.Score), null, approve, deny, isConnected);
        ShowAvatar(user, isLocalPlayer: false);
        _description.Text = TeamsText.Get("Wants to join your team");
        (PrimaryButton.Text, _decline.Text) = (TeamsText.Get("Accept"), TeamsText.Get("Decline"));
    }

    protected override void ApplySecondaryAvailability(bool available) => _decline.Tone = available ? Tone.Red : Tone.Off;
}

using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Page;

/// <summary>The head of the own team's chat.</summary>
public sealed class TeamsMyTeamView : Element
{
    private readonly TeamsHeader _header;
    private Action? _onMembers;

    public TeamsMyTeamView() : base("My team")
    {
        Inset = default;
        MembersButton = new(TeamsText.Label("Team info"), () => _onMembers?.Invoke(), Tone.Blue) { Name = "Team info", Size = new(290, 112) };
        Add(_header = new("", MembersButton));
    }

    public SmallButton MembersButton { get; }

    public void Show(string? teamName, Sprite? badge)
    {
        _header.Title.Text = Text.Plain(teamName);
        _header.ShowBadge(badge);
    }

    public void Bind(Action onMembers) => _onMembers = onMembers;
}

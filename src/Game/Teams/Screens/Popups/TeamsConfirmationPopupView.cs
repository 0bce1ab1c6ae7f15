using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Popups;

/// <summary>Asks whether something is really wanted.</summary>
public class TeamsConfirmationPopupView : TeamsPopupView
{
    private Action? _onConfirm, _onCancelConfirmation, _onCloseConfirmation;

    protected TeamsConfirmationPopupView()
    {
        ConfirmButton = new("-", () => _onConfirm?.Invoke()) { Name = "Confirm", Size = new(400, 170) };
        CancelConfirmationButton = new("-", () => _onCancelConfirmation?.Invoke(), Tone.Blue) { Name = "Cancel", Size = new(400, 170) };
    }

    public Label ConfirmationTitle { get; private set; } = null!;

    public Label ConfirmationText { get; } = MessageLayout.Message();

    public BigButton ConfirmButton { get; }

    public BigButton CancelConfirmationButton { get; }

    public void Bind(Action onConfirm, Action onCancelConfirmation, Action onCloseConfirmation) =>
        (_onConfirm, _onCancelConfirmation, _onCloseConfirmation) = (onConfirm, onCancelConfirmation, onCloseConfirmation);

    public void Unbind() => (_onConfirm, _onCancelConfirmation, _onCloseConfirmation) = (null, null, null);

    protected override void OnDestroy() => Unbind();

    /// <summary>The pop-up with its picture above the question, and the two answers below.</summary>
    protected SceneObject Build(string name, Text title, params Element[] above)
    {
        var answers = new Row(36) { Content = [CancelConfirmationButton, ConfirmButton] };
        var root = MessageLayout.Build(this, name, title, () => _onCloseConfirmation?.Invoke(), [.. above, ConfirmationText, answers]);
        ConfirmationTitle = root.GetBelow<Headline>(inactive: true)!.Label;
        return root;
    }
}

/// <summary>What the player is asked about.</summary>
public enum TeamsAYSState
{
    Leave = 0,
    Kick = 1,
    Report = 2,
}

/// <summary>Asks about leaving the team, removing a member or reporting a message.</summary>
public sealed class TeamsAYSPopupView : TeamsConfirmationPopupView
{
    private sealed record Question(string Icon, string Title, string Confirm, string Cancel, string Key, string Message);

    private static readonly Question[] Questions =
    [
        new("icons/exclamation", "Leave team?", "Leave", "Stay", "vi_teams_ays_leave", "Do you really want to leave your team? You can join another one afterwards."),
        new("icons/friends", "Remove member?", "Remove", "Cancel", "vi_teams_ays_remove_player", "Remove {0} from the team? They will be blocked from joining this team."),
        new("icons/chat", "Report message?", "Report", "Cancel", "vi_teams_ays_report", "Report this message and hide it from your chat?"),
    ];

    private readonly PlayerNameStyle _nameStyle = new();
    private readonly Picture _picture = MessageLayout.Icon("icons/exclamation");

    /// <param name="playerName">Whom the question is about, if anybody.</param>
    public void ShowState(TeamsAYSState state, string? playerName, int playerFrameIndex)
    {
        var question = Questions[(int)state];
        _picture.Art = question.Icon;
        ConfirmationTitle.Text = TeamsText.Label(question.Title);
        ConfirmButton.Text = TeamsText.Label(question.Confirm);
        CancelConfirmationButton.Text = TeamsText.Label(question.Cancel);
        var name = _nameStyle.FormatInlineName(ConfirmationText, playerName, PlayerNameStyle.IsGoldenFrame(playerFrameIndex));
        ConfirmationText.Text = Text.Of(question.Key, question.Message, name);
    }

    [Template(TeamsScreenPopupController.AssetFolder + "TeamsAYSPopup")]
    private static SceneObject Build()
    {
        var view = new TeamsAYSPopupView();
        view.ConfirmButton.Tone = Tone.Red;
        return view.Build("Team question", TeamsText.Label(Questions[0].Title), view._picture);
    }
}

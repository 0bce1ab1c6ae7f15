using System.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Form;

/// <summary>The form in which a team is made or changed.</summary>
public sealed class TeamsFormPopupView : TeamsPopupView
{
    private readonly Label _creationCost = new(name: "Cost") { MinSize = new(0, 100), Style = Lettering.On(Tone.Green, 84) };
    private readonly Picture _coin = new("icons/coin") { Size = new(96), MinSize = new(96) };
    private readonly Label _error = new(name: "Error") { Size = new(860, 0), FitHeight = true, Style = Lettering.Plain(40), Color = Tone.Red.Lip, RichText = false };
    private Headline _title = null!;
    private Action? _onSave, _onCancelForm, _onCloseForm;

    private TeamsFormPopupView()
    {
        NameInput = new(TeamsText.Label("Choose a name"), name: "Name") { Size = new(880, 116) };
        NameInput.Refused += () => SignalBus.Get<WarningSignal>().Invoke(new("TEAM_NAME_LETTERS"));
        DescriptionInput = new(TeamsText.Label("Be friendly. Keep it fun!"), name: "Description") { Size = new(880, 210), HasLines = true, Style = Lettering.Plain(42) };
        SaveButton = new("-", () => _onSave?.Invoke()) { Name = "Save team", Size = new(590, 180) };
        CancelFormButton = new(TeamsText.Label("Cancel"), () => _onCancelForm?.Invoke(), Tone.Blue) { Name = "Cancel", Size = new(260, 140) };
        SaveButton.Face.Content = [_coin, _creationCost];
    }

    /// <summary>What is wrong with the form; it takes no room while that is nothing.</summary>
    public string FormError
    {
        get => _error.Shown;
        set => (_error.Text, _error.Active) = (value, value.Length > 0);
    }

    public InputField NameInput { get; }

    public InputField DescriptionInput { get; }

    /// <summary>The same field that the form's steps change.</summary>
    public InputField MinimumScoreInput => FormControls.MinimumLevel;

    public TeamsFormView FormControls { get; } = new();

    public BigButton SaveButton { get; }

    public SmallButton CancelFormButton { get; }

    public void ShowForm(int cost, bool editing)
    {
        _title.Text = TeamsText.Label(editing ? "Edit team" : "Create team");
        SaveButton.Text = TeamsText.Label(editing ? "Save changes" : "Create");
        (_coin.Active, _creationCost.Active, _creationCost.Text) = (!editing, !editing, $"{cost}");
        (NameInput.IsReadOnly, SaveButton.Spends) = (editing, !editing);
    }

    public void ConfigureInputs(int nameLimit, int descriptionLimit, Func<Rune, bool> validateName)
    {
        (NameInput.Limit, NameInput.Accepts) = (nameLimit, validateName);
        DescriptionInput.Limit = descriptionLimit;
    }

    public void Bind(Action onSave, Action onCancelForm, Action onCloseForm) => (_onSave, _onCancelForm, _onCloseForm) = (onSave, onCancelForm, onCloseForm);

    protected override void OnDestroy() => (_onSave, _onCancelForm, _onCloseForm) = (null, null, null);

    [Template(TeamsScreenPopupController.AssetFolder + "CreateTeamPopup")]
    private static SceneObject Build()
    {
        var view = new TeamsFormPopupView();
        var hint = new Label(TeamsText.Label("Team names cannot be changed later.")) { Size = new(880, 44), Style = Lettering.OneLine(34), Color = Palette.Lilac };
        var root = MessageLayout.Build(
            view, "Team form", TeamsText.Label("Create team"), () => view._onCloseForm?.Invoke(),
            new Column(8) { Content = [view.NameInput, hint] }, view.DescriptionInput, view.FormControls, view._error, new Row(24) { Content = [view.CancelFormButton, view.SaveButton] });
        view._title = root.GetBelow<Headline>(inactive: true)!;
        return root;
    }
}

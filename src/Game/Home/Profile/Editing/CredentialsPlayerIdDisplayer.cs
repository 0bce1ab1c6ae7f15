/*
 * Joins the name's input field with a button that puts the cursor in it, and reports each edit
 * through Changed. Callers read SelectedName, the cleaned text, and both checks use it too, so
 * what is tested is what gets saved. Activate replaces whatever was typed with the saved name.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>The field in which the player types a name.</summary>
public sealed class CredentialsPlayerIdDisplayer : Component
{
    private IPlayerCredentialsService _credentials = null!;
    private IProfanityWordsProvider _profanityWords = null!;

    public CredentialsPlayerIdDisplayer()
    {
        var edit = SmallButton.WithIcon("icons/edit", OnEditButtonClicked, Tone.Yellow);
        (edit.Name, edit.Size) = ("Edit name", new(132));
        Row = new(20, "Name") { InputField, edit, this };
        InputField.Changed += _ => Changed?.Invoke();
    }

    public event Action? Changed;

    public Row Row { get; }

    public InputField InputField { get; } = new(Text.Of("PROFILE_NAME_PLACEHOLDER"), name: "NameField")
    {
        Size = new(668, 132), Limit = PlayerName.MaxLength, Accepts = PlayerName.Accepts,
    };

    /// <summary>What was typed, as far as a name may hold it.</summary>
    public string SelectedName => PlayerName.Clean(InputField.Text);

    [Inject]
    public void Inject(IPlayerCredentialsService credentials, IProfanityWordsProvider profanityWords) => (_credentials, _profanityWords) = (credentials, profanityWords);

    /// <summary>Shows the saved name.</summary>
    public void Activate() => (Row.Active, InputField.Text) = (true, _credentials.GetPlayerName());

    /// <summary>
    /// Judged after cleaning: text of which nothing remains counts as no name. The profanity check
    /// is separate, so a caller has to ask both.
    /// </summary>
    public bool IsValidUsername() => SelectedName.Length > 0;

    public bool IsNamePassedProfanity() => _profanityWords.IsNameFollowingProfanityRules(SelectedName, matchSubstrings: false);

    public void OnEditButtonClicked() => InputField.Focus();
}

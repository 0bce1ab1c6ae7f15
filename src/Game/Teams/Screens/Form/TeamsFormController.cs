using System.Globalization;
using System.Text;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Form;

/// <summary>Opens the form in which a team is made or changed, and checks what the player has filled in.</summary>
/// <param name="rejected">Hears why a form was not sent, for reports.</param>
public sealed class TeamsFormController(
    TeamsScreenPopupController popups, TeamsConfiguration configuration, Func<TeamsBadgeIcons> badges, Action<TeamsFloatingMessage> showWarning,
    Action<TeamError> rejected)
{
    /// <summary>Minimum levels go in steps of this.</summary>
    public const int LevelStep = 50;

    private const int ShortestName = 3;
    private const string FormSlot = "form";
    private const string LogoSlot = "logo";

    /// <summary>None while no form is open.</summary>
    public TeamsFormPopupView? View { get; private set; }

    /// <summary>A team that stands is changed, and not a new one made.</summary>
    public bool Editing { get; private set; }

    public TeamsBadgeIcons Badges => badges();

    /// <param name="team">Asked once the form is there.</param>
    /// <param name="ready">Called before the player sees the form.</param>
    /// <param name="chooseLogo">Opens the choice of badges at once.</param>
    public void Open(bool editing, Func<TeamData?> team, Action save, Action cancel, Action ready, bool chooseLogo = false)
    {
        Close();
        popups.LoadPopup<TeamsFormPopupView>(FormSlot, "CreateTeamPopup", view =>
        {
            View = view;
            view.ConfigureInputs(configuration.NameMaxCharacters, configuration.DescriptionMaxCharacters, IsNameCharacter);
            view.Bind(save, cancel, cancel);
            view.FormControls.LogoPickerRequested += OpenLogoPicker;
            ConfigureForm(editing, team());
            ready();
            if (chooseLogo)
                OpenLogoPicker();
        }).Forget();
    }

    public void Close()
    {
        popups.Close(LogoSlot);
        popups.Close(FormSlot);
        View = null;
    }

    public void OpenLogoPicker()
    {
        if (View is { } form)
            popups.LoadPopup<TeamsChooseLogoView>(LogoSlot, "CreateTeamChooseLogo", form.FormControls.ConfigureLogoPicker).Forget();
    }

    /// <summary>Names are of plain letters, digits and spaces.</summary>
    public static bool IsNameCharacter(Rune character) => character.IsAscii && (char.IsAsciiLetterOrDigit((char)character.Value) || character.Value == ' ');

    /// <summary>False when something is missing; the player then knows what.</summary>
    public bool TryReadSubmission(bool canAfford, int playerLevel, out TeamsFormSubmission submission)
    {
        submission = default;
        if (View is not { } form)
            return false;
        var (name, description) = (form.NameInput.Text.Trim(), form.DescriptionInput.Text.Trim());
        var isLevel = int.TryParse(form.MinimumScoreInput.Text, CultureInfo.InvariantCulture, out var minimum);
        if (!Editing)
        {
            if (!canAfford)
                return Warn(new(TeamsFloatingTextId.CreateCoins), TeamError.InsufficientCoins);
            if (name.Length < ShortestName)
                return Warn(new(TeamsFloatingTextId.CreateNameTooShort), TeamError.InvalidName);
            if (name.Length > configuration.NameMaxCharacters)
                return Refuse(TeamError.InvalidName, "Keep the team name to {0} characters or fewer.", configuration.NameMaxCharacters);
        }

        if (description.Length > configuration.DescriptionMaxCharacters)
            return Refuse(TeamError.InvalidInput, "Keep the description to {0} characters or fewer.", configuration.DescriptionMaxCharacters);
        if (!isLevel || minimum < 0 || minimum % LevelStep != 0)
            return Refuse(TeamError.InvalidScoreInterval, "Minimum level must be 0 or a multiple of 50.");
        if (playerLevel < minimum)
            return Warn(new(TeamsFloatingTextId.CreateRequiredLevel, minimum), TeamError.InsufficientLevel);
        if (Badges.Count == 0)
            return Refuse(TeamError.InvalidInput, "Badges are unavailable. Please try again later.");

        submission = new(
            name, description, minimum, form.FormControls.TypeIndex == 0 ? TeamType.Open : TeamType.Closed,
            Badges.GetId(Math.Clamp(form.FormControls.BadgeIndex, 0, Badges.Count - 1))!);
        return true;

        bool Warn(TeamsFloatingMessage message, TeamError error)
        {
            showWarning(message);
            rejected(error);
            return false;
        }

        bool Refuse(TeamError error, string message, params object[] values)
        {
            form.FormError = TeamsText.Get(message, values);
            rejected(error);
            return false;
        }
    }

    private void ConfigureForm(bool editing, TeamData? team)
    {
        Editing = editing;
        var form = View!;
        var edited = editing ? team : null;
        form.ShowForm(configuration.CreationCostCoins, editing);
        form.NameInput.Text = edited?.TeamName ?? "";
        form.DescriptionInput.Text = edited?.TeamDescription ?? "";
        form.MinimumScoreInput.Text = $"{edited?.TeamMinimumScore ?? 0}";
        var available = configuration.AvailableBadges(Badges.Ids, random: false);
        var badge = editing ? Badges.IndexOf(edited?.TeamBadge) : Array.IndexOf(available, true);
        form.FormControls.Configure(Badges, edited?.TeamType ?? TeamType.Open, Math.Max(0, badge), available, configuration.AvailableTeamTypes);
        form.FormError = "";
    }
}

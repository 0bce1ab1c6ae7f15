/*
 * Runs the profile editor: name field, wardrobe, name styles, a live preview and the button that
 * saves. Activate fills the parts from the player's credentials and only then listens to them;
 * each change leads to RefreshSaveState, which decides whether there is anything to save.
 * OnClaimButtonDown checks the name and calls Save, which stores name and cosmetics first and the
 * name style after them. The outcome is left in the arguments' IsSaved before the pop-up closes,
 * and that flag selects the callback for the opener.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>What the opener of the profile's editor wants to hear. However the editor closes, exactly one of the two actions runs.</summary>
public sealed class EnterCredentialsPopUpArguments : ScreenArguments
{
    /// <param name="onCompleteAction">Runs when the player has saved.</param>
    /// <param name="isInitializedCredentials">The player had a profile before.</param>
    /// <param name="onClosedAction">Runs when the player leaves without saving.</param>
    public EnterCredentialsPopUpArguments(Action? onCompleteAction = null, bool isInitializedCredentials = false, Action? onClosedAction = null)
    {
        IsInitializedCredentials = isInitializedCredentials;
        // Reads IsSaved when it runs, not when it is built, so the flag has to be set before the
        // screen closes.
        OnCompleteAction = () => (IsSaved ? onCompleteAction : onClosedAction)?.Invoke();
    }

    public bool IsInitializedCredentials { get; }

    /// <summary>
    /// Starts false, so closing without a successful Save counts as leaving.
    /// </summary>
    internal bool IsSaved { get; set; }
}

/// <summary>The player chooses a name, a face and what goes with it. Nothing is kept before it is saved.</summary>
public sealed class EnterCredentialsPopUp : PopUp
{
    public const string Name = "EnterCredentialsPopUp";

    private const float WardrobeHeight = 664;

    private readonly Subscriptions _subscriptions = new();
    private readonly CredentialsPlayerIdDisplayer _nameField = new();
    private readonly CredentialsIconSelectionPanel _wardrobe = new(WardrobeHeight);
    private readonly CredentialsNameSelectionPanel _nameStyles = new();
    private readonly CredentialsCosmeticTab _nameTab = new("PROFILE_NAME_STYLE");
    private readonly CredentialsCosmeticTab[] _cosmeticTabs =
        [new("PROFILE_FACES", CosmeticType.AvatarIcon), new("PROFILE_FRAMES", CosmeticType.AvatarFrame), new("PROFILE_BADGES", CosmeticType.AvatarBadge)];

    private readonly BigButton _saveButton;
    private readonly AvatarDisplayer _preview;
    private readonly Slot _previewSlot;
    private IPlayerCredentialsService _credentials = null!;
    private LiveEventStatSender _stats = null!;
    private EnterCredentialsPopUpArguments _arguments = new();
    /// <summary>
    /// True only while Save updates the credentials. It stops a second save and keeps
    /// RefreshSaveState from enabling the button in between.
    /// </summary>
    private bool _isClaimButtonLocked;

    private EnterCredentialsPopUp()
    {
        _previewSlot = AvatarDisplayer.Make(300, out _preview);
        _saveButton = new(Text.Of("SAVE"), OnClaimButtonDown);
        _nameTab.Clicked += ShowNameTab;
        // Submitting the text is the same as pressing the button, which is why OnClaimButtonDown
        // tests the button's state itself.
        _nameField.InputField.Submitted += _ => OnClaimButtonDown();
    }

    [Inject]
    public void Inject(IPlayerCredentialsService credentials, LiveEventStatSender stats) => (_credentials, _stats) = (credentials, stats);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Missing arguments, or those of another type, give defaults: no callbacks, and a player
        // treated as having no profile yet.
        _arguments = screenArguments as EnterCredentialsPopUpArguments ?? new();
        // An open pop-up may be opened again.
        _subscriptions.Clear();
        // Comes before the subscriptions, so filling the fields doesn't set off a refresh for
        // each; the method ends with one refresh of its own.
        ActivateCredentialState();
        _subscriptions
            .On(add => _nameField.Changed += add, remove => _nameField.Changed -= remove, RefreshSaveState)
            .On(add => _nameStyles.Changed += add, remove => _nameStyles.Changed -= remove, RefreshSaveState)
            .On(SignalBus.Get<CredentialsCosmeticPreviewChangedSignal>(), OnPreviewChanged)
            .On(SignalBus.Get<CredentialsCosmeticTabSelectedSignal>(), OnTabSelected)
            .On<AuthButtonCompletedSignal>(AuthButtonCompleted);
        // Valid only after the field has been filled. A player without a saved name gets the other
        // headline, and the cursor waits in the field.
        var hasName = _nameField.IsValidUsername();
        GetBelow<Headline>()!.Text = Text.Of(hasName ? "PROFILE" : "PROFILE_CHOOSE_NAME");
        if (!hasName)
            _nameField.OnEditButtonClicked();
    }

    /// <summary>
    /// Hides the wardrobe, whose place the styles share, and shows the name as typed at this
    /// moment, saved or not.
    /// </summary>
    public void ShowNameTab()
    {
        _wardrobe.Column.Active = false;
        foreach (var tab in _cosmeticTabs)
            tab.SetSelected(false);
        _nameTab.SetSelected(true);
        _nameStyles.Show(_nameField.SelectedName);
    }

    /// <summary>Saves, if the name will do.</summary>
    public void OnClaimButtonDown()
    {
        // Covers a press while the screen isn't shown, one during a running save, and a submitted
        // text when nothing has changed.
        if (!IsShown || _isClaimButtonLocked || !_saveButton.Interactable)
            return;
        if (!_nameField.IsValidUsername())
            SignalBus.Get<WarningSignal>().Invoke(new("ENTER_CREDENTIALS_NOT_VALID_NAME"));
        else if (!_nameField.IsNamePassedProfanity())
            SignalBus.Get<WarningSignal>().Invoke(new("profanity_name_profile"));
        else
            Save();
    }

    /// <summary>
    /// Closes without setting IsSaved, so the opener hears that the player left unless a save came
    /// before.
    /// </summary>
    public void OnSocialLoggedInSuccessfully() => OnCloseButtonDown();

    /// <summary>
    /// Also called by OnDestroy, so it may run twice and each step has to bear that.
    /// </summary>
    protected override void OnClosing()
    {
        _subscriptions.Clear();
        _nameField.InputField.Unfocus();
        _wardrobe.Deactivate();
    }

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    /// <summary>
    /// RefreshPreview must stay last: it reads the wardrobe's draft and, through RefreshSaveState,
    /// the name and the name style.
    /// </summary>
    private void ActivateCredentialState()
    {
        _wardrobe.Initialize(preserveDraft: false);
        _nameField.Activate();
        _nameStyles.Initialize(_credentials);
        SetSelectedTab(CosmeticType.AvatarIcon);
        RefreshPreview();
    }

    /// <summary>
    /// The signal is shared on the bus, so tabs that aren't this pop-up's are ignored.
    /// </summary>
    private void OnTabSelected(CredentialsCosmeticTab tab, CosmeticType type)
    {
        if (!_cosmeticTabs.Contains(tab))
            return;
        SetSelectedTab(type);
        _wardrobe.ShowTab(type);
    }

    /// <summary>
    /// Only marks the tab and swaps the visible column; filling the wardrobe is left to its ShowTab
    /// or Initialize.
    /// </summary>
    private void SetSelectedTab(CosmeticType type)
    {
        _nameStyles.Column.Active = false;
        _wardrobe.Activate();
        foreach (var tab in _cosmeticTabs)
            tab.SetSelected(type);
        _nameTab.SetSelected(false);
    }

    private void OnPreviewChanged(CredentialsIconSelectionPanel panel)
    {
        if (panel == _wardrobe)
            RefreshPreview();
    }

    private void RefreshPreview()
    {
        _preview.ShowCosmetics(
            _credentials.Cosmetics, _wardrobe.GetDraftId(CosmeticType.AvatarIcon), _wardrobe.GetDraftId(CosmeticType.AvatarFrame),
            _wardrobe.GetDraftId(CosmeticType.AvatarBadge), observeLocal: false);
        RefreshSaveState();
    }

    /// <summary>
    /// A player without a profile can press at any time, and the name is then checked. Otherwise
    /// one difference is needed: typing an extra letter enables the button, and deleting it
    /// disables it again if nothing else was changed.
    /// </summary>
    private void RefreshSaveState() => _saveButton.Interactable = !_isClaimButtonLocked
        && (!_arguments.IsInitializedCredentials || _wardrobe.Changes.Count > 0 || _nameStyles.HasChanges || _nameField.SelectedName != _credentials.GetPlayerName());

    private void Save()
    {
        // This number is only for the stat. The social picture isn't a numbered icon, so the
        // player's icon number stands in for it.
        var avatar = _wardrobe.SelectedIconId == PlayerCredentialsService.SocialImageId ? _credentials.GetPlayerIconId() : _wardrobe.SelectedIconId;
        _isClaimButtonLocked = true;
        // The lock is lifted even if the update throws; otherwise this pop-up could not save
        // again.
        try
        {
            _arguments.IsSaved = _credentials.UpdateCredentials(_nameField.SelectedName, _wardrobe.Changes);
        }
        finally
        {
            _isClaimButtonLocked = false;
        }

        // On refusal the pop-up stays open. The wardrobe drops the picks that can't be selected
        // now, rebuilds its tiles and signals the change, which refreshes preview and button.
        if (!_arguments.IsSaved)
        {
            // Something that was picked is the player's no longer.
            _wardrobe.OnCosmeticsChanged();
            return;
        }

        // Runs only after the credentials were accepted, so a refused save leaves the saved name
        // style as it was.
        _nameStyles.Save();
        // Sent only for a player who had a profile before, so a first choice isn't counted as an
        // edit.
        if (_arguments.IsInitializedCredentials)
            _stats.SendOnIconEditedStat(avatar);
        OnCloseButtonDown();
    }

    // The social network may have brought a name and a picture.
    private void AuthButtonCompleted()
    {
        // Keeps the picks and the open tab while the sign-in button and the tiles are worked out
        // again. A typed name is kept too; only an empty field takes the saved one.
        _wardrobe.Initialize(preserveDraft: true);
        if (!_nameField.IsValidUsername())
            _nameField.Activate();
        RefreshPreview();
    }

    [Template("Screens/" + Name)]
    private static SceneObject Build()
    {
        var popUp = new EnterCredentialsPopUp();
        return MessageLayout.Build(
            popUp, Name, Text.Of("PROFILE"), popUp.OnCloseButtonDown,
            popUp._previewSlot, popUp._nameField.Row,
            new Row(20, "Tabs") { Size = new(820, 104), Content = [.. popUp._cosmeticTabs.Select(tab => (SceneItem)tab), popUp._nameTab] },
            new Column(24) { Size = new(860, WardrobeHeight), Align = Alignment.UpperCenter, Content = [popUp._wardrobe.Column, popUp._nameStyles.Column] },
            popUp._saveButton);
    }
}

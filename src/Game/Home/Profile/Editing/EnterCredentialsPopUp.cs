using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Profile.Editing;

/// <param name="isInitializedCredentials">The player had a profile before.</param>
/// <param name="onSaved">Called when a new profile is saved, and not when the player leaves without.</param>
/// <param name="onCompleteAction">Called when the pop-up has closed, whichever way.</param>
public sealed class EnterCredentialsPopUpArguments(bool isInitializedCredentials, Action? onSaved = null, Action? onCompleteAction = null)
    : ScreenArguments(onCompleteAction)
{
    public bool IsInitializedCredentials { get; } = isInitializedCredentials;

    public Action? OnSaved { get; } = onSaved;
}

/// <summary>The player chooses a name, a face and what goes with it. Nothing is kept before it is saved.</summary>
public sealed class EnterCredentialsPopUp : PopUp
{
    public const string Name = "EnterCredentialsPopUp";

    private const float WardrobeHeight = 664;

    private static readonly (CosmeticType Type, string Text)[] TabTexts =
        [(CosmeticType.AvatarIcon, "PROFILE_FACES"), (CosmeticType.AvatarFrame, "PROFILE_FRAMES"), (CosmeticType.AvatarBadge, "PROFILE_BADGES")];

    private readonly InputField _nameField = new(Text.Of("PROFILE_NAME_PLACEHOLDER"), name: "NameField")
    {
        Size = new(820, 132), Limit = PlayerName.MaxLength, Accepts = PlayerName.Accepts,
    };

    private readonly CredentialsIconSelectionPanel _wardrobe = new(WardrobeHeight);
    private readonly CredentialsNameSelectionPanel _nameStyles = new();
    private readonly Dictionary<CosmeticType, CredentialsCosmeticTab> _cosmeticTabs;
    private readonly CredentialsCosmeticTab _nameTab;
    private readonly BigButton _saveButton;
    private readonly AvatarDisplayer _preview;
    private readonly Slot _previewSlot;
    private IPlayerCredentialsService _credentials = null!;

    private EnterCredentialsPopUp()
    {
        _previewSlot = AvatarDisplayer.Make(300, out _preview);
        _saveButton = new(Text.Of("SAVE"), OnClaimButtonDown);
        _cosmeticTabs = TabTexts.ToDictionary(tab => tab.Type, tab => new CredentialsCosmeticTab(tab.Text, () => ShowTab(tab.Type)));
        _nameTab = new("PROFILE_NAME_STYLE", ShowNameTab);
        _nameField.Changed += _ => RefreshSaveState();
        _nameField.Submitted += _ => OnClaimButtonDown();
        _nameStyles.Changed += RefreshSaveState;
        _wardrobe.PreviewChanged += RefreshPreview;
    }

    private bool IsEdit => (LastScreenArguments as EnterCredentialsPopUpArguments)?.IsInitializedCredentials == true;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        _credentials = ServiceLocator.Get<IPlayerCredentialsService>()!;
        base.Activate(screenArguments);
        _nameField.Text = _credentials.GetPlayerName();
        _wardrobe.Initialize(_credentials, preserveDraft: false);
        _nameStyles.Initialize(_credentials);
        ShowTab(CosmeticType.AvatarIcon);
        RefreshPreview();
        // An open pop-up may be opened again.
        SignalBus.Get<AuthButtonCompletedSignal>().Unsubscribe(OnAuthButtonCompleted);
        SignalBus.Get<AuthButtonCompletedSignal>().Subscribe(OnAuthButtonCompleted);
        if (_nameField.Text.Length == 0)
            _nameField.Focus();
        var isConnected = ServiceLocator.Get<IAuthService>() is { HasState: true, Provider: AuthProviders.Facebook };
        SignalBus.Get<EditProfilePopupSignal>().Invoke(new(
            _wardrobe.OffersSocialLogin ? "Social" : isConnected && !string.IsNullOrEmpty(_credentials.PlayerAvatarUrl) ? "ImageUrl" : "None", isConnected));
    }

    protected override void OnClosing()
    {
        SignalBus.Get<AuthButtonCompletedSignal>().Unsubscribe(OnAuthButtonCompleted);
        _nameField.Unfocus();
        _wardrobe.Deactivate();
    }

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    private void ShowTab(CosmeticType type)
    {
        _nameStyles.Column.Active = false;
        _wardrobe.Area.Active = true;
        _wardrobe.ShowTab(type);
        MarkTab(_cosmeticTabs[type]);
    }

    private void ShowNameTab()
    {
        _wardrobe.Area.Active = _wardrobe.SocialButton.Active = false;
        _nameStyles.Show(_nameField.Text);
        MarkTab(_nameTab);
    }

    private void MarkTab(CredentialsCosmeticTab chosen)
    {
        foreach (var tab in _cosmeticTabs.Values.Append(_nameTab))
            tab.IsSelected = tab == chosen;
    }

    private void RefreshPreview()
    {
        _preview.ShowCosmetics(
            _credentials.Cosmetics, _wardrobe.GetDraftId(CosmeticType.AvatarIcon), _wardrobe.GetDraftId(CosmeticType.AvatarFrame),
            _wardrobe.GetDraftId(CosmeticType.AvatarBadge), observeLocal: false);
        RefreshSaveState();
    }

    private void RefreshSaveState() => _saveButton.Interactable =
        !IsEdit || _wardrobe.Changes.Count > 0 || _nameStyles.HasChanges || _nameField.Text != _credentials.GetPlayerName();

    private void OnClaimButtonDown()
    {
        if (!IsShown || !_saveButton.Interactable)
            return;

        var name = PlayerName.Clean(_nameField.Text);
        if (name.Length == 0)
        {
            SignalBus.Get<WarningSignal>().Invoke(new("ENTER_CREDENTIALS_NOT_VALID_NAME"));
        }
        else if (ServiceLocator.Get<IProfanityWordsProvider>()?.IsNameFollowingProfanityRules(name.Trim(), matchSubstrings: false) == false)
        {
            SignalBus.Get<WarningSignal>().Invoke(new("profanity_name_profile"));
        }
        else if (_credentials.UpdateCredentials(name, _wardrobe.Changes))
        {
            _nameStyles.Save();
            var onSaved = (LastScreenArguments as EnterCredentialsPopUpArguments)?.OnSaved;
            OnCloseButtonDown();
            onSaved?.Invoke();
        }
        else
        {
            // Something that was picked is the player's no longer.
            _wardrobe.ShowTab(_wardrobe.CurrentTab);
            RefreshPreview();
        }
    }

    // The social network may have brought a name and a picture.
    private void OnAuthButtonCompleted(AuthProviders provider, bool isSuccess)
    {
        _wardrobe.Initialize(_credentials, preserveDraft: true);
        if (_nameField.Text.Length == 0)
            _nameField.Text = _credentials.GetPlayerName();
        RefreshPreview();
    }

    [Template("Screens/" + Name)]
    private static SceneObject Build()
    {
        var popUp = new EnterCredentialsPopUp();
        var tabs = new Row(20, "Tabs") { Size = new(820, 104) };
        foreach (var tab in popUp._cosmeticTabs.Values.Append(popUp._nameTab))
        {
            tab.Flexible = new(1, 0);
            tabs.Add(tab);
        }

        return MessageLayout.Build(
            popUp, Name, Text.Of("PROFILE"), popUp.OnCloseButtonDown,
            popUp._previewSlot, popUp._nameField, tabs,
            new Column(24)
            {
                Size = new(860, WardrobeHeight), Align = Alignment.UpperCenter,
                Content = [popUp._wardrobe.SocialButton, popUp._wardrobe.Area, popUp._nameStyles.Column],
            },
            popUp._saveButton);
    }
}

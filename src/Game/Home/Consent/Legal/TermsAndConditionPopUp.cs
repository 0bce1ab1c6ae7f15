using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Home.Consent.Legal;

/// <summary>The wording that one country asks for.</summary>
public sealed record CountryTermsAndConditions(string CountryCode, TermsAndConditionPopUpView View);

/// <summary>Asks the player to accept, in the view for the player's country. It can't be closed in any other way.</summary>
public sealed class TermsAndConditionPopUp : Component, IPointerClick
{
    public const string TermsLink = "terms_and_conditions";
    public const string PrivacyLink = "privacy_policy";

    private const string LogTag = LegalPermissionManager.LogTag;

    private TermsAndConditionPopUpView? _activeView;
    private bool _didOpenUrl;
    private Action? _onPopUpClose;
    private Action? _onPrivacyPolicyClicked;
    private Action? _onTermsAndConditionsClicked;
    private Action? _onReturnedToApp;

    public IReadOnlyList<CountryTermsAndConditions> CountriesTerms { get; set; } = [];

    /// <summary>For all other countries.</summary>
    public TermsAndConditionPopUpView DefaultTerms { get; set; } = null!;

    public void Show(string countryCode, Action onAccepted, Action onPrivacyPolicyClicked, Action onTermsAndConditionsClicked, Action onReturnedToApp)
    {
        (_onPopUpClose, _onReturnedToApp) = (onAccepted, onReturnedToApp);
        (_onPrivacyPolicyClicked, _onTermsAndConditionsClicked) = (onPrivacyPolicyClicked, onTermsAndConditionsClicked);
        Owner.Active = true;

        var ignoresCountry = ServiceLocator.Get<ConfigurationService>()?.ClientConfigData is { IgnoreCountryCodeInTerms: true };
        _activeView = ActivateView(ignoresCountry ? "" : countryCode);
        _activeView.GetBelow<Panel>()?.PopIn();
    }

    public void OnConfirmButtonDown()
    {
        Owner.Active = false;
        _onPopUpClose?.Invoke();
    }

    public void OnPrivacyPolicyClicked()
    {
        _didOpenUrl = true;
        _onPrivacyPolicyClicked?.Invoke();
    }

    public void OnTermsAndConditionsClicked()
    {
        _didOpenUrl = true;
        _onTermsAndConditionsClicked?.Invoke();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (_activeView?.TermsAndConditionText.LinkAt(e.WorldPosition) is not { } link)
            return;

        CoreLogger.Log($"Click landed on: {link}", LogTag);
        if (link == TermsLink)
            OnTermsAndConditionsClicked();
        else if (link == PrivacyLink)
            OnPrivacyPolicyClicked();
    }

    protected override void OnCreate() =>
        Subscriptions.Of(this).On<bool>(add => Platform.FocusChanged += add, remove => Platform.FocusChanged -= remove, OnFocusChanged);

    private TermsAndConditionPopUpView ActivateView(string countryCode)
    {
        CoreLogger.Log($"Activate terms and conditions for countryCode: {countryCode}", LogTag);
        TermsAndConditionPopUpView? found = null;
        foreach (var (code, view) in CountriesTerms)
        {
            var matches = code.Equals(countryCode, StringComparison.InvariantCultureIgnoreCase);
            if (matches && found != null)
                CoreLogger.LogError($"Multiple terms and conditions view for the same country code: {countryCode}", LogTag);
            else if (matches)
                found = view;
            view.Owner.Active = view == found;
        }

        DefaultTerms.Owner.Active = found == null;
        return found ?? DefaultTerms;
    }

    // The browser takes the focus; the player is back when the game has it again.
    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus || !_didOpenUrl)
            return;

        _didOpenUrl = false;
        _onReturnedToApp?.Invoke();
    }
}

/// <summary>One wording of the question. Where it has switches, the player can confirm only with all of them on.</summary>
/// <param name="termsAndConditionText">Holds the links to the two pages.</param>
public sealed class TermsAndConditionPopUpView(Label termsAndConditionText, Button confirmButton, IReadOnlyList<Switch> approveCheckBoxes) : Component
{
    public Label TermsAndConditionText => termsAndConditionText;

    protected override void OnCreate()
    {
        foreach (var checkBox in approveCheckBoxes)
            checkBox.Changed += _ => UpdateConfirmButton();
        UpdateConfirmButton();
    }

    private void UpdateConfirmButton() => confirmButton.Interactable = approveCheckBoxes.All(checkBox => checkBox.IsOn);
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Home.Consent;

namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// Opens the links in the text of its label; one without an address leads to the privacy policy. Texts may come from
/// elsewhere, so only web addresses are opened.
/// </summary>
/// <param name="key">The key of the text.</param>
public sealed class LinkPointer(string key) : Component, IPointerClick
{
    private const int LineCharacterLimit = 100;

    private bool _isPrivacyPolicyClicked;

    private Label Label => (Label)Owner;

    public void Localize() =>
        Label.Text = LocalizationUtil.GetTranslationOrDefault(key, "", fixForRtl: true, dynamicParams: null, LineCharacterLimit);

    public void OnPointerClick(PointerEvent e)
    {
        if (Label.LinkAt(e.WorldPosition) is not { } link)
            return;
        var address = link.Length > 0 ? link : ServiceLocator.Get<ITermsAndConditionsService>()?.GetLocalizedPrivacyURL();
        _isPrivacyPolicyClicked |= Links.Open(address);
    }

    protected override void OnCreate()
    {
        Localize();
        Platform.FocusChanged += OnFocusChanged;
    }

    protected override void OnDestroy() => Platform.FocusChanged -= OnFocusChanged;

    // The browser takes the focus; the player is back when the game has it again.
    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus || !_isPrivacyPolicyClicked)
            return;
        _isPrivacyPolicyClicked = false;
        ServiceLocator.Get<IAppCycleAnalyticsService>()!.SendPrivacyPolicyUrlOpenedStat(TermsAndConditionsSource.PrivacyPreferencesPopUp);
    }
}

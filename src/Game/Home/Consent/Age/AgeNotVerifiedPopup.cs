/*
 * Shows the age block and runs the close action given to Initialize once, whether the player
 * presses the quit button or the object is destroyed some other way. Both ways meet in
 * RunCloseAction; only Close also reports a click.
 */
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Consent.Age;

/// <summary>Tells a blocked player so, above all else. However it goes, its close action runs once.</summary>
public sealed class AgeNotVerifiedPopup : Component
{
    private const string ReportedName = "AgeAssuranceGenericPopup";

    private IAgeVerificationAnalyticsService? _analytics;
    private Action? _onClosed;

    /// <summary>
    /// Until this has run there is no action to call, and Close only destroys the pop-up.
    /// </summary>
    public void Initialize(IAgeVerificationAnalyticsService ageVerificationAnalyticsService, Action onClose)
    {
        (_analytics, _onClosed) = (ageVerificationAnalyticsService, onClose);
        _analytics.OnPopupOpened(ReportedName);
    }

    public void Close()
    {
        _analytics?.OnPopupClicked(ReportedName);
        RunCloseAction();
        Owner.Destroy();
    }

    protected override void OnDestroy() => RunCloseAction();

    [Template(AgeVerificationService.LegalPopup)]
    public static SceneObject Build()
    {
        var popup = new AgeNotVerifiedPopup();
        var root = MessageLayout.Build(
            popup, AgeVerificationService.LegalPopup, Text.Of("AGE_BLOCKED_TITLE"), onClose: null,
            MessageLayout.Icon("icons/lock"), MessageLayout.Message(Text.Of("AGE_BLOCKED_TEXT")), new BigButton(Text.Of("AGE_QUIT"), popup.Close));
        root.Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.WeakConnection });
        return root;
    }

    private void RunCloseAction()
    {
        // The field is emptied before the call, so that OnDestroy, which follows from Close or
        // perhaps from the action itself, finds nothing left to run.
        var onClosed = _onClosed;
        _onClosed = null;
        onClosed?.Invoke();
    }
}

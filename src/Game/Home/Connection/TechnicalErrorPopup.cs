/*
 * Lets the player retry, close or contact support after a technical error. Initialize must hand
 * over the data before a button is pressed. Retry and close both go through Answer, which reports
 * the choice, runs the retry action if there is one and closes; support only runs its own action
 * and leaves the pop-up open.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Home.Consent;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Connection;

/// <summary>What went wrong and where, for the reports, and what the buttons do.</summary>
public sealed record TechnicalErrorPopupData(string Reason, string ImpressionSource, Action? OnContactSupportClicked, Action? OnRetryClicked);

/// <summary>A step that needs the backend has failed although the machine has a network.</summary>
public sealed class TechnicalErrorPopup(Element supportButton) : PopupViewBase, IPopupDataInitializable<TechnicalErrorPopupData>
{
    private const string Name = "TechnicalErrorPopup";

    private TechnicalErrorPopupData _data = null!;
    private LiveEventAnalyticsService _analytics = null!;
    /// <summary>
    /// Never reset, so one instance takes one answer.
    /// </summary>
    private bool _isAnswered;

    public static AddressableAsset PopupAsset { get; } = new(Name);

    /// <summary>
    /// Without a support page the support button is hidden.
    /// </summary>
    [Inject]
    public void Inject(LiveEventAnalyticsService analytics, WebPages pages) =>
        (_analytics, supportButton.Active) = (analytics, pages.Support.Length > 0);

    public void Initialize(TechnicalErrorPopupData data) => _data = data;

    public void OnContactSupportClicked() => _data.OnContactSupportClicked?.Invoke();

    public void OnCloseClicked() => Answer("closed", null);

    public void OnRetryClicked() => Answer("retry", _data.OnRetryClicked);

    [Template(Name)]
    private static SceneObject Build()
    {
        TechnicalErrorPopup popup = null!;
        // The lambda looks popup up when pressed, since it is still null here. The buttons made
        // further down can bind its methods directly.
        var support = new SmallButton(Text.Of("CONTACT_SUPPORT"), () => popup.OnContactSupportClicked(), icon: "icons/support") { Size = new(640, 128) };
        popup = new(support);
        // A problem text from the backend host replaces the general message; it is read once, when
        // the pop-up is built.
        return MessageLayout.Build(
            popup, Name, Text.Of("TECHNICAL_ERROR_TITLE"), popup.OnCloseClicked,
            MessageLayout.Icon("icons/exclamation"), MessageLayout.Message(BackendHost.Problem is { Length: > 0 } problem ? problem : Text.Of("TECHNICAL_ERROR_TEXT")),
            new BigButton(Text.Of("TRY_AGAIN"), popup.OnRetryClicked), support);
    }

    // The buttons can still be hit while the pop-up goes.
    private void Answer(string button, Action? then)
    {
        if (_isAnswered)
            return;

        _isAnswered = true;
        _analytics.SendErrorPopupClick(_data.ImpressionSource, _data.Reason, button);
        // Null for close, and also for the pop-ups of ConnectionManager, which goes on through
        // OnClosed instead.
        then?.Invoke();
        Close();
    }
}

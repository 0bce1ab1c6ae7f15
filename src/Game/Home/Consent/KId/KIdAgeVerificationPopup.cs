using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Consent.KId;

/// <summary>The four messages of the age verification; each ends when the player confirms it.</summary>
public interface IKIdAgeVerificationPopup
{
    Task ShowInfoPopupNewUsers();

    Task ShowInfoPopupExistingUsers();

    Task ShowBlockedPopup();

    Task ShowErrorPopup();
}

/// <summary>Stands in the loading scene. Few players ever see a panel, so each is built when it is shown.</summary>
public sealed class KIdAgeVerificationPopup : Component, IKIdAgeVerificationPopup
{
    private TaskCompletionSource? _completionSource;
    private SceneObject? _panel;

    public static SceneObject Build() => new Slot("AgeVerification")
    {
        Inset = default,
        Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.WeakConnection }, new KIdAgeVerificationPopup()],
    };

    public Task ShowInfoPopupNewUsers() => Show("AGE_CHECK_TITLE", "icons/info", "AGE_CHECK_NEW_TEXT", "AGE_CHECK_BUTTON");

    public Task ShowInfoPopupExistingUsers() => Show("AGE_CHECK_TITLE", "icons/info", "AGE_CHECK_EXISTING_TEXT", "AGE_CHECK_BUTTON");

    public Task ShowBlockedPopup() => Show("AGE_BLOCKED_TITLE", "icons/lock", "AGE_BLOCKED_TEXT", "AGE_QUIT");

    public Task ShowErrorPopup() => Show("AGE_CHECK_TITLE", "icons/exclamation", "AGE_CHECK_ERROR_TEXT", "AGE_QUIT");

    public void OnConfirmButtonClick()
    {
        Hide();
        _completionSource?.TrySetResult();
    }

    private Task Show(string title, string icon, string message, string button)
    {
        Hide();
        _panel = MessageLayout.Build(
            new Canvas(), message, Text.Of(title), onClose: null,
            MessageLayout.Icon(icon), MessageLayout.Message(Text.Of(message)), new BigButton(Text.Of(button), OnConfirmButtonClick));
        Owner.Add(_panel);
        return (_completionSource = new()).Task.WaitAsync(DestroyToken);
    }

    private void Hide()
    {
        _panel?.Destroy();
        _panel = null;
    }
}

/*
 * Tells the player that a connection is needed and offers another try. The caller's arguments
 * bring the wording, the kind of icon and the action to repeat; Activate writes them into the
 * elements that Build has made, and Retry runs the action.
 */
namespace Oravine.Game.Interface.Screens.Messages;

public enum NoInternetErrorType { Error = 0, Warning = 1 }

public sealed class NoInternetConnectionPopUpScreenArguments(
    Action? onRetryButtonDown, Text? description = null, NoInternetErrorType errorType = NoInternetErrorType.Error, Text? buttonTitle = null) : ScreenArguments
{
    public Action? OnRetryButtonDown { get; } = onRetryButtonDown;

    public Text Description { get; } = description ?? Text.Of("NO_INTERNET_TEXT");

    public NoInternetErrorType ErrorType { get; } = errorType;

    public Text ButtonTitle { get; } = buttonTitle ?? Text.Of("TRY_AGAIN");
}

/// <summary>Something needs the internet, and can be tried again.</summary>
public sealed class NoInternetConnectionPopUp(Picture icon, Label description, BigButton retryButton) : PopUp
{
    public override string GetName() => "NoInternetConnectionPopUp";

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Missing or foreign arguments are replaced by defaults, so each opening overwrites both
        // texts and the icon, and nothing stays from the one before.
        var arguments = screenArguments as NoInternetConnectionPopUpScreenArguments ?? new(null);
        (description.Text, retryButton.Text) = (arguments.Description, arguments.ButtonTitle);
        icon.Art = arguments.ErrorType == NoInternetErrorType.Error ? "icons/wifi-off" : "icons/exclamation";
    }

    [Template("Screens/NoInternetConnectionPopUp")]
    private static SceneObject Build()
    {
        // The button's action needs the pop-up, and the pop-up's constructor needs the button. The
        // lambda captures the variable and not its present null, so it finds the pop-up assigned
        // below.
        NoInternetConnectionPopUp popUp = null!;
        var icon = MessageLayout.Icon("icons/wifi-off");
        var description = MessageLayout.Message(Text.Of("NO_INTERNET_TEXT"));
        var retry = new BigButton(Text.Of("TRY_AGAIN"), () => popUp.Retry());
        popUp = new(icon, description, retry);
        return MessageLayout.Build(popUp, Text.Of("NO_INTERNET_TITLE"), icon, description, retry);
    }

    private void Retry()
    {
        // The action is read before closing, so it doesn't depend on what closing does to the
        // arguments. It runs last, so that a pop-up opened by another failure isn't hit by this
        // close.
        var retry = (LastScreenArguments as NoInternetConnectionPopUpScreenArguments)?.OnRetryButtonDown;
        OnCloseButtonDown();
        retry?.Invoke();
    }
}

/*
 * Lays out a fixed notice that takes nothing from its arguments and keeps no state. The panel's
 * close action and the OK button both call OnCloseButtonDown.
 */
namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>There is no daily puzzle today.</summary>
public sealed class NoDailyPopUp : PopUp
{
    public override string GetName() => "NoDailyPopUp";

    [Template("Screens/NoDailyPopUp")]
    private static SceneObject Build()
    {
        var popUp = new NoDailyPopUp();
        return MessageLayout.Build(
            popUp, Text.Of("NO_DAILY_TITLE"), MessageLayout.Icon("icons/calendar"), MessageLayout.Message(Text.Of("NO_DAILY_TEXT")),
            new BigButton(Text.Of("OK"), popUp.OnCloseButtonDown));
    }
}

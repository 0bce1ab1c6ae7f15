/*
 * Lays out a fixed message with a gift icon, where the panel's close action and the OK button both
 * call the view's Close. The view data is an empty type, so Initialize has nothing to take from
 * it.
 */
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Interface.Screens.Messages;

public sealed class ComingSoonViewData;

/// <summary>All levels are played, and more are on their way.</summary>
public sealed class ComingSoonPopup : PopupViewBase, IPopupDataInitializable<ComingSoonViewData>
{
    public const string Asset = "PlayButtonComingSoon";

    public void Initialize(ComingSoonViewData data)
    {
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var view = new ComingSoonPopup();
        return MessageLayout.Build(
            view, "ComingSoon", Text.Of("COMING_SOON_TITLE"), view.Close,
            MessageLayout.Icon("icons/gift"), MessageLayout.Message(Text.Of("COMING_SOON_TEXT")), new BigButton(Text.Of("OK"), view.Close));
    }
}

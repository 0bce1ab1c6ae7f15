/*
 * Supplies the screens that the screen manager tests open by name. Each template method is found
 * by its key and hands a screen object to Make, which wraps it in a dimmed root with a panel and
 * two buttons. The small classes at the end differ in their base class, which decides whether the
 * manager treats them as a plain screen or as some kind of pop-up.
 */
using Oravine.Game.Interface.Screens;
using Screen = Oravine.Game.Interface.Screens.Screen;

namespace Oravine.Game.Tests.Interface.Screens;

/// <summary>Screens of every kind, each with a button that counts its clicks.</summary>
internal static class TestScreens
{
    /// <summary>
    /// Shared by all these screens and not reset here, so a test sets it to 0 before it counts.
    /// </summary>
    public static int Clicks { get; set; }

    [Template("Screens/Map")]
    private static SceneObject Map() => Make(new PlainScreen("Map") { CurrencyPanelVisibility = new(ShowCoin: true, ShowSettings: true) });

    [Template("Screens/Garden")]
    private static SceneObject Garden() => Make(new PlainScreen("Garden"));

    [Template("Screens/Meadow")]
    private static SceneObject Meadow() => Make(new PlainScreen("Meadow"));

    [Template("Screens/Note")]
    private static SceneObject Note() => Make(new Note("Note") { CurrencyPanelVisibility = new(ShowLife: true) });

    [Template("Screens/Letter"), UIScreen(Preload = true)]
    private static SceneObject Letter() => Make(new Note("Letter"));

    [Template("Screens/Guest"), UIScreen(IsAddressable = true)]
    private static SceneObject Guest() => Make(new Note("Guest"));

    [Template("Screens/Poster")]
    private static SceneObject Poster() => Make(new PosterPopUp());

    [Template("Screens/Toy")]
    private static SceneObject Toy() => Make(new ToyPopUp());

    /// <summary>
    /// The root carries the name of the screen, and the buttons carry it after "Use" or "Close", so
    /// that tests can find each of them while several screens are open.
    /// </summary>
    private static Slot Make(Screen screen)
    {
        var root = new Slot(screen.GetName()) { Inset = default, Content = [new Dim()] };
        // The manager is looked up when the button is pressed, not when the template is built.
        var panel = new Panel("Test", () => UIContainer.Instance!.ScreenManager.CloseScreen(screen.GetName()))
        {
            Content = [new BigButton("Use", () => Clicks++) { Name = $"Use {screen.GetName()}" }],
        };
        panel.CloseButton!.Name = $"Close {screen.GetName()}";
        root.Add(panel);
        root.Add(screen);
        return root;
    }
}

internal sealed class PlainScreen(string name) : Screen
{
    public override string GetName() => name;
}

internal sealed class Note(string name) : PopUp
{
    public override string GetName() => name;
}

internal sealed class PosterPopUp : FastAndFullScreenPopUp
{
    public override string GetName() => "Poster";
}

internal sealed class ToyPopUp : PopUpContainsSprite
{
    public override string GetName() => "Toy";
}

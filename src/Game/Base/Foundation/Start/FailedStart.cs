/*
 * Builds a dialog from an icon, a title, a text and one button that quits the program, and adds it
 * to the stage; the start's catch blocks call it after logging the exception.
 */
namespace Oravine.Game.Base.Foundation;

/// <summary>Tells the player that the game could not start. It uses no service, for none may be running.</summary>
public static class FailedStart
{
    public static void Show()
    {
        var panel = new Panel(Text.Of("START_FAILED_TITLE"))
        {
            Size = new(960, 1240),
            Content =
            [
                new Medallion("icons/exclamation") { Offset = new(0, 350) },
                new Label(Text.Of("START_FAILED_TEXT", "The game could not start.", Folders.Current.Root), "Message")
                {
                    Size = new(840, 460), Offset = new(0, -20), Style = Lettering.Plain(54) with { AutoSize = true }, Color = Palette.Plum,
                },
                new BigButton(Text.Of("START_FAILED_CLOSE"), Platform.Quit) { Dock = Side.Bottom, Offset = new(0, 90) },
            ],
        };
        // The slot brings its own canvas, since a start can fail while the loading scene is still
        // being loaded.
        Stage.Add(new Slot("Failed start") { Inset = default, Content = [new Canvas { Layer = SortingLayers.WeakConnection }, new Dim(), panel] });
    }
}

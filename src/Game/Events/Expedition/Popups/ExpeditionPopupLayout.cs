using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>The parts of which the expedition's pop-ups are built.</summary>
internal static class ExpeditionPopupLayout
{
    public const string Folder = "Expedition/";

    /// <summary>A sheet below a piece of scenery.</summary>
    public static SceneObject Panel(Component view, string name, string title, Action onClose, string scenery, params Element[] content) =>
        MessageLayout.BuildWithScenery(view, name, Text.Of(title), onClose, scenery, content);

    /// <summary>A prize on the festival's ground; its one button closes the pop-up.</summary>
    public static SceneObject Celebrate(PopupViewBase view, string name, string title, string prize, float size, string button, params Element[] below)
    {
        var festival = Festival(name, title, prize, size);
        var close = Go(button, view.Close).At(Side.Bottom, 0, 190);
        festival.Find("Play area")!.Add(close);
        festival.Find("Play area")!.Add(new Column(40) { Dock = Side.Bottom, Offset = new(0, 470), Content = [.. below.Select(element => (SceneItem)element)] });
        festival.Add(view);
        return festival;
    }

    public static Slot Festival(string name, string title, string prize, float size)
    {
        const float height = 150;
        var picture = new Picture(prize, "Prize") { Size = new(size), Offset = new(0, height), KeepShape = true, Shadow = 20 };
        return new(name)
        {
            Inset = default,
            Content =
            [
                new Dim(), new Celebration(height),
                new PlayArea { Content = [picture, Marks.Sparkle(-330, 420, 96), Marks.Sparkle(350, 300, 72), new Headline(Text.Of(title)) { Size = new(760, 145) }.At(Side.Top, 0, -330)] },
            ],
        };
    }

    public static Label Words(string text) => MessageLayout.Message(Text.Of(text));

    public static BigButton Go(string text, Action onClick) => new(Text.Of(text), onClick) { Name = text };

    /// <summary>A bar that the loading of a chapter fills.</summary>
    public static ExpeditionLoadingProgressHolder LoadingBar(ProgressBar shown)
    {
        var bar = new GenericFloatProgressBar
        {
            MaxDurationSeconds = 0.6f,
            ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => shown.Value, value => shown.Value = value) },
        };
        shown.Add(bar);
        return new(bar);
    }
}

using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>The parts of which the expedition's pop-ups are built.</summary>
internal static class ExpeditionPopupLayout
{
    public const string Folder = "Expedition/";

    /// <summary>A sheet below a piece of scenery.</summary>
    public static SceneObject Panel(Component view, string name, string title, Action onClose, string scenery, params Element[] content) =>
        MessageLayout.BuildWithScenery(view, name, Text.Of(title), onClose, scenery, content);

    /// <summary>A prize on the podium; its one button closes the pop-up.</summary>
    public static SceneObject Celebrate(PopupViewBase view, string name, string title, string prize, float size, string button, Element rewards)
    {
        var festival = Festival(name, title, prize, size, rewards);
        festival.Find("Play area")!.Add(Go(button, view.Close).At(Side.Bottom, 0, 230));
        festival.Add(view);
        return festival;
    }

    /// <param name="rewards">Stand on the podium's front.</param>
    public static Slot Festival(string name, string title, string prize, float size, Element? rewards = null)
    {
        var podium = new Podium(prize, size);
        if (rewards != null)
            podium.Front.Add(rewards);
        return new(name)
        {
            Inset = default,
            Content =
            [
                new Dim(), new Celebration(lightHeight: 150), ConfettiRain.Falling(),
                new PlayArea { Content = [podium, new Headline(Text.Of(title)) { Size = new(760, 145) }.At(Side.Top, 0, -330)] },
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

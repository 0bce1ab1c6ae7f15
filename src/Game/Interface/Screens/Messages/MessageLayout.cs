namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>What all small pop-ups look like: a picture, a few words, and what can be done about it.</summary>
internal static class MessageLayout
{
    private const float SceneryHeight = 445;

    private static readonly TextStyle Words = Lettering.Plain(54);

    public static SceneObject Build(PopUp popUp, Text title, Element picture, Label message, params Element[] below) =>
        Build(popUp, popUp.GetName(), title, popUp.OnCloseButtonDown, [picture, message, .. below]);

    public static SceneObject Build(Component view, string name, Text title, Action? onClose, params Element[] content)
    {
        var page = Build(name, new Panel(title, onClose), top: 120, content);
        page.Add(view);
        return page;
    }

    /// <summary>The same below a piece of scenery.</summary>
    public static SceneObject BuildWithScenery(Component view, string name, Text title, Action? onClose, string scenery, Element[] content)
    {
        var page = PageWithScenery(name, title, onClose, scenery, content);
        page.Add(view);
        return page;
    }

    /// <summary>For a pop-up that has more pages than this one.</summary>
    public static Slot PageWithScenery(string name, Text title, Action? onClose, string scenery, Element[] content)
    {
        var panel = new Panel(title, onClose);
        panel.AddScenery(scenery, SceneryHeight);
        return Build(name, panel, top: SceneryHeight + 44, content);
    }

    public static Picture Icon(string art) => new Medallion(art);

    public static PrizeShowcase Prize(string art) => Prize(new Picture(art) { Size = new(280), Shadow = 12 });

    /// <summary>For what the player gets, or misses.</summary>
    public static PrizeShowcase Prize(Picture picture)
    {
        picture.Offset = new(0, 8);
        return new(height: 430) { Content = [picture] };
    }

    public static Label Message(Text text = default) => new(text, "Message") { Size = new(800, 0), FitHeight = true, Style = Words, Color = Palette.Plum };

    private static Slot Build(string name, Panel panel, float top, Element[] content)
    {
        var column = new Column(52) { Dock = Side.Top, Offset = new(0, -top), Content = [.. content.Select(element => (SceneItem)element)] };
        panel.Add(column);
        var frame = new Slot("Frame") { Inset = default, Content = [panel] };
        return new(name) { Inset = default, Content = [new Dim(), frame, new FitsContent(frame, panel, column)] };
    }

    /// <summary>Gives the panel the height that its content needs, and draws it smaller when the display has less.</summary>
    private sealed class FitsContent(Slot frame, Panel panel, Column column) : Component, ILateUpdate
    {
        private const float Below = 72;

        // The headline stands above the panel.
        private const float Above = 130;
        private const float Margin = 20;

        // Where the counters of lives and coins end, for those that show them.
        private const float Counters = 170;

        private PopUp? _popUp;

        public void LateUpdate()
        {
            var height = column.Measure(Axis.Vertical).Preferred - column.Offset.Y + Below;
            if (MathF.Abs(panel.Size.Y - height) > 0.5f)
                panel.Size = panel.Size with { Y = height };
            _popUp ??= Owner.Get<PopUp>();
            var top = _popUp is { CurrencyPanelVisibility: { ShowCoin: true, ShowLife: true } } ? Counters : Margin;
            var scale = MathF.Min(1, MathF.Min((Display.Size.Y / 2 - Margin) / (height / 2 + Above), (Display.Size.Y - top - Margin) / (height + Above)));
            frame.Scale = new(scale);
            frame.Offset = new(0, MathF.Min(0, Display.Size.Y / 2 - top - (height / 2 + Above) * scale));
        }
    }
}

using Oravine.Game.Interface.Screens.Bubbles;

namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>The parts of which the templates of tooltips are built.</summary>
internal static class TooltipLayout
{
    /// <summary>The gap between a target and its arrow, for both offsets of the view.</summary>
    public const float Gap = 0.01f;

    /// <summary>The sheet, around its contents. Its lip reaches below it, behind the arrow.</summary>
    public static Column Body(params ReadOnlySpan<Element> contents)
    {
        var sheet = TextBubbleDisplayer.Sheet;
        var body = new Column(20, "Body") { Tappable = true, Padding = new(44, 44, 30, 30), Content = [new Plate(sheet) { Inset = new(0, 0, -1, -sheet.Lip), IgnoreLayout = true }] };
        foreach (var content in contents)
            body.Add(content);
        return body;
    }

    public static Picture Arrow() => new(null, "Arrow") { Size = new(80, 44) };

    public static SceneObject Build(Column body, Picture arrow, Component view) =>
        new Slot("Tooltip") { Size = new(100), Content = [body, arrow, new Canvas(), view] };
}

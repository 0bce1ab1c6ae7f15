/*
 * Commands that change what is seen at once: colours, pictures, element layout, world positions
 * and texts. Each keeps its targets as references, which OnRestore must fill before Execute; a
 * target that was not found is passed over without an error. Execute does its work before it
 * returns a finished task, so there is nothing to wait for. Two of them reach further, one asking
 * a component for its text and one raising a component's event.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Recolours a picture or a label, and can change the picture.</summary>
public sealed class SetGraphicAppearanceCommand : BaseCommand
{
    [JsonProperty("_graphic")]
    public ProxyObjectSaver<Element> Graphic { get; set; } = new();

    [JsonProperty("_sprite")]
    public ProxyObjectSaver<Sprite> Sprite { get; set; } = new();

    /// <summary>
    /// The four channels start at 1, so a command that sets none of them paints opaque white.
    /// </summary>
    [JsonProperty("_red")]
    public float Red { get; set; } = 1;

    [JsonProperty("_green")]
    public float Green { get; set; } = 1;

    [JsonProperty("_blue")]
    public float Blue { get; set; } = 1;

    [JsonProperty("_alpha")]
    public float Alpha { get; set; } = 1;

    protected override IReadOnlyList<IProxyObjectSaver> References => [Graphic, Sprite];

    public override Task Execute()
    {
        var color = new Color(Red, Green, Blue, Alpha);
        // Without a stored sprite the picture keeps the one it has. A label takes the colour
        // alone, and other kinds of element stay as they are.
        if (Graphic.Value is Picture picture)
            (picture.Color, picture.Sprite) = (color, Sprite.Value ?? picture.Sprite);
        else if (Graphic.Value is Label label)
            label.Color = color;
        return Task.CompletedTask;
    }
}

/// <summary>Moves the left side of an element that grows with its parent.</summary>
public sealed class SetRectTransformLeftCommand : BaseCommand
{
    [JsonProperty("_rectTransform")]
    public ProxyObjectSaver<Element> RectTransform { get; set; } = new();

    [JsonProperty("_left")]
    public float Left { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [RectTransform];

    public override Task Execute()
    {
        if (RectTransform.Value is { } element)
        {
            // The bracket is the present left edge, measured like Offset. With Pivot.X 0.5, width
            // 100, Offset.X 10 and Left 0 that edge is -40, so moved is 40.
            var moved = Left - (element.Offset.X - element.Pivot.X * element.Size.X);
            // Width and offset change together to keep the right edge in place. In the example the
            // width becomes 60 and Offset.X 30: the left edge is then 0, and the right one is 60
            // as before.
            element.Size -= new Vector2(moved, 0);
            element.Offset += new Vector2(moved * (1 - element.Pivot.X), 0);
        }

        return Task.CompletedTask;
    }
}

/// <summary>Hangs an element on another point of its parent.</summary>
public sealed class SetRectTransformPositionCommand : BaseCommand
{
    [JsonProperty("_rectTransform")]
    public ProxyObjectSaver<Element> RectTransform { get; set; } = new();

    [JsonProperty("_anchorX")]
    public float AnchorX { get; set; }

    [JsonProperty("_anchorY")]
    public float AnchorY { get; set; }

    [JsonProperty("_positionX")]
    public float PositionX { get; set; }

    [JsonProperty("_positionY")]
    public float PositionY { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [RectTransform];

    public override Task Execute()
    {
        // Replaces both anchor and offset; size and pivot keep their values.
        if (RectTransform.Value is { } element)
            (element.Anchor, element.Offset) = (new(AnchorX, AnchorY), new(PositionX, PositionY));
        return Task.CompletedTask;
    }
}

/// <summary>Puts an object somewhere in the world, or beside another one.</summary>
public sealed class UpdatePositionCommand : BaseCommand
{
    [JsonProperty("_transform")]
    public ProxyObjectSaver<SceneObject> Transform { get; set; } = new();

    [JsonProperty("_useTransformSource")]
    public bool UseTransformSource { get; set; }

    [JsonProperty("_sourceTransform")]
    public ProxyObjectSaver<SceneObject> SourceTransform { get; set; } = new();

    [JsonProperty("_x")]
    public float X { get; set; }

    [JsonProperty("_y")]
    public float Y { get; set; }

    [JsonProperty("_z")]
    public float Z { get; set; }

    protected override IReadOnlyList<IProxyObjectSaver> References => [Transform, SourceTransform];

    public override Task Execute()
    {
        // Null when a source is wanted but missing, and then the object stays where it is. Without
        // UseTransformSource the origin is zero, which makes X, Y and Z plain world coordinates.
        var start = UseTransformSource ? SourceTransform.Value?.WorldPosition : Vector3.Zero;
        // The shift follows the world axes, whatever the source's rotation: a source at (1, 2, 3)
        // with X 2 and Y and Z 0 gives (3, 2, 3).
        if (Transform.Value is { } moved && start is { } origin)
            moved.WorldPosition = origin + new Vector3(X, Y, Z);
        return Task.CompletedTask;
    }
}

/// <summary>A component that knows what a text should say.</summary>
public interface IUpdateTextView
{
    /// <summary>
    /// Asked anew at each execution that finds a text to write on.
    /// </summary>
    string GetTextViewData();
}

/// <summary>Writes on a text what a component says.</summary>
public sealed class UpdateTextComponentCommand : BaseCommand
{
    [JsonProperty("_textComponent")]
    public ProxyObjectSaver<SceneObject> TextComponent { get; set; } = new();

    [JsonProperty("_scriptComponent")]
    public ProxyObjectSaver<Component> ScriptComponent { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [TextComponent, ScriptComponent];

    public override Task Execute()
    {
        // The view is asked only after a text holder was found on the object. The text is copied
        // once and does not follow later changes.
        if (ScriptComponent.Value is IUpdateTextView view && TextComponent.Value?.Get<ITextHolder>() is { } text)
            text.Text = view.GetTextViewData();
        return Task.CompletedTask;
    }
}

/// <summary>Raises the event of a component.</summary>
public sealed class EngineEventAction : BaseCommand
{
    [JsonProperty("_proxyObjectSaver")]
    public ProxyObjectSaver<EventCallBack> CallBack { get; set; } = new();

    protected override IReadOnlyList<IProxyObjectSaver> References => [CallBack];

    public override Task Execute()
    {
        // Listeners run inside this call, so an exception from one of them leaves through Execute.
        CallBack.Value?.Execute();
        return Task.CompletedTask;
    }
}

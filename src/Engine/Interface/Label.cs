using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>Shows a text.</summary>
public class Label : Element
{
    public Label(string text = "", string name = "Label") : base(name) => Text = text;

    public string Text
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MarkLayout();
        }
    } = "";

    public Color Color { get; set; } = Color.White;
}

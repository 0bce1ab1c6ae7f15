namespace Oravine.Game.Interface.Widgets;

/// <summary>Lets clips and scenarios change the words and the look of a text.</summary>
public sealed class TMProEventAnimator(ITextHolder? text) : Component
{
    [CallableByName]
    public void ChangeText(string? newText)
    {
        if (text != null && newText != null)
            text.Text = newText;
    }

    [CallableByName]
    public void ChangeMaterial(TextMaterial? material)
    {
        if (text != null && material != null)
            text.Style = text.Style with { Material = material };
    }
}

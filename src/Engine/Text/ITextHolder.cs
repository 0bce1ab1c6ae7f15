namespace Oravine.Engine.Text;

/// <summary>Whatever shows a text, on a canvas or in the world: what code looks for that only cares for the words.</summary>
public interface ITextHolder
{
    Text Text { get; set; }

    TextStyle Style { get; set; }

    /// <summary>The letters, for effects that bend or recolour them.</summary>
    TextLayout Letters { get; }
}

namespace Oravine.Engine.Text;

/// <summary>Whatever shows a text, on a canvas or in the world: what effects on letters look for on their object.</summary>
public interface ITextHolder
{
    TextLayout Letters { get; }
}

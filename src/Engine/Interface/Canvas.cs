using Oravine.Engine.Graphics;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>
/// Draws the elements of its object and below, in the order of the hierarchy, as one layer of the picture.
/// The highest element of a tree gets one by itself.
/// </summary>
public sealed class Canvas : Component
{
    public string Layer { get; set; } = "ScreenSpaceUI";

    public int Order { get; set; }

    /// <summary>Whether a canvas inside another one stands at its own place in the order, not among its neighbours.</summary>
    public bool OverrideSorting { get; set; }

    /// <summary>Whether taps can hit what it draws.</summary>
    public bool CatchesTaps { get; set; } = true;
}

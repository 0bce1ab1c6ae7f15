using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>The play screen before its revamp: what stands above the board stands on a bar.</summary>
internal static class RegularPlayScreen
{
    private const float BarHeight = 200;
    private const float Above = 100;

    [Template("Variants/RegularPlayScreen")]
    private static SceneObject Build()
    {
        var screen = Templates.Create(UIData.TemplateFolder + VedevIvuvePlayScreen.Name);
        // The bar goes on above the display, so that its upper corners are never seen.
        var bar = new Plate(Moulds.Bar, "Top bar") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Offset = new(0, Above), Size = new(0, BarHeight + Above) };
        screen.Add(bar);
        bar.SiblingIndex = 0;
        return screen;
    }
}

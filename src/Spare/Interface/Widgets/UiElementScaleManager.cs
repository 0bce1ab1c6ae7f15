namespace Oravine.Game.Interface.Widgets;

/// <summary>Shrinks its element where the canvas is narrower than the one that the game was composed for.</summary>
public sealed class UiElementScaleManager : Component
{
    private Element? _rootRect;

    public void CalculateRectSize() => Owner.Scale = new(MathF.Min((_rootRect?.Rect.Width ?? Display.Width) / Display.Width, 1));

    protected override void OnStart()
    {
        for (var above = Owner; above != null; above = above.Parent)
        {
            if (above is Element element && above.Get<Canvas>() != null)
                _rootRect = element;
        }

        CalculateRectSize();
    }
}

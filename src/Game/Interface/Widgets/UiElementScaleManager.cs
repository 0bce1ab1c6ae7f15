using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Shrinks its element when the display is narrower than the one the interface was composed for.</summary>
public sealed class UiElementScaleManager : Component
{
    private const float ReferenceWidth = 1125;

    public void CalculateRectSize() => Owner.Scale = new Vector3(MathF.Min(1, Display.Size.X / ReferenceWidth));

    protected override void OnStart() => CalculateRectSize();
}

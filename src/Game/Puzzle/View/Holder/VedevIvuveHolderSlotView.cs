using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Holder;

/// <summary>One place of the holder. It turns red when there is no other left.</summary>
public sealed class VedevIvuveHolderSlotView(MeshRenderer dish, Color color) : Component
{
    private readonly Material _material = ToyMaterials.Of(color).Copy();
    private bool _isLit;

    public static SceneObject Build(string name, Color color)
    {
        var dish = new MeshRenderer(ToyMeshes.Place, ToyMaterials.Of(color));
        return new SceneObject(name) { ToyKit.Shadow(2.4f), dish, new VedevIvuveHolderSlotView(dish, color) };
    }

    public void TurnHighlightOn() => Light(true);

    public void TurnHighlightOff() => Light(false);

    public void PlayHide() => Owner.Scale = Vector3.Zero;

    /// <summary>Pops up.</summary>
    public void PlayShow(float scale, float delay = 0)
    {
        Owner.Scale = Vector3.Zero;
        Owner.ScaleTo(scale, 0.4f).Delay(delay).Ease(Ease.OutBack);
    }

    private void Light(bool isLit)
    {
        if (_isLit == isLit)
            return;
        _isLit = isLit;
        dish.Material = _material;
        Tweens.Kill(this);
        var light = Tween.To(() => _material.Color, isLit ? Color.Lerp(color, Palette.Red, 0.8f) : color, 0.3f, light => _material.Color = light).Of(this);
        if (isLit)
            light.Loops(-1, LoopKind.Yoyo).Ease(Ease.InOutSine);
    }
}

using Oravine.Engine.Graphics;
using Oravine.Engine.Motion;

namespace Oravine.Game.Interface.Screens;

/// <summary>
/// A pop-up with pictures of the world inside, which its canvas neither sorts nor hides. It is thrown away when it has
/// closed, and built anew the next time.
/// </summary>
public abstract class PopUpContainsSprite : PopUp
{
    public override void OnLoad()
    {
        base.OnLoad();
        ShowSprites(false);
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        // A running exit must not come to its end, where the pop-up is thrown away.
        Sequence?.Kill();
        base.Activate(screenArguments);
        ShowSprites(true);
    }

    public override void DeactivateNow(CloseScreenArguments closeScreenArguments)
    {
        base.DeactivateNow(closeScreenArguments);
        Remove();
    }

    protected override Sequence DeactivateSequence(CloseScreenArguments closeScreenArguments) =>
        base.DeactivateSequence(closeScreenArguments).Callback(Remove);

    private void ShowSprites(bool isShown)
    {
        foreach (var sprite in GetAllBelow<SpriteRenderer>(inactive: true))
            (sprite.Enabled, sprite.Layer, sprite.Order) = (isShown, Canvas.Layer, Canvas.Order);
    }

    private void Remove()
    {
        ShowSprites(false);
        UIContainer.Instance?.ScreenManager.RemoveScreen(GetName());
        Owner.Destroy();
    }
}

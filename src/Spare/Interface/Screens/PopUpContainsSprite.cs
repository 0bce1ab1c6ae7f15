using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Interface.Screens;

/// <summary>
/// A pop-up with pictures of the world inside, which its canvas neither sorts nor hides. It is thrown away when it has
/// closed, and built anew the next time.
/// </summary>
public abstract class PopUpContainsSprite : PopUp
{
    private SpriteRendererGroup _sprites = null!;

    public override void OnLoad()
    {
        base.OnLoad();
        _sprites = Owner.GetOrAdd<SpriteRendererGroup>();
        _sprites.ReDetectSpriteRenderers();
        _sprites.SetEnabled(false);
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        // A running exit must not come to its end, where the pop-up is thrown away.
        Sequence?.Kill();
        base.Activate(screenArguments);
        _sprites.ReDetectSpriteRenderers();
        _sprites.SetSpriteOrders(Canvas.Layer, Canvas.Order);
        _sprites.SetEnabled(true);
    }

    public override void DeactivateNow(CloseScreenArguments closeScreenArguments)
    {
        base.DeactivateNow(closeScreenArguments);
        Remove();
    }

    protected override Sequence DeactivateSequence(CloseScreenArguments closeScreenArguments) =>
        base.DeactivateSequence(closeScreenArguments).Callback(Remove);

    private void Remove()
    {
        _sprites.SetEnabled(false);
        UIContainer.Instance?.ScreenManager.RemoveScreen(GetName());
        Owner.Destroy();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Tells everybody when the playing field behind the play screen is pressed.</summary>
public sealed class PlayScreenTapComponent : Component
{
    public void OnTapDown() => SignalBus.Get<PlayScreen.PlayscreenPressed>().Invoke();

    protected override void OnEnable() => Pointer.Pressed += OnPressed;

    protected override void OnDisable() => Pointer.Pressed -= OnPressed;

    private void OnPressed(PointerEvent press)
    {
        if (!Pointer.IsOverInterface(press.Id))
            OnTapDown();
    }
}

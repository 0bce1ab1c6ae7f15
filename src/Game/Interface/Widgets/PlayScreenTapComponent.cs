using Oravine.Game.Base.Common;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Tells everybody when its element on the play screen is pressed.</summary>
public sealed class PlayScreenTapComponent : Component, IPointerDown
{
    void IPointerDown.OnPointerDown(PointerEvent e) => OnTapDown();

    public void OnTapDown() => SignalBus.Get<PlayScreen.PlayscreenPressed>().Invoke();
}

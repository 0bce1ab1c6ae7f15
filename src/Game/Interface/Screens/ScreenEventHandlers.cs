using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Screens;

/// <summary>Tells a level that is being played of each pop-up that opens in front of it.</summary>
public sealed class ScreenOpenedEventHandler
{
    public event Action? PopUpOpenedInLevelEvent;

    public void OnScreenOpen(Screen screen)
    {
        if (screen is PopUp && LevelManager.Instance is { LevelState: LevelState.InLevel })
            PopUpOpenedInLevelEvent?.Invoke();
    }
}

/// <summary>Tells a level that is being played of each pop-up that closes in front of it.</summary>
public sealed class ScreenClosedEventHandler
{
    public event Action? PopUpClosedInLevelEvent;

    public void OnScreenClose(Screen screen)
    {
        if (screen is PopUp && LevelManager.Instance is { LevelState: LevelState.InLevel })
            PopUpClosedInLevelEvent?.Invoke();
    }
}

namespace Oravine.Game.Interface.Screens;

/// <summary>Opens the game's screens and pop-ups by their names.</summary>
public interface IScreenManager
{
    void OpenScreen(string screen, ScreenArguments? args);
}

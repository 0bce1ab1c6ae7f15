namespace Oravine.Game.Play.Leaving;

/// <summary>What a button of the screens that end an attempt does. Analytics use the names.</summary>
public enum ButtonType
{
    QUIT = 0,
    RESTART = 1,
    PLAY = 2,
    CLOSE = 3,
    HOME = 4,
    PLAYON = 5,
    PURCHASE = 6,
    UNDO = 7,
}

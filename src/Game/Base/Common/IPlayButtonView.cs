namespace Oravine.Game.Base.Common;

/// <summary>A button that starts the next level, on whichever screen it stands.</summary>
public interface IPlayButtonView
{
    void Activate(GameState willOpenGameState, PlayButtonOpenLocation playButtonOpenLocation);

    void OnPlayButtonDown();
}

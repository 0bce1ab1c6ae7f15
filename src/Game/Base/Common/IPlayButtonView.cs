namespace Oravine.Game.Base.Common;

/// <summary>The button that starts the next level, wherever it stands.</summary>
public interface IPlayButtonView
{
    void Activate(GameState willOpenGameState, PlayButtonOpenLocation playButtonOpenLocation);

    void OnPlayButtonDown();
}

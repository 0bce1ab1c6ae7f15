using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>Makes a changer for each visit to a level.</summary>
public sealed class EnvironmentGameStateChangerFactory(IConfigDefaultsService toggles, Container container)
{
    public EnvironmentGameStateChanger Create(GameState gameState)
    {
        if (gameState is not (GameState.NORMALSEQUENCE or GameState.DAILYQUEST))
            throw new NotSupportedException($"Unsupported game state when trying to get a EnvironmentGameStateChanger: {gameState}");
        return toggles.GetToggle("should_skip_curtain", false)
            ? container.Create<EnvironmentGameStateChangerImmediate>(gameState)
            : container.Create<EnvironmentGameStateChangerWithCurtain>(gameState);
    }
}

using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Play.GameLoop.GoldenTile;

/// <summary>Decides whether an attempt has golden tiles.</summary>
public sealed class DefaultGoldenTileInitializerStrategy(IGoldenTileService quest)
{
    public bool ShouldUseGoldenTiles() => quest.CheckShouldShowCurrentLevel();
}

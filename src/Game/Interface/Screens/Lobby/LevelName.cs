using Oravine.Engine.Text;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Lobby;

/// <summary>What players call the level that they have come to. Beyond the last one the rounds are counted.</summary>
public static class LevelName
{
    public static Text Current => PlayerData.Round >= 0
        ? Text.Of("ROUND_TITLE", "Round {0}", PlayerData.Round + 1)
        : Text.Of("LEVEL_TITLE", "Level {0}", PlayerData.Progress + 1);
}

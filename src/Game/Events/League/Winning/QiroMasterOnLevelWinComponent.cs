using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Events.League.Winning;

/// <summary>Moves on to the next round, which the league celebrates on a screen of its own.</summary>
public sealed class QiroMasterOnLevelWinComponent(ILevelRecoveryModeStateProvider recovery, ILeagueLevelWins league) : DefaultOnLevelWinComponent(recovery, league)
{
    public override string GetNameOfWinScreen() => QiroMasterWinScreen.Name;
}

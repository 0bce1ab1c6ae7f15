using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>What the player's streak of wins brings into a level, to be shown at its start.</summary>
public sealed record LevelStreakRewardAnimationData(int Step, IReadOnlyList<LevelStreakRewardData> RewardsData);

public sealed record LevelStreakRewardData(PreBoosterKind Kind);

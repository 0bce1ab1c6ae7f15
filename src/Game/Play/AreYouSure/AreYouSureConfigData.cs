using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>What the player is warned of losing before giving up.</summary>
public sealed class AreYouSureConfigData
{
    public List<AreYouSureAchievementPriorityData>? AchievementPriorities { get; set; }

    public int MaxAchievementsToShow { get; set; }

    public int OutOfTimeReviveSeconds { get; set; }
}

/// <summary>The place of one such warning.</summary>
public sealed class AreYouSureAchievementPriorityData
{
    public string? Type { get; set; }

    public string? SubType { get; set; }

    /// <summary>The lowest is shown first.</summary>
    public int Priority { get; set; }

    public GameState GameState { get; set; } = GameState.NORMALSEQUENCE;
}

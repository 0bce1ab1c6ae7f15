using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Play.Levels.Analytics;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Tells with every event how the super booster stands.</summary>
public sealed class SuperBoosterReports(Lazy<SuperboosterService> superBooster, Lazy<SuperBoosterInLevelService> inLevel) : IParameterSource, ILevelEventDecorator
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group == ParameterGroup.SuperBoosterOfWonLevel)
            DecorateLevelEvent(analyticsEvent, LevelStatus.Success);
        if (group != ParameterGroup.SuperBooster || !superBooster.Value.IsFeatureActive() || superBooster.Value.Handler is not { } handler)
            return;
        var (unlocked, wins) = (superBooster.Value.IsFeatureActiveAndUnlocked(), handler.GetAccumulationData());
        analyticsEvent
            .AddParam("is_super_chameleon_unlocked", handler.ShouldShowLockedState() ? unlocked ? 1 : 0 : null)
            .AddParam("super_chameleon_total_activation_levels", wins.MaxStreak > 0 ? wins.MaxStreak : handler.GetLevelToActivate())
            .AddParam("super_chameleon", wins.Streak)
            .AddParam("is_super_chameleon_active", unlocked && wins.UnlimitedStreak >= wins.MaxStreak ? 1 : 0)
            .AddParam("super_chameleon_streak", Math.Max(0, wins.UnlimitedStreak - wins.MaxStreak));
    }

    /// <summary>How it stands after this result, which has not been counted yet.</summary>
    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        if (!superBooster.Value.IsFeatureActive() || superBooster.Value.Handler is not { } handler)
            return;
        var wins = handler.GetAccumulationData();
        var (extra, shown) = (Math.Max(0, wins.UnlimitedStreak - wins.MaxStreak), wins.Streak);
        if (status == LevelStatus.Success)
            (extra, shown) = (handler.IsActiveState() ? extra + 1 : extra, Math.Min(shown + 1, wins.MaxStreak));
        else if (status == LevelStatus.Fail && handler.IsActiveState())
            (extra, shown) = (0, 0);
        report
            .AddParam("super_chameleon", shown)
            .AddParam("super_chameleon_streak", extra)
            .AddParam("super_chameleon_slot_applied", inLevel.Value.WasAppliedThisLevel);
    }
}

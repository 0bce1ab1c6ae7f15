using Oravine.Game.Base.Configuration.States;

namespace Oravine.Game.Play.Levels.States;

/// <summary>The record of the domain "expertLevels".</summary>
public sealed class ExpertLevelsStateData : State
{
    public bool IsFallbackTriggered;
    public bool WasExpertWhenAttempted;
    public bool WasFallbackAnimationPlayed;
    public bool WasPreviousLevelFallback;
}

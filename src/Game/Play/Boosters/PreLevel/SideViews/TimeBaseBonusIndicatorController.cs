namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>Marks a bonus level that is played against the clock.</summary>
public sealed class TimeBaseBonusIndicatorController(SceneObject timeBaseBonusIndicator) : Component
{
    public void TryActivate(bool isTimeBaseBonusLevel) => timeBaseBonusIndicator.Active = isTimeBaseBonusLevel;
}

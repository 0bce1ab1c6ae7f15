using Oravine.Game.Play.Boosters.PreLevel.SideViews;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The weekly pass, as the host of the live events holds it and others ask it.</summary>
public interface IQiroPassController : IQiroPassLives, IQiroPassClaimableCups, IQiroPassCupCollector
{
    /// <summary>Tells all listeners how the week stands now.</summary>
    void UpdateInfo();
}

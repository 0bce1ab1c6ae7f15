namespace Oravine.Game.Events.SeasonPass;

/// <summary>The older season pass, as the lives ask it. A game without that pass binds none.</summary>
public interface IQiroPassLives
{
    /// <summary>Its owner can hold more lives while it runs.</summary>
    bool IsPurchasedAndLive { get; }
}

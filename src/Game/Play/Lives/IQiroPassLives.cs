namespace Oravine.Game.Play.Lives;

/// <summary>The weekly pass, as the lives ask it.</summary>
public interface IQiroPassLives
{
    /// <summary>Its owner can hold more lives while it runs.</summary>
    bool IsPurchasedAndLive { get; }

    /// <summary>The lives that the owner of the premium tier can hold; none without it, or where it brings no lives.</summary>
    int? PremiumLifeCount { get; }

    /// <summary>The seconds that a life takes for that owner.</summary>
    int? PremiumRefillSeconds { get; }
}

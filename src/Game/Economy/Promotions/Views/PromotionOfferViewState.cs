using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>A view opens in one of the idle states; the others are changes that the player sees.</summary>
public enum PromotionOfferViewState
{
    IdleLocked = 0,
    IdleUnlocked = 1,
    IdleClaimed = 2,
    Unlocked = 3,
    Claimed = 4,
    Claimable = 5,
    IdleClaimable = 6,
    UnlockToClaimable = 7,
    IdleLockedClaimable = 9,
    LockedClaimable = 10,
    UnlockedClaimable = 11,
    None = 100,
}

/// <summary>What is played when a view enters a state.</summary>
public sealed record OfferViewScenario(PromotionOfferViewState ViewState, ScenarioBase Scenario);

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>How far the player has come with a booster that works for a while. Stored by number.</summary>
public enum TutorialShowKind
{
    None = 0,
    NotShowed = 1,

    /// <summary>Time was granted before the booster was unlocked; its tutorial starts the timer.</summary>
    WillBeShownFirstTime = 2,
    WillBeShown = 3,
    Shown = 4,
}

/// <summary>What the player owns of one booster.</summary>
public sealed class GenericBoosterInventoryData
{
    public int Amount;

    /// <summary>When the running timer started, by the server's clock in milliseconds.</summary>
    public long TimeLimitedActivationDateMs;

    /// <summary>How long it runs from then on; zero when none does.</summary>
    public TimeSpan TimeLimitedDuration;

    /// <summary>Granted time that no timer counts yet.</summary>
    public TimeSpan TimeLimitedInventory;

    public TutorialShowKind TutorialShowKind = TutorialShowKind.NotShowed;

    /// <summary>The gift for unlocking it was handed out.</summary>
    public bool HasPlayerClaimInitialInventory;
}

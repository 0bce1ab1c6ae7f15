namespace Oravine.Game.Base.PlayerData;

public sealed partial class BlueHeartsSystemData
{
    /// <summary>Holds tickets back for later: they aren't the player's yet.</summary>
    public static void AddToLifeQueue(int amount) => Set(ref Model.blueHeartsQueue, Model.blueHeartsQueue + amount);

    /// <summary>Takes them out again, as many as there are. Whoever asks grants them.</summary>
    public static void GetFromLifeQueue(int amount) => Set(ref Model.blueHeartsQueue, Model.blueHeartsQueue - Math.Min(amount, Model.blueHeartsQueue));

    public static void ClaimLifeQueue() => GetFromLifeQueue(Model.blueHeartsQueue);

    /// <summary>Adds tickets as far as there is room, and tells nobody.</summary>
    public static void ClaimLifeCounts(int count) => CurrentBlueLifeCount = Math.Clamp(CurrentBlueLifeCount + count, 0, MaxBlueLifeCount);

    /// <summary>For testers: no ticket is left.</summary>
    public static void ResetAllLife() => ChangeAmountOfTickets(0);

    /// <summary>For testers: one ticket, and the next one five seconds away.</summary>
    public static void Last5SecondsToRefill()
    {
        Model.RefillBlueStartTime = Now.AddSeconds(5 - BlueLifeRefillDurationInSeconds);
        ChangeAmountOfTickets(1);
    }
}

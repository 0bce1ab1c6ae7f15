namespace Oravine.Game.Base.Analytics;

/// <summary>How the player got the lives back: the currency, and how much of it.</summary>
public sealed record RefillUsageReason(bool isInApp, string type, float amount, float dollarEquivalent)
{
    public static RefillUsageReason CreateFreeRefill() => new(false, "free", 0, 0);

    public static RefillUsageReason CreateCoinRefill(float coins) => new(false, "coins", coins, 0);

    public static RefillUsageReason CreateInAppRefill(string isoCurrencyCode, decimal localizedPrice, double dollarEquivalent) =>
        new(true, isoCurrencyCode, (float)localizedPrice, (float)dollarEquivalent);
}

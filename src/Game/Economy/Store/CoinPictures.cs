namespace Oravine.Game.Economy.Store;

/// <summary>The pictures of more and more coins, by the numbers that products give for them.</summary>
public static class CoinPictures
{
    private static readonly string[] All =
        ["icons/coins-small", "icons/coins-medium", "icons/coins-purse", "icons/coins-large", "icons/coins-chest", "icons/coins-cart"];

    /// <summary>None beyond the last.</summary>
    public static string? Find(int coinSprite) => coinSprite >= 0 && coinSprite < All.Length ? All[coinSprite] : null;
}

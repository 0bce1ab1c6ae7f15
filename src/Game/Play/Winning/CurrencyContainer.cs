namespace Oravine.Game.Play.Winning;

/// <summary>The display of what a win has brought.</summary>
public abstract class CurrencyContainer(string name) : Element(name)
{
    public abstract void AddCoins(int coin);

    /// <summary>Counts them up in steps of so many.</summary>
    public abstract void AddCoinsSequentially(int rewardedCoin, int step, float duration, Ease ease);
}

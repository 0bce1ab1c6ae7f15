namespace Oravine.Game.Economy.Store.Rounding;

public static class GlobalRoundingCalculator
{
    /// <summary>Players get the next round number up.</summary>
    public static int RoundReward(GlobalRoundingConfigDataModel model, int reward)
    {
        var step = FindRoundNumber(model, reward);
        return reward % step == 0 ? reward : reward + step - reward % step;
    }

    /// <summary>And pay the next one down.</summary>
    public static int RoundPrice(GlobalRoundingConfigDataModel model, int price)
    {
        var step = FindRoundNumber(model, price);
        return price / step * step;
    }

    private static int FindRoundNumber(GlobalRoundingConfigDataModel model, int number) =>
        Math.Max(1, model.roundingRules.TakeWhile(rule => rule.fromAmount <= number).LastOrDefault()?.roundToAmount ?? 1);
}

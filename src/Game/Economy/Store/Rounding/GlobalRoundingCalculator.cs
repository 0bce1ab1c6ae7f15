/*
 * Finds the step for an amount in the rules and takes the amount to a multiple of it: rewards up,
 * prices down.
 */
namespace Oravine.Game.Economy.Store.Rounding;

/// <summary>Makes round numbers in the player's favour.</summary>
public static class GlobalRoundingCalculator
{
    public static int RoundReward(GlobalRoundingConfigDataModel model, int reward) => RoundUp(FindRoundNumber(model, reward), reward);

    public static int RoundPrice(GlobalRoundingConfigDataModel model, int price) => RoundDown(FindRoundNumber(model, price), price);

    /// <summary>
    /// With 50 and 1234: 1234 + 50 - 34 = 1250. Without the first test 1200 would become 1250.
    /// </summary>
    public static int RoundUp(int roundNumber, int number) => number % roundNumber == 0 ? number : number + roundNumber - number % roundNumber;

    public static int RoundDown(int roundNumber, int number) => number / roundNumber * roundNumber;

    public static int FindRoundNumber(GlobalRoundingConfigDataModel model, int number)
    {
        var rule = model.roundingRules is [.., var last] && last.fromAmount < number
            ? last
            : model.roundingRules.TakeWhile(rule => rule.fromAmount <= number).LastOrDefault();
        // No rule, or a step below 1, gives 1: the number stays as it is, and nothing divides by
        // 0.
        return Math.Max(1, rule?.roundToAmount ?? 1);
    }
}

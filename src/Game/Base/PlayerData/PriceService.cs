/*
 * Prices revives, refills and boosters and tells the coins earned for wins. Plain prices come from
 * Step, which is chosen anew on each call. Revive prices come first from a ladder of usage steps
 * that FindPlayOnStep searches, and from a simple formula when it finds none.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Answers from the economy document of the player's way, or from the league's once the player has joined it.</summary>
public sealed class PriceService(IConfigDefaultsService defaults, Lazy<IPlayOnUsage> playOns, ILeagueStanding league) : IPriceService
{
    private static LevelBasedEconomyDataModel Economy => LevelBasedEconomyData.Instance.model;

    private static QiroMasterEconomyDataModel LeagueEconomy => QiroMasterEconomyData.Instance.model;

    /// <summary>
    /// Outside the league, the first step whose range holds the progress is taken, both ends
    /// included; progress that no range holds gets the looping step.
    /// </summary>
    private PriceModelStep Step => league.HasLeagueEconomy
        ? LeagueEconomy.qiroMasterModel
        : Economy.levelSteps.Find(step => step.startLevel <= PlayerData.Progress && PlayerData.Progress <= step.finishLevel) ?? Economy.loopingModelStep;

    public int GetWinEarnings() => Step.winEarnings;

    public int GetRefillPrice() => Step.refillPrice;

    public int GetBoosterPrice(BoosterType boosterType)
    {
        // The key is the lower-cased enum name, such as claw-default-price for Claw. A value of 0
        // counts as not set and gives way to the step's price.
        var configured = defaults.GetClientDefault($"{boosterType.ToString().ToLowerInvariant()}-default-price", 0);
        return configured != 0 ? configured : boosterType switch
        {
            BoosterType.Merger => Step.superUndoPrice,
            BoosterType.Claw => Step.shufflePrice,
            BoosterType.Propeller => Step.undoPrice,
            BoosterType.AddSlot => Step.magnetPrice,
            _ => 0,
        };
    }

    public int GetContinuePrice(int reviveCount, int continuePrice)
    {
        if (FindPlayOnStep(reviveCount + 1) is { } step)
            return step.cost;

        var price = Math.Max(0, continuePrice);
        // Without a ladder step the price grows with the revives already used: 100 stays 100 at
        // first, then becomes 150, then 200 from there on. Math.Round takes halves to the even
        // number, so 15 becomes 22.
        return reviveCount switch
        {
            <= 0 => price,
            1 => (int)Math.Round(1.5 * price),
            _ => 2 * price,
        };
    }

    public int GetDefaultContinuePrice() => Step.continuePrice;

    /// <summary>
    /// Offers are indexed by revives used and the last one repeats: with three offers, counts 0, 1,
    /// 2 and 5 pick 0, 1, 2 and 2.
    /// </summary>
    public int GetMoreTimeContinuePrice(int reviveCount, int defaultPrice) =>
        Economy.PlayOnOutOfTime is { Count: > 0 } offers ? offers[Math.Clamp(reviveCount, 0, offers.Count - 1)].cost : defaultPrice;

    public int GetDailyQuestWinCoinAmount() => Step.dailyQuestWinCoinAmount;

    public int GetReviveCount() => CountRevives(usage => usage.GetPlayOnTotalUsage());

    public int GetBombReviveCount() => CountRevives(usage => usage.GetPlayOnBombUsage());

    public int GetOutOfTimeReviveCount() => CountRevives(usage => usage.GetPlayOnOutOfTimeUsage());

    public Dictionary<string, object?>? GetPlayOnAnalyticEnrichmentData() =>
        FindPlayOnStep(GetReviveCount() + 1) is { } step ? new() { ["from_usage"] = step.fromReviveUsage } : null;

    public bool TryGetLimitedBoosterPrice(LimitedBoosterType boosterType, int earnedMinutes, out int price)
    {
        var prices = boosterType switch
        {
            LimitedBoosterType.LimitedMerger => Step.limitedSuperUndoPrice,
            LimitedBoosterType.LimitedClaw => Step.limitedShufflePrice,
            LimitedBoosterType.LimitedAddSlot => Step.limitedMagnetPrice,
            _ => Step.limitedUndoPrice,
        };
        // The minutes must match exactly; otherwise the price is 0 and the result false.
        var match = prices?.Find(candidate => candidate.minutes == earnedMinutes);
        price = match?.price ?? 0;
        return match != null;
    }

    private PlayOnStepContinuePrice? FindPlayOnStep(int attempt)
    {
        var ladder = league.HasLeagueEconomy ? LeagueEconomy.stepContinuePrices : Economy.stepContinuePrices;
        // Stops at the first step that starts too late, so the ladder must be sorted by
        // fromReviveUsage. With starts 1, 3 and 6, attempt 4 gets the step from 3. The result is
        // null when the ladder is missing, empty or starts above the attempt.
        return ladder?.TakeWhile(step => step.fromReviveUsage <= Math.Max(1, attempt)).LastOrDefault();
    }

    private int CountRevives(Func<IPlayOnUsage, int> kind)
    {
        // Unless play-ons are priced by continue price, kind is ignored and the total, bomb and
        // out-of-time counts all come from the super undo usage.
        var count = Economy.isContinuePriceBasedPlayOn ? kind(playOns.Value) : playOns.Value.GetSuperUndoUsage();
        return playOns.Value.ShouldDecreaseOneRevive() ? count - 1 : count;
    }
}

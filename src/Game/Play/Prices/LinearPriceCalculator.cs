using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Prices;

/// <summary>The amounts of coins that levels and the lobby ask for, at the player's present progress.</summary>
public sealed class LinearPriceCalculator(IPriceService prices)
{
    public int GetWinEarnings() => prices.GetWinEarnings();

    public int GetRefillPrice() => prices.GetRefillPrice();

    public int GetBoosterPrice(BoosterType boosterType) => prices.GetBoosterPrice(boosterType);

    /// <summary>The attempt's next play-on. Those for more time and the others grow dearer apart from each other.</summary>
    public int GetContinuePrice(bool outOfTime) =>
        GetContinuePrice(outOfTime ? prices.GetOutOfTimeReviveCount() : prices.GetBombReviveCount(), prices.GetDefaultContinuePrice());

    public int GetContinuePrice(int reviveCount, int continuePrice) => prices.GetContinuePrice(reviveCount, continuePrice);

    public int GetSkipPrice(int time) => prices.GetSkipPrice(time);

    public Dictionary<string, object?>? GetPlayOnAnalyticEnrichmentData() => prices.GetPlayOnAnalyticEnrichmentData();

    /// <summary>What a video adds to the coins that a daily win has paid already.</summary>
    public int GetDailyQuestRewardedWinCoinAmount() => prices.GetDailyQuestWinCoinAmount() * (TimedRewardedButtonsData.GetRewardMultiplierRatio() - 1);
}

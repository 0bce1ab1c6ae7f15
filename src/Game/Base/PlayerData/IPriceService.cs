using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Everything that costs or brings coins, at the player's present progress.</summary>
public interface IPriceService
{
    int GetWinEarnings();

    /// <summary>For all lives.</summary>
    int GetRefillPrice();

    int GetBoosterPrice(BoosterType boosterType);

    /// <summary>The next play-on after so many; the price given counts where no steps are configured.</summary>
    int GetContinuePrice(int reviveCount, int continuePrice);

    int GetDefaultContinuePrice();

    int GetMoreTimeContinuePrice(int reviveCount, int defaultPrice);

    int GetDailyQuestWinCoinAmount();

    /// <summary>All play-ons of the running level.</summary>
    int GetReviveCount();

    int GetBombReviveCount();

    int GetOutOfTimeReviveCount();

    /// <summary>Waiting costs nothing to skip.</summary>
    int GetSkipPrice(int time) => 0;

    /// <summary>Which price step the next play-on falls into; none when no steps are configured.</summary>
    Dictionary<string, object?>? GetPlayOnAnalyticEnrichmentData();

    bool TryGetLimitedBoosterPrice(LimitedBoosterType boosterType, int earnedMinutes, out int price);
}

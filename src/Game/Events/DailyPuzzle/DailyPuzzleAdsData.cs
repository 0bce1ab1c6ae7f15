using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

public sealed class DailyPuzzleAdsModel : DataModel
{
    /// <summary>The date-time ticks at which the count starts anew.</summary>
    public long resetTime;

    public int amountOfAvailableAds;
    public int coolDown;
}

/// <summary>Counts the ads that may still shorten the wait for a ticket.</summary>
public sealed class DailyPuzzleAdsData : BaseData<DailyPuzzleAdsModel, DailyPuzzleAdsData>
{
    public static void UpdateAmountOfAvailableAds(int amountOfAvailableAds)
    {
        Set(ref Model.amountOfAvailableAds, amountOfAvailableAds);
        SignalBus.Get<OnAmountAvailableAdsChangedSignal>().Invoke(amountOfAvailableAds);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData;

public sealed class DailyPuzzleAdsModel : DataModel
{
    /// <summary>The date-time ticks at which the count starts anew.</summary>
    public long resetTime;

    public int amountOfAvailableAds;
    public int coolDown;
}

/// <summary>Counts the ads that may still shorten the wait for a ticket. Each day of the server brings all of them back.</summary>
public sealed class DailyPuzzleAdsData : BaseData<DailyPuzzleAdsModel, DailyPuzzleAdsData>
{
    /// <summary>The ads that are left, after a new day has brought its own.</summary>
    public static int GetAvailableAds()
    {
        var most = BlueHeartsSystemData.AdsSettings.adsCapping;
        var now = ServerClock.Current.ServerTimeDate;
        var next = now.Date.AddDays(1).AddMinutes(BlueHeartsSystemData.AdsSettings.adsResetTime);
        // What lies further ahead than any reset was set by a clock that ran ahead.
        if (now.Ticks >= Model.resetTime || Model.resetTime > next.AddDays(1).Ticks)
        {
            Model.resetTime = next.Ticks;
            UpdateAmountOfAvailableAds(most);
        }
        else if (Model.amountOfAvailableAds > most)
        {
            UpdateAmountOfAvailableAds(most);
        }

        return Model.amountOfAvailableAds;
    }

    public static void UpdateAmountOfAvailableAds(int amountOfAvailableAds)
    {
        Set(ref Model.amountOfAvailableAds, amountOfAvailableAds);
        SignalBus.Get<OnAmountAvailableAdsChangedSignal>().Invoke(amountOfAvailableAds);
    }
}

using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.RefillBundle;

/// <summary>Says to whom the refill bundle is offered, and how often.</summary>
public sealed class RefillBundlePackConfigRepository(ISaveLoadData<RefillBundlePackConfigDataModel> saveLoad)
{
    /// <summary>Never while the last showing lies in the future.</summary>
    public static bool HasEnoughTimePassed(int minDurationBetweenOffersInHours, DateTime lastShowDate, DateTime currentDate) =>
        (currentDate - lastShowDate).TotalHours >= Math.Max(0, minDurationBetweenOffersInHours);

    public RefillBundlePackConfigDataModel GetRefillPackConfigDataModel() => saveLoad.Load();

    public bool IsRefillBundlePackAvailable() => saveLoad.Load().isRefillBundlePackEnable;

    public bool CanRefillBundlePackBeShown(int playerProgress, DateTime lastShowDate, DateTime currentDate) =>
        saveLoad.Load() is { isRefillBundlePackEnable: true } rules && rules.firstLevelToShow < playerProgress
        && HasEnoughTimePassed(rules.minDurationBetweenBannersInHours, lastShowDate, currentDate);
}

/// <summary>Keeps until when the refill bundle is offered, and when it was last seen.</summary>
public sealed class RefillBundlePackRepository(ISaveLoadData<RefillBundlePackDataModel> saveLoad)
{
    public RefillBundlePackDataModel GetRefillPackDataModel() => saveLoad.Load();

    /// <summary>Closes an offer whose time is over.</summary>
    public bool IsActive(DateTime currentDate)
    {
        if (saveLoad.Load() is { isActive: true } offer && offer.endDateTime < currentDate)
            Change(window => window.isActive = false);
        return saveLoad.Load().isActive;
    }

    public DateTime GetLastShowDate() => saveLoad.Load().lastShowDateTime;

    public void SetActivenessToTrueAndEndDate(DateTime endDate) => Change(window => (window.isActive, window.endDateTime) = (true, endDate));

    public void SetLastShowDate(DateTime date) => Change(window => window.lastShowDateTime = date);

    public void SetActivenessToFalseAndLastShowDate(DateTime date) => Change(window => (window.isActive, window.lastShowDateTime) = (false, date));

    private void Change(Action<RefillBundlePackDataModel> change)
    {
        var window = saveLoad.Load();
        change(window);
        saveLoad.Save(window);
    }
}

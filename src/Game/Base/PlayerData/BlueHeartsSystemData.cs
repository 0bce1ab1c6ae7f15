using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData;

/// <summary>
/// The tickets for daily puzzles. Like lives they are not counted up by a timer but claimed for the time that has
/// passed; unlike lives, by the server's clock.
/// </summary>
public sealed partial class BlueHeartsSystemData : BaseData<BlueHeartSystemModel, BlueHeartsSystemData>, IStatReporter
{
    public static int CurrentBlueLifeCount { get => Model.CurrentBlueHearts; set => Set(ref Model.CurrentBlueHearts, value); }

    /// <summary>With the one that a perk may add; setting it changes the number without.</summary>
    public static int MaxBlueLifeCount { get => Model.MaxBlueHeartsCount + Model.AdditionalLivesCount; set => Set(ref Model.MaxBlueHeartsCount, value); }

    public static bool IsBlueLivesFull => CurrentBlueLifeCount >= MaxBlueLifeCount;

    public static bool IsBlueLivesEmpty => CurrentBlueLifeCount == 0;

    public static bool CanUseBlueLives => !IsBlueLivesEmpty;

    /// <summary>The first ticket after none can be had. It comes when somebody asks for the time.</summary>
    public static bool IsFirstTicketDue => IsBlueLivesEmpty && SecondsWaited >= BlueLifeRefillDurationInSeconds;

    /// <summary>Whether daily puzzles cost tickets at all.</summary>
    public static bool IsBlueHeart { get => Model.IsBlueHeart; set => Set(ref Model.IsBlueHeart, value); }

    public static int BlueLifeRefillDurationInSeconds { get => Math.Max(1, Model.BlueHeartsRefillDurationInSeconds); set => Set(ref Model.BlueHeartsRefillDurationInSeconds, value); }

    public static DateTime RefillBlueStartTime => Model.RefillBlueStartTime;

    /// <summary>True while those are told who wait for the first ticket after none.</summary>
    public static bool IsAmountOfTicketChangedToPositive { get; private set; }

    // The server tells whole seconds, and its answers travel: a step back of that kind is nobody's doing.
    private const int ToleratedStepBack = 60;

    private static DateTime Now => DateTime.SpecifyKind(ServerClock.Current.ServerTimeDate, DateTimeKind.Utc);

    private static double SecondsWaited => Instants.SecondsBetween(RefillBlueStartTime, Now);

    /// <summary>Seconds to the next ticket, after claiming what is due; none while no ticket is missing.</summary>
    public static int GetTimeLeftForClaimBlueLife()
    {
        // Also check when there are no tickets: a wrong clock may have put the next refill far in the future.
        if (IsBlueLivesEmpty || (!IsBlueLivesFull && SecondsWaited >= BlueLifeRefillDurationInSeconds))
            ClaimPassedTime();
        return IsBlueLivesFull ? 0 : (int)(BlueLifeRefillDurationInSeconds - Math.Max(0, SecondsWaited));
    }

    /// <summary>Turns the time since the wait began into tickets; the rest of it counts toward the next one.</summary>
    public static void ClaimPassedTime()
    {
        if (Model.RefillBlueStartTime == default)
            Model.RefillBlueStartTime = new DateTime(Model.RefillEndTime, DateTimeKind.Utc);

        var waited = SecondsWaited;
        if (waited < -ToleratedStepBack)
        {
            // The clock that began the wait ran ahead: waiting it out again is the price.
            Model.RefillBlueStartTime = Now;
            ChangeAmountOfTickets(0);
            return;
        }

        var earned = Math.Floor(waited / BlueLifeRefillDurationInSeconds);
        if (!(earned > 0))
            return;

        if (IsBlueLivesEmpty)
        {
            IsAmountOfTicketChangedToPositive = true;
            SignalBus.Get<OnAmountOfTicketChangeToPositiveSignal>().Invoke();
            IsAmountOfTicketChangedToPositive = false;
        }

        var rest = IsBlueLivesFull ? 0 : Math.Floor(waited - earned * BlueLifeRefillDurationInSeconds);
        Set(ref Model.RefillBlueStartTime, Now.AddSeconds(-rest));
        IncreaseBlueHeartCount(InventoryUpdateReason.CooldownFinished, (int)Math.Min(earned, MaxBlueLifeCount));
    }

    /// <summary>Takes the ticket that an attempt costs.</summary>
    public static void LooseBlueLife()
    {
        if (IsBlueLivesFull)
            Model.RefillBlueStartTime = Now;
        ChangeAmountOfTickets(CurrentBlueLifeCount - 1);
        if (IsBlueLivesEmpty)
            SignalBus.Get<BlueLifeFinishedSignal>().Invoke();
    }

    public static void LooseBlueLife(int count)
    {
        for (var i = 0; i < count; i++)
            LooseBlueLife();
    }

    /// <summary>Gives back the ticket of an attempt that goes on after all.</summary>
    public static void IncreaseBlueHeartCount()
    {
        if (!IsBlueLivesFull)
            CurrentBlueLifeCount++;
    }

    /// <summary>Adds tickets as far as there is room, and reports each as earned.</summary>
    public static void IncreaseBlueHeartCount(InventoryUpdateReason reason, int count)
    {
        for (var i = 0; i < count && !IsBlueLivesFull; i++)
        {
            ReportEarnedTicket(reason);
            ChangeAmountOfTickets(CurrentBlueLifeCount + 1);
        }
    }

    public static void IncreaseBlueHeart(int count) => IncreaseBlueHeartCount(InventoryUpdateReason.CooldownFinished, count);

    /// <summary>Begins the wait anew, after it was skipped.</summary>
    public static void UpdateRefillTime()
    {
        Model.RefillBlueStartTime = Now;
        Set(ref Model.RefillEndTime, RefillBlueStartTime.Ticks);
    }

    /// <summary>Shortens the wait; when that covers the rest of it, the ticket is there.</summary>
    public static void ReduceTimeToRefill(int minutes)
    {
        var seconds = minutes * 60;
        if (seconds < GetTimeLeftForClaimBlueLife())
        {
            Set(ref Model.RefillBlueStartTime, RefillBlueStartTime.AddSeconds(-seconds));
            return;
        }

        UpdateRefillTime();
        IncreaseBlueHeartCount(InventoryUpdateReason.CooldownFinished, 1);
    }

    /// <summary>What it costs now to skip the rest of the wait.</summary>
    public static int CalculatePrice()
    {
        var waited = BlueLifeRefillDurationInSeconds - GetTimeLeftForClaimBlueLife();
        var interval = SkipSettings.IntervalsTimeInMinutes * 60;
        var intervals = interval == 0 ? 0 : (waited - 1) / interval;
        var price = SkipSettings.MaxCostForSkippingCooldown - intervals * SkipSettings.IntervalReductionCost;
        return Math.Min(SkipSettings.MaxCostForSkippingCooldown, Math.Max(SkipSettings.MinCostForSkippingCooldown, price));
    }

    /// <summary>Keeps the day whose puzzle was last entered.</summary>
    public static void SaveLastDay(DateTime day) => Set(ref Model.LastPickedDay, day);

    public void AddStat(Dictionary<string, object?> dictionary) => dictionary.Add("BlueHearts", CurrentBlueLifeCount);

    private static void ChangeAmountOfTickets(int tickets)
    {
        CurrentBlueLifeCount = Math.Clamp(tickets, 0, MaxBlueLifeCount);
        SignalBus.Get<OnAmountOfTicketChangedSignal>().Invoke(CurrentBlueLifeCount);
    }

    // The ticket must not depend on its report.
    private static void ReportEarnedTicket(InventoryUpdateReason reason)
    {
        var puzzle = ServiceLocator.Get<IDailyPuzzleAnalytics>();
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(reason);
        payload.AddExtraInfoStreaming("game_state", puzzle?.AnalyticsGameState);
        payload.AddExtraInfoStreaming("tickets", CurrentBlueLifeCount);
        payload.AddExtraInfoStreaming("ads_watched", AdsSettings.adsCapping - DailyPuzzleAdsData.GetAvailableAds());
        if (puzzle?.Missions is { } missions)
        {
            payload.AddExtraInfoStreaming("mission_target", missions.MissionTarget);
            payload.AddExtraInfoStreaming("current_points_in_mission", missions.PointsInMission);
        }

        try
        {
            ServiceLocator.Get<IGiftManager>()?.ProcessInventoryUpdatePayload(new GiftData(1, 0, GiftType.Ticket), payload);
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e, ErrorTags.Analytics);
        }
    }
}

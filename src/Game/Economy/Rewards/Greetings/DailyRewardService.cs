using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <summary>Gives a returning player some gifts, once in each cycle. Cycles are counted from a midnight of the server's clock.</summary>
public interface IDailyRewardService
{
    /// <summary>Once in a session, when the player's data stand.</summary>
    void Init();

    bool IsEligibleToGetReward();

    /// <summary>The gifts that were configured when the last cycle was closed.</summary>
    List<GiftData> GetGiftDataList();

    /// <summary>Closes the cycle. The caller grants the gifts.</summary>
    void OnClaimReward();

    /// <summary>The cycle that holds the present moment.</summary>
    Schedule GetCurrentSchedule();
}

public sealed class DailyRewardService(
    ISaveLoadData<DailyRewardConfigDataModel> configData, ISaveLoadData<DailyRewardDataModel> data, ITimeProvider time,
    IClaimableClientRewardsService claims, IClaimableClientRewardsData claimedRewards) : IDailyRewardService
{
    private const string ClaimSource = "daily_reward";
    private const int RememberedClaims = 100;

    private DateTime CurrentDateTime => time.ServerTimeDate;

    private DateTime CycleEnd => data.Load().lastClaimedCycleEndDateTime;

    private bool IsOpen => CurrentDateTime != DateTime.MinValue && configData.Load() is { isActive: true } config && PlayerData.Progress >= config.firstLevelToShow;

    private DailyRewardConfigDataModel RulesOfCycle => data.Load().dailyRewardConfigDataModelRecord?.dailyRewardConfigDataModel ?? configData.Load();

    private int CycleMinutes => Math.Max(1, RulesOfCycle.rewardCycleInHours * 60);

    public void Init()
    {
        if (!configData.Load().isActive)
            data.Save(new());
        else if (IsOpen)
            EnsureCycle();
    }

    public bool IsEligibleToGetReward()
    {
        if (!IsOpen)
            return false;

        // The level may have been reached since the session began.
        EnsureCycle();
        var end = GetCurrentSchedule().GetEndDateTime();
        return CurrentDateTime > CycleEnd && !data.Load().claimedCycleEnds.Contains(end) && !claims.IsRewardAlreadyClaimed(ClaimOf(end));
    }

    public List<GiftData> GetGiftDataList() => RulesOfCycle.giftDataList;

    public void OnClaimReward()
    {
        // The cycle is known on this device alone. The claim travels, so another device of the same player doesn't pay it again.
        var end = GetCurrentSchedule().GetEndDateTime();
        claims.AddClaimedReward(ClaimOf(end), Milliseconds(end), ClaimSource);
        data.Load().claimedCycleEnds = [.. data.Load().claimedCycleEnds.Append(end).TakeLast(RememberedClaims)];
        SaveCycleEnd(end);
    }

    public Schedule GetCurrentSchedule()
    {
        var cycles = (long)(CurrentDateTime - CycleEnd).TotalMinutes / CycleMinutes;
        return new(CycleEnd.AddMinutes(cycles * CycleMinutes), CycleMinutes);
    }

    private static string ClaimOf(DateTime cycleEnd) => $"{ClaimSource}_{Milliseconds(cycleEnd)}";

    private static long Milliseconds(DateTime cycleEnd) => new DateTimeOffset(DateTime.SpecifyKind(cycleEnd, DateTimeKind.Utc)).ToUnixTimeMilliseconds();

    private void EnsureCycle()
    {
        CheckClock();
        if (CycleEnd != DateTime.MinValue)
            return;

        // The first reward is due at once, even at the stroke of midnight.
        var now = DateTime.SpecifyKind(CurrentDateTime, DateTimeKind.Utc);
        SaveCycleEnd(now == now.Date ? now.AddMinutes(-CycleMinutes) : now.Date);
    }

    // A last gift that lies ahead was taken too early, or the clock is wrong now. That shows in the next cycle, and there is no gift until then.
    private void CheckClock()
    {
        var (state, cycleEnd) = (data.Load(), default(DateTime));
        if (CycleEnd > CurrentDateTime.AddMinutes(CycleMinutes))
            cycleEnd = CycleEnd.AddMinutes(-(long)(CycleEnd - CurrentDateTime).TotalMinutes / CycleMinutes * CycleMinutes);
        if (cycleEnd == state.doubtedCycleEnd)
            return;

        var cameTooEarly = state.doubtedCycleEnd != default && cycleEnd > state.doubtedCycleEnd;
        state.doubtedCycleEnd = cameTooEarly ? default : cycleEnd;
        data.Save(state);
        if (cameTooEarly)
            GoBackTo(cycleEnd.AddMinutes(-CycleMinutes));
    }

    private void GoBackTo(DateTime cycleStart)
    {
        var claimed = data.Load().claimedCycleEnds;
        var tooEarly = claimed.FindAll(end => end > cycleStart);
        claimed.RemoveAll(tooEarly.Contains);
        claimedRewards.RemoveClaimedRewards(tooEarly.ConvertAll(ClaimOf));
        SaveCycleEnd(cycleStart);
    }

    private void SaveCycleEnd(DateTime end)
    {
        var state = data.Load();
        state.lastClaimedCycleEndDateTime = end;
        state.dailyRewardConfigDataModelRecord = new()
        {
            dailyRewardConfigDataModel = configData.Load(), cheatRewardCycleInMinutes = state.cheatRewardCycleInMinutes,
        };
        data.Save(state);
    }
}

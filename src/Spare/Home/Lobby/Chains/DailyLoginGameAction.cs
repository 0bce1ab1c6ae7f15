using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.DailyLogin;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Counts the days in a row on which the player came, and opens the reward of each new one.</summary>
public sealed class DailyLoginGameAction(int priority) : GameAction(priority)
{
    private const int StreakDays = 7;

    /// <summary>True once a day, by the device's calendar; the streak moves on with it.</summary>
    public static bool ShouldDisplay()
    {
        var (config, streak) = (DailyLoginRewardData.Config, DailyLoginRewardData.Variables);
        if (PlayerData.SessionCount <= 1 || !config.isEnabled || PlayerData.Progress + 1 < config.firstLevelToShow)
            return false;

        var today = Stage.Clock.LocalNow.Date;
        var daysAway = (today - streak.lastRewardedDay).TotalDays;
        if (daysAway < 1)
            return false;

        DailyLoginRewardData.Variables = new() { lastRewardedDay = today, streakCount = daysAway < 2 ? streak.streakCount % StreakDays + 1 : 1 };
        return true;
    }

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        if (ShouldDisplay())
            UIContainer.Instance!.ScreenManager.OpenScreen(DailyLoginPopUp.Name, new DailyLoginScreenArguments(DailyLoginRewardData.Variables.streakCount, Complete));
        else
            Complete();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Tools.Gallery;

/// <summary>A player without tickets for daily puzzles, and what is offered then.</summary>
internal static class TicketScenes
{
    [Template("tickets/both")]
    private static SceneObject Both() => OutOfTickets(ads: true, skip: true);

    [Template("tickets/watch")]
    private static SceneObject Watch() => OutOfTickets(ads: true, skip: false);

    [Template("tickets/skip")]
    private static SceneObject Skip() => OutOfTickets(ads: false, skip: true);

    [Template("tickets/wait")]
    private static SceneObject Wait() => OutOfTickets(ads: false, skip: false);

    /// <summary>All of the day's videos are watched, and the player taps for one more.</summary>
    [Template("tickets/no-more-videos")]
    private static SceneObject NoMoreVideos() => OutOfTickets(ads: true, skip: true, videos: 0);

    /// <summary>After a lost attempt that took the last one.</summary>
    [Template("tickets/retry")]
    private static SceneObject Retry() => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.DAILYQUEST));
        Lose(ads: true, skip: true);
        new DailyPuzzlePlayCommand(GameState.DAILYQUEST).Execute();
    });

    /// <summary>As they stand on a page.</summary>
    [Template("tickets/offers")]
    private static SceneObject Offers() => LevelScenes.InGame(() =>
    {
        Lose(ads: true, skip: true);
        UIContainer.Instance!.SystemParent.Add(new Slot { Inset = default, Content = [new Picture { Inset = default, Color = Palette.Haze }, new DailyPuzzleAdsHolder()] });
    });

    private static SceneObject OutOfTickets(bool ads, bool skip, int videos = 4) => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().ReturnToLobbyNow();
        Lose(ads, skip);
        DailyPuzzleAdsData.GetAvailableAds();
        DailyPuzzleAdsData.UpdateAmountOfAvailableAds(videos);
        new DailyPuzzlePlayCommand(GameState.DAILYQUEST).Execute();
        if (videos == 0)
            Tween.Call(1, () => UIContainer.Instance!.Owner.GetBelow<DailyPuzzleAdsButton>()!.ShowAds());
    });

    public static void Lose(bool ads, bool skip)
    {
        PlayerData.Progress = 20;
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_daily_puzzle"] = true }, null);
        BlueHeartsSystemData.InitializeSettingConfig(new()
        {
            TotalNumberOfDpLives = 5, TimeToRefill = 240, Intervals = 60, IntervalReduction = 20, MaxCostForSkippingCooldown = 100,
            MinCostForSkippingCooldown = 20, IsSkipInCoinsEnabled = skip, IsReduceInAdsEnabled = ads, AdCooldownReduction = 120,
        });
        BlueHeartsSystemData.ClaimPassedTime();
        BlueHeartsSystemData.LooseBlueLife(5);
    }
}

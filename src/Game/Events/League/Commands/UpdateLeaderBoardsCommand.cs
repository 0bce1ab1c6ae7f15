using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League.Backend;

namespace Oravine.Game.Events.League.Commands;

/// <summary>Fetches the leaderboards of the world and the country, and sees to it that they are fetched again after a while.</summary>
/// <param name="completed">Told whether there are lists now.</param>
public sealed class UpdateLeaderBoardsCommand(
    QiroMasterSocialService backend, QiroMasterController controller, IOfflineService offline, IConfigDefaultsService defaults,
    IGameShutdownCancellationTokenProvider shutdown, Action<bool>? completed = null) : ICommand
{
    public void Execute() => ExecuteGeneralLeaderboard(shutdown.Token).Forget();

    private async Task ExecuteGeneralLeaderboard(CancellationToken end)
    {
        var hasLists = offline.IsOffline ? await controller.LoadCachedLeaderboardForOffline(end) : await Fetch(end);
        if (end.IsCancellationRequested)
            return;
        controller.RefreshLeaderboard(defaults.GetClientDefault("qiromasters-leaderboards-refresh-interval", 300));
        completed?.Invoke(hasLists);
    }

    private async Task<bool> Fetch(CancellationToken end)
    {
        if (await backend.GetLeaderboardAsync() is not { } boards || end.IsCancellationRequested)
            return false;
        controller.CacheLeaderboardForOffline(boards);
        controller.UpdateLeaderboards(boards);
        return true;
    }
}

/// <summary>Refreshes the leaderboards after a won round.</summary>
public sealed class QiroMasterLevelWinCommand(QiroMasterSocialService backend, QiroMasterController controller, Container services) : ICommand
{
    public void Execute()
    {
        if (!controller.HasJoined())
            return;
        services.Create<UpdateLeaderBoardsCommand>().Execute();
        UpdateLeague().Forget();
    }

    private async Task UpdateLeague()
    {
        if (await backend.GetLeagueLeaderboardAsync() is { IsSuccessful: true } league)
            controller.UpdateLeague(league);
    }
}

/// <summary>Tells the backend what the player's last journey has collected.</summary>
public sealed class SyncQiroMasterCollectibleCommand(
    QiroMasterSocialService backend, QiroMasterController controller, QiroMasterRepository repository, Container services, Action<bool>? completed = null)
    : ICommand
{
    private const int SecondsUntilRetry = 10;

    public void Execute()
    {
        if (controller.TryCheckUserInLastJourney(out var collected, out _))
            Sync(collected).Forget();
        else
            completed?.Invoke(false);
    }

    private async Task Sync(long collected)
    {
        var result = await backend.SyncCollectibleAsync(new(repository.Model.lastJourneyId, collected));
        if (result.IsSuccessful)
            services.Create<UpdateLeaderBoardsCommand>().Execute();
        else if (result.ErrorType == ErrorType.Other)
            controller.RefreshCollectible(SecondsUntilRetry);
        completed?.Invoke(result.IsSuccessful);
    }
}

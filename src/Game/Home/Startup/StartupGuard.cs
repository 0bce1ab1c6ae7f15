using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Connection;

namespace Oravine.Game.Home.Startup;

/// <summary>A step of the start that may fail, with the texts under which its failure is reported.</summary>
/// <param name="RetriesSilently">Whether the first failures are repeated at once, without a pop-up.</param>
internal sealed record StartupStep(string ImpressionSource, string ErrorDescription, string Reason, bool RetriesSilently = true);

/// <summary>Repeats a step of the start until it answers something other than false or null, with a pop-up between the attempts.</summary>
internal sealed class StartupGuard(
    ConnectionManager connectionManager, CancellationToken end, OfflineService offline, IOfflineStorageService offlineStorage, ILogger logger)
{
    public const string LogTag = "LogTag";

    private const int MaxRetries = 3;

    private Task _popUp = Task.CompletedTask;

    private static bool IsInternetReachable => Internet.Current.Reachability != Reachability.None;

    private bool CanPlayOffline => offline.IsEnable && offlineStorage.IsValidData();

    public async Task CheckAndEnterOfflineModeIfNeeded()
    {
        if (IsInternetReachable || !CanPlayOffline)
            return;

        logger.Info("No internet detected but all cached data available. Entering offline mode immediately.", LogTag);
        offline.ForceEnterOfflineMode();
        await Wait.NextFrame(end);
    }

    public async Task<T> WaitForCompletion<T>(Func<Task<T>> attempt, StartupStep step)
    {
        while (true)
        {
            var answer = await attempt().WaitAsync(end);
            if (HasSucceeded(answer))
                return answer;

            await ShowStartupErrorPopup(step);
        }
    }

    /// <summary>After three failures the game goes offline if it can; the answer of one last attempt counts then, whatever it is.</summary>
    public async Task<T> WaitForCompletionWithOfflineFallback<T>(Func<Task<T>> attempt, StartupStep step)
    {
        for (var failures = 1; ; failures++)
        {
            var answer = await attempt().WaitAsync(end);
            if (HasSucceeded(answer))
                return answer;

            if (TryFallBackToOffline(failures))
                return await attempt().WaitAsync(end);
            if (failures >= MaxRetries || !step.RetriesSilently)
                await ShowStartupErrorPopup(step);
        }
    }

    /// <summary>True when a step has failed often enough, and the game has what it needs to go on offline.</summary>
    public bool TryFallBackToOffline(int failures)
    {
        if (failures < MaxRetries || !CanPlayOffline)
            return false;

        logger.Info($"Login retry limit reached ({MaxRetries}). Valid offline data found, entering offline mode.", LogTag);
        offline.OnLoginFailure();
        HideSpinner();
        logger.Info("Retrying step in offline mode to load from cache", LogTag);
        return true;
    }

    /// <summary>Ends when the player has asked for another try. Steps that fail side by side share one pop-up.</summary>
    public Task ShowStartupErrorPopup(StartupStep step)
    {
        end.ThrowIfCancellationRequested();

        // A minimised game has no connection. The step is tried again when the player is back.
        if (Platform.IsPaused)
            return Wait.Until(() => !Platform.IsPaused, end);
        if (_popUp.IsCompleted)
        {
            _popUp = IsInternetReachable
                ? connectionManager.DisplayTechnicalErrorPopup(step.ErrorDescription, step.Reason, step.ImpressionSource)
                : connectionManager.DisplayConnectionLostPopup(step.ImpressionSource);
        }

        return _popUp.WaitAsync(end);
    }

    private bool HasSucceeded<T>(T answer)
    {
        end.ThrowIfCancellationRequested();
        if (answer is null or false)
            return false;

        HideSpinner();
        return true;
    }

    // This would also hide a pop-up whose answer another step still waits for.
    private void HideSpinner()
    {
        if (_popUp.IsCompleted)
            connectionManager.DeactivatePopupAndLoadingBar();
    }
}

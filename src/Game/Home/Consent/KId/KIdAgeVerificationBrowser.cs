using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Consent.KId;

/// <summary>Opens the verification page, and notices when the player is back in the game.</summary>
public sealed class KIdAgeVerificationBrowser
{
    private readonly Subscriptions _awaitedReturn = new();

    /// <summary>Raised at most once for each page that was opened.</summary>
    public event Action? OnDismissed;

    public void Open(string url)
    {
        LogInfo($"Opening K-ID browser: {WithoutQuery(url)}");
        _awaitedReturn.Clear();
        _awaitedReturn.On<bool>(add => Platform.FocusChanged += add, remove => Platform.FocusChanged -= remove, OnFocus);
        _awaitedReturn.On<bool>(add => Platform.Paused += add, remove => Platform.Paused -= remove, OnPause);

        // Nobody comes back from a page that never opened.
        if (!Links.Open(url))
            BrowserSessionDismissed();
    }

    /// <summary>Stops waiting for the player; the page stays open.</summary>
    public void Close()
    {
        LogInfo("Closing K-ID browser.");
        _awaitedReturn.Clear();
    }

    public void BrowserSessionDismissed()
    {
        _awaitedReturn.Clear();
        OnDismissed?.Invoke();
    }

    /// <summary>For logs, which are shipped: the query may hold a token.</summary>
    internal static string WithoutQuery(string? url) => url?.Split('?', '#')[0] ?? "null";

    private static void LogInfo(string message) => CoreLogger.Log(message, KIdAgeVerificationService.LogTag);

    private void OnFocus(bool hasFocus)
    {
        if (!hasFocus)
            return;

        LogInfo("App regained focus");
        BrowserSessionDismissed();
    }

    private void OnPause(bool isPaused)
    {
        if (isPaused)
            return;

        LogInfo("App resumed");
        BrowserSessionDismissed();
    }
}

/*
 * Subscribes to the Displayed and Hidden events of both interstitial and rewarded adverts, and
 * answers them with a pause and a resume of the level and the music. MusicManager is skipped while
 * it has no instance.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Economy.Ads;

/// <summary>Lets level and sounds pause while an advert covers them.</summary>
public sealed class AdsListener(IAdSdk sdk) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        foreach (var events in (AdEvents[])[sdk.Interstitial.Events, sdk.Rewarded.Events])
            _subscriptions.On(events.Displayed, OnAdStarted).On(events.Hidden, OnAdFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        // From here on the Hidden event of an advert still on screen is no longer heard, so the
        // music has to be resumed by the call below.
        _subscriptions.Clear();

        // The game may start over while an advert is shown.
        MusicManager.Instance?.OnAdFinished();
        return Task.CompletedTask;
    }

    private static void OnAdStarted(string adUnitId, AdInfo adInfo)
    {
        SignalBus.Get<LevelPauseSignal>().Invoke();
        MusicManager.Instance?.OnAdStarted();
    }

    private static void OnAdFinished(string adUnitId, AdInfo adInfo)
    {
        SignalBus.Get<LevelContinueSignal>().Invoke();
        MusicManager.Instance?.OnAdFinished();
    }
}

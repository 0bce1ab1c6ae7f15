using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Economy.Ads;

/// <summary>Lets level and sounds pause while an advert covers them.</summary>
public sealed class AdsListener(VLMAds ads) : IService
{
    public Task InitializeAsync()
    {
        ads.AdStarted += OnAdStarted;
        ads.AdFinished += OnAdFinished;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        ads.AdStarted -= OnAdStarted;
        ads.AdFinished -= OnAdFinished;
        // The game may start over while an advert is shown.
        MusicManager.Instance?.OnAdFinished();
        return Task.CompletedTask;
    }

    private static void OnAdStarted()
    {
        SignalBus.Get<LevelPauseSignal>().Invoke();
        MusicManager.Instance?.OnAdStarted();
    }

    private static void OnAdFinished()
    {
        SignalBus.Get<LevelContinueSignal>().Invoke();
        MusicManager.Instance?.OnAdFinished();
    }
}

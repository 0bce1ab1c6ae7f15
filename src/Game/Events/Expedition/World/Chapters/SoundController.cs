using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.World.Loading;

namespace Oravine.Game.Events.Expedition.World.Chapters;

/// <summary>Keeps the expedition's music. So far the game's own goes on instead.</summary>
public sealed class SoundController : ISoundController, IDisposable
{
    private readonly Subscriptions _subscriptions = new();

    public SoundController() => _subscriptions.On(SignalBus.Get<ExpeditionAssetUpdatedSignal<AudioClip>>(), clip => ExpeditionMusic = clip);

    public AudioClip? ExpeditionMusic { get; private set; }

    public void Dispose() => _subscriptions.Dispose();

    public void PlayExpeditionMusic()
    {
    }

    public void PlayGameMusic()
    {
    }
}

namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>Calls those who work once a frame while a run is open.</summary>
public interface IUpdateTicker
{
    event Action? Tick;

    bool Enabled { get; set; }
}

public sealed class MonoUpdateTicker : IUpdateTicker, ITickable
{
    public event Action? Tick;

    public bool Enabled { get; set; } = true;

    void ITickable.Tick()
    {
        if (Enabled)
            Tick?.Invoke();
    }
}

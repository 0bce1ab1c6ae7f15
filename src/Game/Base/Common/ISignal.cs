namespace Oravine.Game.Base.Common;

/// <summary>A kind of event that anybody can raise and anybody can hear; <see cref="SignalBus"/> holds the one instance of each.</summary>
public interface ISignal
{
    string Hash { get; }

    void Subscribe(Action<ISignal> action);

    void Unsubscribe(Action<ISignal> action);
}

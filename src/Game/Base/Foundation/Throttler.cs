namespace Oravine.Game.Base.Foundation;

/// <summary>Turns a burst of requests into one call with the last of them, ten frames after it.</summary>
public sealed class Throttler<T>(Action<T> process) : ITickable
{
    private const int QuietFrames = 10;

    private int _framesLeft;
    private T _request = default!;

    public void Throttle(T request)
    {
        _request = request;
        _framesLeft = QuietFrames;
    }

    public void Tick()
    {
        if (_framesLeft > 0 && --_framesLeft == 0)
            process(_request);
    }
}

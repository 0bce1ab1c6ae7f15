namespace Oravine.Game.Base.Foundation;

public interface IGenerator<out T>
{
    T Generate();
}

public interface IPool<T>
{
    T Get();

    void Return(T pooled);
}

/// <summary>Keeps what was returned for the next who asks, the last first. It grows as needed and never shrinks.</summary>
public sealed class Pool<T> : IPool<T> where T : class
{
    private readonly IGenerator<T> _generator;
    private readonly Stack<T> _idle = new();

    public Pool(IGenerator<T> generator, int initialSize)
    {
        _generator = generator;
        for (var i = 0; i < initialSize; i++)
            _idle.Push(generator.Generate());
    }

    public T Get() => _idle.TryPop(out var pooled) ? pooled : _generator.Generate();

    public void Return(T pooled)
    {
        if (_idle.Any(idle => ReferenceEquals(idle, pooled)))
            Log.Error($"ALREADY AT POOL{Environment.StackTrace}");
        else
            _idle.Push(pooled);
    }
}

using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>Places for a number of rewards, two in a row.</summary>
public sealed class MultipleTransformLayout : Column
{
    private const int InRow = 2;
    private const float Gap = 20;

    private readonly Slot[] _places;

    public MultipleTransformLayout(int count) : base(Gap, "Places")
    {
        _places = [.. Enumerable.Range(0, count).Select(_ => new Slot("Place") { Size = new(380, 190) })];
        foreach (var row in _places.Chunk(InRow))
            Add(new Row(Gap) { Content = [.. row] });
    }

    public int Count => _places.Length;

    public Element GetTransform(int index) => _places[index];
}

/// <summary>Hands out layouts for any number of rewards, and takes them back for the next time.</summary>
public sealed class MultipleTransformLayoutFactory
{
    private readonly Dictionary<int, Pool<MultipleTransformLayout>> _pools = [];

    public MultipleTransformLayout GetMultipleTransformLayoutByCount(int count)
    {
        if (!_pools.TryGetValue(count, out var pool))
            _pools[count] = pool = new(new MultipleTransformLayoutGenerator(count), initialSize: 1);
        var layout = pool.Get();
        layout.Active = true;
        return layout;
    }

    public void Return(MultipleTransformLayout layout)
    {
        layout.Active = false;
        _pools[layout.Count].Return(layout);
    }

    private sealed class MultipleTransformLayoutGenerator(int count) : IGenerator<MultipleTransformLayout>
    {
        public MultipleTransformLayout Generate() => new(count);
    }
}

using Oravine.Game.Base.PlayerData;

namespace Oravine.Harness;

/// <summary>A pass that grants the perks which a test gives it: <c>new TestGame { Bind = perks.BindTo }</c>.</summary>
public sealed class TestPerks(params string[] held) : IPerksDataModel
{
    private readonly HashSet<string> _held = [.. held];

    public event Action<IReadOnlyList<string>>? OnPerksAdded;

    public event Action<IReadOnlyList<string>>? OnPerksRemoved;

    public void BindTo(Container bind) => bind.Instance<IPerksDataModel>(this);

    public bool IsPerkActive(string name) => _held.Contains(name);

    public void Add(params string[] names)
    {
        _held.UnionWith(names);
        OnPerksAdded?.Invoke(names);
    }

    public void Remove(params string[] names)
    {
        _held.ExceptWith(names);
        OnPerksRemoved?.Invoke(names);
    }
}

using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>Answers about merge chains. An item that stands in two chains belongs to the first one of the configuration.</summary>
public interface IChainDataProvider
{
    bool IsMaxLevelItem(string? itemId);

    /// <summary>The item's place in its chain, from 0.</summary>
    bool TryGetChainItemIndex(string? itemId, out int itemIndex);

    bool TryGetChainItemData(string? itemId, [NotNullWhen(true)] out IReadOnlyList<ChainItemData>? chainData);

    /// <summary>What two of the item merge into.</summary>
    bool TryGetNextItemInChain(string? itemId, [NotNullWhen(true)] out string? nextItemId);

    bool TryToGetChainId(string? itemId, [NotNullWhen(true)] out string? chainId);

    /// <summary>Which producer the items of this chain come from.</summary>
    bool TryGetProducer(string? itemId, out ProducerConsumptionTarget producer);

    IReadOnlyList<string> GetChainIds();
}

/// <summary>The two producers that a board can have.</summary>
public enum ProducerConsumptionTarget { MainProducer = 0, SecondaryProducer = 1 }

/// <inheritdoc cref="IChainDataProvider"/>
public sealed class ChainDataProvider : IChainDataProvider
{
    private readonly Dictionary<string, ProducerConsumptionTarget> _producersByChain = [];
    private IReadOnlyDictionary<string, List<ChainItemData>> _chains = new Dictionary<string, List<ChainItemData>>();

    public ChainDataProvider(
        IReadOnlyDictionary<string, List<ChainItemData>>? chains, IReadOnlyDictionary<string, ProducerConsumptionTarget>? producersByOutputItemId) =>
        UpdateData(chains, producersByOutputItemId);

    /// <summary>A chain belongs to the producer of its first member that any producer makes.</summary>
    public void UpdateData(
        IReadOnlyDictionary<string, List<ChainItemData>>? chains, IReadOnlyDictionary<string, ProducerConsumptionTarget>? producersByOutputItemId)
    {
        _chains = chains ?? new Dictionary<string, List<ChainItemData>>();
        _producersByChain.Clear();
        if (producersByOutputItemId == null)
            return;

        foreach (var (chainId, members) in _chains)
        {
            if (members.Find(member => member.ItemId != null && producersByOutputItemId.ContainsKey(member.ItemId)) is { } produced)
                _producersByChain.Add(chainId, producersByOutputItemId[produced.ItemId!]);
        }
    }

    public bool IsMaxLevelItem(string? itemId) => Find(itemId) is var (_, members, index) && index == members.Count - 1;

    public bool TryGetChainItemIndex(string? itemId, out int itemIndex)
    {
        var found = Find(itemId);
        itemIndex = found?.Index ?? 0;
        return found != null;
    }

    public bool TryGetChainItemData(string? itemId, [NotNullWhen(true)] out IReadOnlyList<ChainItemData>? chainData)
    {
        chainData = Find(itemId)?.Members;
        return chainData != null;
    }

    public bool TryGetNextItemInChain(string? itemId, [NotNullWhen(true)] out string? nextItemId)
    {
        nextItemId = Find(itemId) is var (_, members, index) && index + 1 < members.Count ? members[index + 1].ItemId : null;
        return nextItemId != null;
    }

    public bool TryToGetChainId(string? itemId, [NotNullWhen(true)] out string? chainId)
    {
        chainId = Find(itemId)?.ChainId;
        return chainId != null;
    }

    public bool TryGetProducer(string? itemId, out ProducerConsumptionTarget producer)
    {
        producer = ProducerConsumptionTarget.MainProducer;
        return TryToGetChainId(itemId, out var chainId) && _producersByChain.TryGetValue(chainId, out producer);
    }

    public IReadOnlyList<string> GetChainIds() => [.. _chains.Keys];

    private (string ChainId, List<ChainItemData> Members, int Index)? Find(string? itemId)
    {
        if (string.IsNullOrEmpty(itemId))
            return null;

        foreach (var (chainId, members) in _chains)
        {
            for (var index = 0; index < members.Count; index++)
            {
                if (members[index].ItemId == itemId)
                    return (chainId, members, index);
            }
        }
        return null;
    }
}

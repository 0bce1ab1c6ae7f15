using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>A sale whose window is open.</summary>
public sealed record ActiveSale(string Id, long WindowEnd, SaleLiveOpData Data);

/// <summary>Holds the open sale of each parent.</summary>
public interface ISaleRegistry
{
    /// <summary>Takes the place of the parent's earlier sale. One without a parent is not kept.</summary>
    void Register(ActiveSale sale);

    void Unregister(string saleId);

    bool TryGet(string? appliedEventId, [NotNullWhen(true)] out ActiveSale? sale);
}

/// <inheritdoc cref="ISaleRegistry"/>
public sealed class SaleRegistry : ISaleRegistry
{
    private readonly Dictionary<string, ActiveSale> _salesByAppliedEventId = [];

    public void Register(ActiveSale sale)
    {
        if (sale.Data.Config?.AppliedEventId is not { Length: > 0 } parent)
            return;
        Unregister(sale.Id);
        _salesByAppliedEventId[parent] = sale;
    }

    public void Unregister(string saleId)
    {
        if (_salesByAppliedEventId.FirstOrDefault(entry => entry.Value.Id == saleId).Key is { } parent)
            _salesByAppliedEventId.Remove(parent);
    }

    public bool TryGet(string? appliedEventId, [NotNullWhen(true)] out ActiveSale? sale) => _salesByAppliedEventId.TryGetValue(appliedEventId ?? "", out sale);
}

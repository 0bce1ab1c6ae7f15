using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>How a running sale stands. Times are the server's, in Unix milliseconds.</summary>
/// <param name="Cycle">The number of the present window, from 1.</param>
/// <param name="IsWindowOpen">False during the pause after it.</param>
/// <param name="LastCycleEnd">The end of the last window that the sale will have.</param>
public sealed record SaleStatus(
    string SaleId, int Cycle, bool IsWindowOpen, long WindowStart, long WindowEnd, long ActivatedAt, long LastCycleEnd, SaleLiveOpData? Data)
{
    public SaleSettingsData? Settings => Data?.Config?.Sale?.Settings;

    public string? AppliedEventId => Data?.Config?.AppliedEventId;

    /// <summary>The discount that is configured for a position, from 1.</summary>
    public float? GetRatio(int position) => Data?.Config?.Sale?.FindItem(position)?.Multiplier;
}

/// <summary>Tells how the running sales stand, also between their windows.</summary>
public interface ISaleStatusProvider
{
    /// <param name="appliedEventId">The parent's scheduler name.</param>
    bool TryGet(string? appliedEventId, [NotNullWhen(true)] out SaleStatus? status);

    bool TryGetById(string? saleId, [NotNullWhen(true)] out SaleStatus? status);
}

/// <summary>Where each sale puts its status.</summary>
public interface ISaleStatusRegistry : ISaleStatusProvider
{
    void Set(SaleStatus status);

    void Remove(string? saleId);
}

/// <inheritdoc cref="ISaleStatusRegistry"/>
public sealed class SaleStatusRegistry : ISaleStatusRegistry
{
    private readonly Dictionary<string, SaleStatus> _statusBySaleId = [];

    public bool TryGet(string? appliedEventId, [NotNullWhen(true)] out SaleStatus? status)
    {
        status = string.IsNullOrEmpty(appliedEventId) ? null : _statusBySaleId.Values.FirstOrDefault(known => known.AppliedEventId == appliedEventId);
        return status != null;
    }

    public bool TryGetById(string? saleId, [NotNullWhen(true)] out SaleStatus? status) => _statusBySaleId.TryGetValue(saleId ?? "", out status);

    public void Set(SaleStatus status)
    {
        if (!string.IsNullOrEmpty(status.SaleId))
            _statusBySaleId[status.SaleId] = status;
    }

    public void Remove(string? saleId) => _statusBySaleId.Remove(saleId ?? "");
}

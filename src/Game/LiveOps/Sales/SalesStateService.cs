/*
 * Turns the player's sale times into a record and back. SerializeInternal reads the entries of
 * SalesAllData and keeps the ones that have an activation time; Deserialize builds a new Events
 * dictionary from such a record. The installer binds the service by its interfaces.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Utilities;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>The record of the domain "sales".</summary>
public sealed class SalesStateData : State
{
    public Dictionary<string, SaleStateData>? Sales = [];
}

public sealed record SaleStateData(long ActivatedAt, long EndDate);

/// <summary>Carries the sales that have begun for the player. A fetched record replaces all; a sale that has not begun sets itself up again.</summary>
public sealed class SalesStateService(ILogger logger, ITtlCalculator ttlCalculator) : StateServiceBase<SalesStateData>(logger, typeof(SalesAllData))
{
    public override string Domain => "sales";

    public override bool IsMigratedFromLegacy => false;

    /// <summary>
    /// A sale with ActivatedAt 0 is left out, so after a round trip it has no entry until
    /// SalesAllDataModel.Initialize adds one.
    /// </summary>
    protected override SalesStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        Sales = (provider.Get<SalesAllData>().Events ?? [])
            .Where(sale => sale.Value.ActivatedAt > 0)
            .ToDictionary(sale => sale.Key, sale => new SaleStateData(sale.Value.ActivatedAt, sale.Value.EndDate)),
    };

    /// <summary>
    /// The record has no Ttl, so it is worked out again from EndDate. A record with null Sales
    /// leaves no entries.
    /// </summary>
    protected override void Deserialize(SalesStateData record, IDataModelProvider provider) =>
        provider.Get<SalesAllData>().Events = (record.Sales ?? []).ToDictionary(sale => sale.Key, sale => new SaleEventData
        {
            ActivatedAt = sale.Value.ActivatedAt,
            EndDate = sale.Value.EndDate,
            Ttl = ttlCalculator.GetTimeWithTtl(sale.Value.EndDate, SaleConst.PlayerDataExtraTtlDaysKey, SaleConst.PlayerDataExtraTtlDaysDefault),
        });
}

[RootInstaller]
public sealed class SalesBalanceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SalesStateService>().AsInterfaces();
}

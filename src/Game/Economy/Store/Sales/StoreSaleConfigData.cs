using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Sales;

public sealed class StoreSaleConfigDataModel : DataModel
{
    public List<SaleConfigModel> saleList = [];

    public override bool IsSound() => saleList.All(sale => sale.startedDays.All(Enum.IsDefined) && sale.durationInHours is >= 0 and <= ushort.MaxValue);
}

/// <summary>A sale that comes back every week. All times are universal.</summary>
public sealed class SaleConfigModel
{
    public List<DayOfWeek> startedDays = [];

    /// <summary>Such as 08:30; midnight for anything else.</summary>
    public string startTime = "";

    public int durationInHours;

    /// <summary>How many coins come on top, as a part of those that the product holds.</summary>
    public float promotionRatio = 0.5f;

    public bool saleEnabled = true;

    /// <summary>Whether the sale is to be seen outside of the store too.</summary>
    public bool saleBadgeEnabled;
}

public sealed class StoreSaleConfigData : ConfigurationData<StoreSaleConfigDataModel, StoreSaleConfigData>;

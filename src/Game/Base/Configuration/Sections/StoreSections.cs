namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>When the store's sale begins, and how long it lasts.</summary>
public sealed class RootFieldsStoreSaleConfig
{
    public int SaleDurationAsHours { get; set; }

    public int SaleStartsNDaysLater { get; set; }
}

/// <summary>Whether the store's sales follow the calendar.</summary>
public sealed class RootFieldsFeatureTogglesNewStoreSale
{
    public bool StoresaleConfigEnabled { get; set; }
}

/// <summary>Whether the backend checks a purchase before the player gets the goods.</summary>
public sealed class RootFieldsIapVerification
{
    public bool IsInAppVerificationEnabled { get; set; }
}

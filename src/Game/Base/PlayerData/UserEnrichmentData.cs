namespace Oravine.Game.Base.PlayerData;

public sealed class UserEnrichmentDataModel : DataModel
{
    public string? clientDeviceID;
}

/// <summary>The id of this installation, made at its first start.</summary>
public sealed class UserEnrichmentData : BaseData<UserEnrichmentDataModel, UserEnrichmentData>
{
    public static string? ClientDeviceId { get => Model.clientDeviceID; set => Set(ref Model.clientDeviceID, value); }
}

using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Consent;

public sealed class FirstLaunchNotificationDataModel : DataModel
{
    /// <summary>0 before the question, 1 for yes, 2 for no.</summary>
    public int permissionStatus;
}

/// <summary>What the player said when the device asked about notifications.</summary>
public sealed class FirstLaunchNotificationData : BaseData<FirstLaunchNotificationDataModel, FirstLaunchNotificationData>
{
    public static int NativePermissionStatus { get => Model.permissionStatus; set => Set(ref Model.permissionStatus, value); }
}

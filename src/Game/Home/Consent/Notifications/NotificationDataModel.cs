namespace Oravine.Game.Home.Consent.Notifications;

/// <summary>The feature that a notification belongs to.</summary>
public enum NotificationType { NONE = 0, GOLDENTOURNAMENT = 1, LIFESYSTEM = 2, QIROROYALE = 3, QIROPASS = 4, QIROMASTER = 5 }

/// <summary>A notification as the settings describe it.</summary>
public record NotificationSO
{
    public bool Active { get; init; } = true;

    public required string HeaderTextLocalizationId { get; init; }

    public required string BodyTextLocalizationId { get; init; }

    public string WhichScreenShouldOpenOnNotificationClick { get; init; } = "";

    public bool ShouldShowPopUp { get; init; }

    public NotificationType NotificationType { get; init; }

    /// <summary>In seconds: the delay must be longer than this.</summary>
    public int DoNotSendIfItIsSmallerThan { get; init; }

    public int SendNSecondsBefore { get; init; }

    /// <summary>The same in every run, so that a later one finds what an earlier one has scheduled.</summary>
    public int GetDefaultNotificationId() => unchecked(StableHash(HeaderTextLocalizationId) + StableHash(BodyTextLocalizationId));

    /// <summary>For designers, whose configuration names a notification by this id.</summary>
    public void CopyDefaultNotificationId() => Clipboard.Text = $"{GetDefaultNotificationId()}";

    private static int StableHash(string text)
    {
        Span<int> halves = [5381, 5381];
        for (var i = 0; i < text.Length && text[i] != 0; i++)
            halves[i % 2] = unchecked(halves[i % 2] * 33) ^ text[i];
        return unchecked(halves[0] + halves[1] * 1566083941);
    }
}

/// <summary>The notifications that the game ships with.</summary>
public sealed record NotificationAssets
{
    public required NotificationSO LivesFull { get; init; }

    public required NotificationSO StuckAtLevelNotification { get; init; }

    public required NotificationSO StuckAtLevelNotification2 { get; init; }
}

/// <summary>A notification with its id. It travels as JSON with the notification, and comes back when that is tapped.</summary>
public sealed class NotificationDataModel
{
    public int notificationId;
    public bool active = true;
    public string? headerTextLocalizationId;
    public string? bodyTextLocalizationId;
    public string? whichScreenShouldOpenOnNotificationClick;
    public bool shouldShowPopUp;
    public NotificationType notificationType;
    public int doNotSendIfItIsSmallerThan;
    public int sendNSecondsBefore;

    public NotificationDataModel()
    {
    }

    public NotificationDataModel(NotificationSO asset, int id)
    {
        notificationId = id;
        active = asset.Active;
        headerTextLocalizationId = asset.HeaderTextLocalizationId;
        bodyTextLocalizationId = asset.BodyTextLocalizationId;
        whichScreenShouldOpenOnNotificationClick = asset.WhichScreenShouldOpenOnNotificationClick;
        shouldShowPopUp = asset.ShouldShowPopUp;
        notificationType = asset.NotificationType;
        doNotSendIfItIsSmallerThan = asset.DoNotSendIfItIsSmallerThan;
        sendNSecondsBefore = asset.SendNSecondsBefore;
    }
}

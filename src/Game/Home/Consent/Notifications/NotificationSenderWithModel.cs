namespace Oravine.Game.Home.Consent.Notifications;

/// <summary>Makes the words of a notification from their key.</summary>
public interface ILocalizationStringManipulator
{
    string GetTranslatedString(string localizationId);
}

/// <summary>Takes the text as it stands.</summary>
public sealed class LocalizationStringManipulator : ILocalizationStringManipulator
{
    public string GetTranslatedString(string localizationId) => $"{Text.Of(localizationId)}";
}

/// <summary>Keeps one notification in step with the time that is left until its event.</summary>
public interface INotificationSender
{
    void SendNotification(int remainingSeconds);

    void ClearNotification();
}

/// <inheritdoc cref="INotificationSender"/>
public sealed class NotificationSenderWithModel(NotificationDataModel model, ILocalizationStringManipulator localizationStringManipulator) : INotificationSender
{
    public ILocalizationStringManipulator LocalizationStringManipulator { get; set; } = localizationStringManipulator;

    public static NotificationSenderWithModel Of(NotificationSO asset) =>
        new(new(asset, asset.GetDefaultNotificationId()), new LocalizationStringManipulator());

    public void SendNotification(int remainingSeconds)
    {
        if (!model.active)
            return;

        ClearNotification();
        var delay = remainingSeconds - model.sendNSecondsBefore;
        if (delay > model.doNotSendIfItIsSmallerThan && delay > 0)
            NotificationManager.SendNotification(delay, model, LocalizationStringManipulator);
    }

    public void ClearNotification() => NotificationManager.CancelNotificationById(model.notificationId);
}

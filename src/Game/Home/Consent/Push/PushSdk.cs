namespace Oravine.Game.Home.Consent.Push;

/// <summary>A message that the push service has delivered.</summary>
public sealed record PushNotification(string NotificationId, string Body, int AndroidNotificationId)
{
    public bool IsDisplayPrevented { get; set; }
}

/// <summary>How the push service knows this device; it has no id before it is registered.</summary>
public sealed record PushSubscription(string? Id = null, string? Token = null);

/// <summary>What the game asks of a push service.</summary>
public interface IPushSdk
{
    event Action<PushNotification>? Clicked;

    event Action<PushNotification>? ForegroundWillDisplay;

    /// <summary>The former state, and the present one.</summary>
    event Action<PushSubscription, PushSubscription>? SubscriptionChanged;

    string? UserId { get; }

    bool ConsentGiven { get; set; }

    bool OptedIn { get; set; }

    IDictionary<string, string> Tags { get; }

    /// <param name="appKey">The game's id at the service.</param>
    void Initialize(string appKey);

    void Login(string? externalId);
}

/// <summary>Stands in for a push service: it keeps what it is told, and nothing leaves the machine.</summary>
public sealed class StandInPushSdk : IPushSdk
{
    private const string SubscriptionKey = "stand_in_push_subscription";

    public event Action<PushNotification>? Clicked;

    public event Action<PushNotification>? ForegroundWillDisplay;

    public event Action<PushSubscription, PushSubscription>? SubscriptionChanged;

    public string? UserId { get; private set; }

    public bool ConsentGiven { get; set; }

    public bool OptedIn
    {
        get;
        set
        {
            field = value;
            if (!value || Preferences.Current.Has(SubscriptionKey))
                return;

            Preferences.Current.Set(SubscriptionKey, true);
            SubscriptionChanged?.Invoke(new(), new(UserId));
        }
    }

    public IDictionary<string, string> Tags { get; } = new Dictionary<string, string>();

    /// <summary>What the start throws, if anything.</summary>
    public Exception? StartFailure { get; set; }

    public void Initialize(string appKey)
    {
        if (StartFailure != null)
            throw StartFailure;
    }

    public void Login(string? externalId) => UserId = $"push-{externalId}";

    public void Click(PushNotification notification) => Clicked?.Invoke(notification);

    public void Deliver(PushNotification notification) => ForegroundWillDisplay?.Invoke(notification);
}

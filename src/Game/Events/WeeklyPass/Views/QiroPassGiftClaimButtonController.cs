using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>Claims the gift that it lies on.</summary>
public sealed class QiroPassGiftClaimButtonController : Component
{
    private QiroPassController _pass = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private Action? _onGiftClaim;

    public QiroPassGiftClaimButtonController() =>
        Button = new(Text.Of("CLAIM"), OnClick, Tone.Green) { Name = "Claim", Size = new(164, 78), Scale = Vector3.One, Content = [this] };

    public SmallButton Button { get; }

    [Inject]
    public void Inject(QiroPassController pass, LiveEventAnalyticsService analytics) => (_pass, _analytics) = (pass, analytics);

    public void Initialize(Action onGiftClaim) => _onGiftClaim = onGiftClaim;

    public void Activate(bool isActive) => Button.Active = isActive;

    public void Show()
    {
        if (Button.Active)
            return;
        Button.Active = true;
        Button.PopIn();
    }

    public void Deactivate() => Button.Active = false;

    public void OnClick()
    {
        _analytics.SendSpecialEventPopupClickedStat(_pass.CreateOnlineSpecialEventStat("claim", "defaultTheme"), QiroPassMainPopUp.PageName);
        _onGiftClaim?.Invoke();
    }
}

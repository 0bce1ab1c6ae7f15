using Oravine.Game.Base.Analytics;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>Leads to what sells the next tier.</summary>
public sealed class QiroPassPremiumActivateButton : Component
{
    private const string ActivateKey = "ACTIVATE";
    private const string UpgradeKey = "UPGRADE";
    private const float Scale = 0.8f;

    private QiroPassController _pass = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private bool _isPremiumPassActive;
    private PremiumPassPurchaseState _purchaseState;

    public QiroPassPremiumActivateButton() => Button = new(Text.Of(ActivateKey), OnClick, Tone.Orange, "icons/ticket")
    {
        Name = "Activate", Size = new(580, 180), Scale = new(Scale), RestScale = new(Scale), Content = [this],
    };

    public BigButton Button { get; }

    [Inject]
    public void Inject(QiroPassController pass, LiveEventAnalyticsService analytics) => (_pass, _analytics) = (pass, analytics);

    public void Activate(bool isPurchased, bool isCompleted, PremiumPassPurchaseState state, bool premiumPassEnable)
    {
        Show(premiumPassEnable, state);
        Button.Active = !isCompleted && (premiumPassEnable ? state != PremiumPassPurchaseState.Purchased : !isPurchased);
    }

    /// <summary>After a purchase.</summary>
    public void Deactivate(bool isPremiumActive, PremiumPassPurchaseState state)
    {
        Show(isPremiumActive, state);
        Button.Active = isPremiumActive && state != PremiumPassPurchaseState.Purchased;
    }

    public void Deactivate() => Button.Active = false;

    public void OnClick()
    {
        _analytics.SendSpecialEventPopupClickedStat(_pass.CreateOnlineSpecialEventStat("activate", "defaultTheme"), QiroPassMainPopUp.PageName);
        var isUpgrade = _isPremiumPassActive && _purchaseState == PremiumPassPurchaseState.Upgrade;
        new OpenQiroPassPurchasePopUpCommand(
            onCompleteAction: null,
            isUpgrade ? QiroPassPurchasePopUpOpenReason.QiroPassMainPopUpUpgradeButton : QiroPassPurchasePopUpOpenReason.QiroPassMainPopUpActivateButton,
            openStoreReason: null).Execute();
    }

    private void Show(bool isPremiumPassActive, PremiumPassPurchaseState state)
    {
        (_isPremiumPassActive, _purchaseState) = (isPremiumPassActive, state);
        Button.Text = Text.Of(isPremiumPassActive && state == PremiumPassPurchaseState.Upgrade ? UpgradeKey : ActivateKey);
    }
}

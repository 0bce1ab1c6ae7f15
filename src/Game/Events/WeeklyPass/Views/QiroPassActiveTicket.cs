namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>Names the tier that the player owns while the week runs.</summary>
public sealed class QiroPassActiveTicket : Component
{
    private const string YouAlreadyHaveQiroPassText = "QIRO_PASS_TICKET_TEXT";

    private bool _premiumPassEnable;

    public QiroPassActiveTicket() => Badge = new("", OnClick, Tone.Yellow, "icons/ticket") { Name = "Active ticket", Size = new(480, 128), Content = [this] };

    public SmallButton Badge { get; }

    public void Activate(bool isPurchased, bool isCompleted, PremiumPassPurchaseState state, bool premiumPassEnable)
    {
        _premiumPassEnable = premiumPassEnable;
        Badge.Active = !isCompleted && (premiumPassEnable ? state == PremiumPassPurchaseState.Purchased : isPurchased);
        Badge.Text = Text.Of(premiumPassEnable ? QiroPassTexts.PremiumName : QiroPassTexts.PassName);
    }

    public void Deactivate() => Badge.Active = false;

    public void OnClick() => PassBubbles.Explain(
        Badge, _premiumPassEnable ? QiroPassTexts.WithPremiumName(YouAlreadyHaveQiroPassText) : QiroPassTexts.WithPassName(YouAlreadyHaveQiroPassText), new(-1, 1));
}

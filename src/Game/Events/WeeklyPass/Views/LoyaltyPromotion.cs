/*
 * Shows the tickets a player has earned and a button that leads to the free pass when there are
 * enough of them. Activate makes the ticket places and sets them without animation;
 * PlayEarnedTicketAnimations then plays a change on those same places. Both end by working out the
 * FreePassState and handing it to the button's controller, which keeps it to decide its colour,
 * its lights and what a tap does. Activate has to come first, since the animations need existing
 * places.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The tickets that loyal buyers collect, and the pass that enough of them pay for.</summary>
public sealed class LoyaltyPromotionController : Component
{
    /// <summary>
    /// Caps the places drawn, not the tickets needed: GetFreePassState still compares with the full
    /// number.
    /// </summary>
    private const int MostTickets = 6;

    private readonly Row _tickets = new(10, "Tickets");
    private readonly FreePassController _freePassController = new();
    private readonly List<TicketController> _ticketControllers = [];

    /// <summary>
    /// The controller puts itself into its own element, so whoever places Element also brings the
    /// component into the tree.
    /// </summary>
    public LoyaltyPromotionController() => Element = new(34, "Loyalty") { Content = [_tickets, _freePassController.Button, this] };

    public Row Element { get; }

    /// <summary>
    /// With 5 needed, 4 earned gives Deactive and 5 gives Available; once the pass is bought, 5
    /// gives Deactive too.
    /// </summary>
    public static FreePassState GetFreePassState(QiroPassLoyaltyPromotionSystem system, bool isPurchased) =>
        system.earnedTickets < system.neededTicketsToGetFreePremium || isPurchased ? FreePassState.Deactive : FreePassState.Available;

    public void Activate(QiroPassLoyaltyPromotionSystem system, bool isPurchased)
    {
        // Adds only the places still lacking, so a second Activate reuses the first ones. A need
        // of 0 still gives one place, and a need of 8 gives six.
        while (_ticketControllers.Count < Math.Clamp(system.neededTicketsToGetFreePremium, 1, MostTickets))
        {
            var ticket = new TicketController();
            _tickets.Add(ticket);
            _ticketControllers.Add(ticket);
        }

        UpdateFreePassController(system, isPurchased);
        foreach (var (i, ticket) in _ticketControllers.Index())
            ticket.Activate(i < system.earnedTickets);
    }

    /// <summary>The pass was bought while the player looks on: a ticket comes, or all that paid for it go.</summary>
    public void PlayEarnedTicketAnimations(QiroPassLoyaltyPromotionSystem system, bool isPurchased)
    {
        // Wraps round when more tickets are earned than places are drawn: with six places, the 6th
        // ticket lands on index 5 and the 7th on index 0. Without any places the remainder would
        // divide by zero.
        if (system.earnedTickets > 0)
            _ticketControllers[(system.earnedTickets - 1) % _ticketControllers.Count].PlayAppearAnimation();
        else
            _ticketControllers.ForEach(ticket => ticket.PlayDisappearAnimation());
        UpdateFreePassController(system, isPurchased);
    }

    public void Deactivate() => _freePassController.Deactivate();

    private void UpdateFreePassController(QiroPassLoyaltyPromotionSystem system, bool isPurchased) =>
        _freePassController.UpdateAccordingToFreePassState(GetFreePassState(system, isPurchased));
}

/// <summary>A place for one ticket, which lies there pale until it is earned.</summary>
public sealed class TicketController : Element
{
    private const float PaleAlpha = 0.28f;

    private readonly Picture _ticket = new("icons/ticket", "Ticket") { Size = new(104), KeepShape = true, EulerAngles = new(0, 0, 8) };
    private readonly ParticleElement _ticketOpenParticle = Sparks.Burst("Ticket earned", 16, 120, Tone.Yellow.Light);

    public TicketController() : base("Ticket place")
    {
        Size = MinSize = new(104);
        Content = [_ticket, _ticketOpenParticle];
    }

    /// <summary>
    /// Stops a running pop or fade first, which would otherwise go on changing the values set here.
    /// </summary>
    public void Activate(bool isEarned)
    {
        Tweens.Kill(_ticket);
        (_ticket.Alpha, _ticket.Scale) = (isEarned ? 1 : PaleAlpha, Vector3.One);
    }

    /// <summary>
    /// Takes the full look first, so that a ticket still pale or fading pops in at full opacity.
    /// </summary>
    public void PlayAppearAnimation()
    {
        Activate(isEarned: true);
        _ticket.PopIn();
        _ticketOpenParticle.Source.Play();
    }

    /// <summary>
    /// Ends at the same opacity that Activate gives a ticket not earned, so a later Activate causes
    /// no jump.
    /// </summary>
    public void PlayDisappearAnimation() => _ticket.FadeTo(PaleAlpha, 0.5f);
}

public enum FreePassState
{
    Active = 0,
    Deactive = 1,
    Available = 2,
}

/// <summary>Leads to the free pass once the tickets pay for it, and explains it before.</summary>
public sealed class FreePassController : Component
{
    private const string FreePassIsLockedKey = "QIRO_PASS_FREE_PASS_TEXT1";
    private const string FreePassActiveKey = "QIRO_PASS_FREE_PASS_TEXT2";

    private readonly FreePassControllerSo _freePassControllerSo = new();
    private readonly ParticleElement _availableParticle = Sparks.Ambient("Free pass lights", new(300, 90), 8, Tone.Yellow.Light);
    private LiveEventAnalyticsService _analytics = null!;
    /// <summary>
    /// Starts as Active, the enum's zero value, so UpdateAccordingToFreePassState must run before a
    /// tap can be answered by the real state.
    /// </summary>
    private FreePassState _freePassState;

    public FreePassController() => Button = new(Text.Of("QIRO_PASS_FREE"), OnClick, icon: "icons/ticket") { Name = "Free pass", Size = new(390, 118), Content = [_availableParticle, this] };

    public SmallButton Button { get; }

    [Inject]
    public void Inject(LiveEventAnalyticsService analytics) => _analytics = analytics;

    /// <summary>
    /// Keeps the state for OnClick, so that the button's look and its answer to a tap change
    /// together.
    /// </summary>
    public void UpdateAccordingToFreePassState(FreePassState state)
    {
        _freePassState = state;
        _availableParticle.Show(state == FreePassState.Available);
        Button.Tone = state switch
        {
            FreePassState.Available => _freePassControllerSo.BackgroundAvailableSprite,
            FreePassState.Active => _freePassControllerSo.BackgroundActiveSprite,
            _ => _freePassControllerSo.BackgroundDeactiveSprite,
        };
    }

    /// <summary>
    /// Puts out the lights only; state and colour stay, and the next update lights them again if
    /// the pass is available.
    /// </summary>
    public void Deactivate() => _availableParticle.Show(false);

    /// <summary>
    /// The tap is reported in every state, before the branch. Only Available opens the purchase
    /// pop-up; the other states answer with a bubble at the button.
    /// </summary>
    public void OnClick()
    {
        _analytics.SendFreePassButtonClicked();
        if (_freePassState == FreePassState.Available)
            new OpenQiroPassPurchasePopUpCommand(onCompleteAction: null, QiroPassPurchasePopUpOpenReason.QiroPassMainPopUpFreeTicket, openStoreReason: null).Execute();
        else
            PassBubbles.Explain(Button, QiroPassTexts.WithPassName(_freePassState == FreePassState.Active ? FreePassActiveKey : FreePassIsLockedKey), new(1, 1));
    }
}

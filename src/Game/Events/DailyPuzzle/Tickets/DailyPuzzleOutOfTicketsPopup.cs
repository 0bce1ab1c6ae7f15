using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.DailyPuzzle.Tickets;

/// <param name="buttonLocation">Where the player wanted to play.</param>
/// <param name="openedFromFailLevel">Whether that was after a lost attempt.</param>
public sealed class DailyPuzzleOutOfTicketsArguments(ButtonLocation buttonLocation, bool openedFromFailLevel) : ScreenArguments
{
    public ButtonLocation ButtonLocation { get; } = buttonLocation;

    public bool OpenedFromFailLevel { get; } = openedFromFailLevel;
}

/// <summary>Tells who has no ticket how long the next one takes, and what makes it come sooner. It goes when one is there.</summary>
public sealed class DailyPuzzleOutOfTicketsPopup : PopUp, IUpdate
{
    public const string Name = "DailyPuzzleOutOfTicketsPopup";

    private readonly Subscriptions _subscriptions = new();
    private readonly Badge _count = new("", Palette.Violet) { Anchor = Side.Bottom, Offset = new(0, 34), Scale = new(1.5f) };
    private readonly Label _message = MessageLayout.Message();
    private readonly Label _timer = new() { Name = "Next ticket", Style = Lettering.Plain(64), Color = Palette.Plum };
    private readonly DailyPuzzleAdsHolder _offers = new(inPopUp: true);
    private readonly SecondsToWatchFormatHandler _watch;

    private DailyPuzzleOutOfTicketsPopup()
    {
        _watch = new(_timer);
        CurrencyPanelVisibility = new(ShowCoin: true);
    }

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // An open pop-up may be opened again.
        OnClosing();
        base.Activate(screenArguments);
        _count.Text = $"0/{BlueHeartsSystemData.MaxBlueLifeCount}";
        SignalBus.Get<OutOfTicketPopUpViewOpenedSignal>().Invoke();
        _subscriptions.On(SignalBus.Get<OnAmountOfTicketChangedSignal>(), OnTicketsChanged);
        _subscriptions.On(SignalBus.Get<DailyPuzzleAdWatchedSignal>(), OnAdWatched);
        SignalBus.Get<DailyPuzzleFailThroughOutOfTicketsSignal>().Invoke(screenArguments is DailyPuzzleOutOfTicketsArguments { OpenedFromFailLevel: true });
        Update();
    }

    public void Update()
    {
        if (!IsShown)
            return;
        // The answer may bring the ticket, and so close the pop-up.
        var seconds = BlueHeartsSystemData.GetTimeLeftForClaimBlueLife();
        if (!IsShown)
            return;
        _watch.Update(seconds, WatchFormatType.Tickets);
        _message.Text = Text.Of((_offers.AdsButtonIsEnable && DailyPuzzleAdsData.GetAvailableAds() > 0, _offers.SkipButtonIsEnable) switch
        {
            (true, true) => "OUT_OF_TICKETS_WATCH_OR_SKIP",
            (true, false) => "OUT_OF_TICKETS_WATCH",
            (false, true) => "OUT_OF_TICKETS_SKIP",
            _ => "OUT_OF_TICKETS_WAIT",
        });
    }

    public override void OnCloseButtonDown()
    {
        TicketOfferClicks.Report(DailyPuzzleViewClickType.X, inPopUp: true);
        base.OnCloseButtonDown();
    }

    protected override void OnClosing()
    {
        _subscriptions.Clear();
    }

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var popUp = new DailyPuzzleOutOfTicketsPopup();
        var next = new Column(4)
        {
            Content = [new Label(Text.Of("NEXT_TICKET")) { Style = Lettering.Plain(46), Color = Palette.Violet }, popUp._timer],
        };
        return MessageLayout.Build(
            popUp, Name, Text.Of("OUT_OF_TICKETS"), popUp.OnCloseButtonDown,
            MessageLayout.Prize(new Picture("icons/ticket") { Size = new(340), Shadow = 12, Content = [popUp._count] }), next, popUp._message, popUp._offers);
    }

    private void OnTicketsChanged(int tickets)
    {
        if (tickets > 0)
            base.OnCloseButtonDown();
    }

    private void OnAdWatched()
    {
        _timer.Scale = new(1.3f);
        _timer.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
    }
}

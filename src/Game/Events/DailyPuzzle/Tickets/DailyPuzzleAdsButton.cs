/*
 * Offers a rewarded advert that shortens the wait for the next ticket, on the page or in the
 * pop-up. Update compares the adverts left and the loading state with what is shown, and touches
 * the button only on a change. A press goes through ShowAds, which warns, explains or starts
 * Watch, depending on the connection and the last shown state. Watch takes one advert off the
 * day's allowance and shortens the wait, but only after a successful showing.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.DailyPuzzle.Tickets;

/// <summary>Shortens the wait for a ticket for each watched advert, so many times a day.</summary>
public sealed class DailyPuzzleAdsButton : Component, IUpdate
{
    private const string RewardedPlace = "OutOfTickets";
    private const string TooltipKey = "daily_puzzle_max_ads_tooltip";

    private readonly Subscriptions _subscriptions = new();
    private readonly bool _inPopUp;
    private readonly Badge _count = new("", Palette.Violet) { Anchor = Side.Bottom, Offset = new(0, -16) };
    private readonly LoadingCircle _circle = new();
    /// <summary>
    /// What the texts were last made from; null makes the first Update write them.
    /// </summary>
    private (int Left, int Most, int Minutes)? _shown;
    /// <summary>
    /// Null until the first Update, and a press before that is only reported.
    /// </summary>
    private WatchAdState? _state;
    /// <summary>
    /// The last word of the signal about running out of tickets; ShowTooltip reads it in the
    /// pop-up.
    /// </summary>
    private bool _failThroughLevel;
    private bool _isWatching;

    public DailyPuzzleAdsButton(bool inPopUp)
    {
        _inPopUp = inPopUp;
        Button = new("", ShowAds, Tone.Yellow, "icons/video") { Name = "Shorten wait", Size = DailyPuzzleAdsHolder.ButtonSize };
        Button.Face.Add(new Picture("icons/loading") { Size = new(64), MinSize = new(64), SiblingIndex = 0, Active = false, Content = [_circle] });
        Button.Add(_count);
        Button.Add(this);
    }

    private enum WatchAdState { Available, NonAvailable, Loading }

    public SmallButton Button { get; }

    private static IAdsManager Ads => ServiceLocator.Get<IAdsManager>()!;

    public void Update()
    {
        var settings = BlueHeartsSystemData.AdsSettings;
        var left = DailyPuzzleAdsData.GetAvailableAds();
        ShowTexts(left, settings.adsCapping, settings.adsCoolDownReduction);
        // The allowance goes before loading: with none left the button is off even if an advert is
        // ready.
        ShowState(left < 1 ? WatchAdState.NonAvailable : Ads.IsRewardedAdLoaded ? WatchAdState.Available : WatchAdState.Loading);
    }

    public void ShowAds()
    {
        // Only a known lack of connection warns; if the service isn't registered, the press goes
        // on to the state. While an advert loads, no branch applies.
        if (ServiceLocator.Get<IInternetConnection>() is { IsConnected: false })
            SignalBus.Get<WarningSignal>().Invoke(new("NO_INTERNET_WARNING"));
        else if (_state == WatchAdState.NonAvailable)
            ShowTooltip();
        else if (_state == WatchAdState.Available)
            Watch().Forget();
        // The press is reported whatever came of it, without waiting for the advert to end.
        TicketOfferClicks.Report(DailyPuzzleViewClickType.Reduce_cooldown, _inPopUp);
    }

    protected override void OnCreate() => _subscriptions.On(SignalBus.Get<DailyPuzzleFailThroughOutOfTicketsSignal>(), OnFailThroughLevel);

    protected override void OnDestroy() => _subscriptions.Clear();

    private void OnFailThroughLevel(bool isFromLevel) => _failThroughLevel = isFromLevel;

    private void ShowTexts(int left, int most, int minutes)
    {
        if (_shown == (left, most, minutes))
            return;
        _shown = (left, most, minutes);
        // Rounds up to full hours: 60 minutes give 1, 61 give 2, and 0 stays 0.
        var hours = (minutes + 59) / 60;
        // The pop-up has room for the word, so 120 minutes read "-2 Hours" with the default texts.
        // One hour takes the short form "-1h" there as well, which avoids a plural.
        Button.Text = _inPopUp && hours != 1
            ? $"-{hours} {Localisation.Get("daily_puzzle_reduce_button_text_popup", "Hours")}"
            : $"-{hours}{Localisation.Get("daily_puzzle_reduce_button_text", "h")}";
        _count.Text = _inPopUp ? $"{left}/{most} {Localisation.Get("daily_puzzle_max_ads", "Available")}" : $"{left}/{most}";
    }

    private void ShowState(WatchAdState state)
    {
        // Update calls this again and again, so without the early return the circle would be
        // activated anew each time.
        if (state == _state)
            return;
        // A new day has begun, and what the tooltip says is no longer true.
        if (_state == WatchAdState.NonAvailable)
            SignalBus.Get<CloseTooltipSignal>().Invoke();
        _state = state;
        Button.Tone = state == WatchAdState.NonAvailable ? Tone.Off : Tone.Yellow;
        Button.Icon.Active = state != WatchAdState.Loading;
        if (state == WatchAdState.Loading)
            _circle.Activate();
        else
            _circle.Deactivate();
    }

    private async Task Watch()
    {
        // The flag is set before the first await, so a second press during the advert ends here
        // and can't use up two adverts.
        if (_isWatching)
            return;
        _isWatching = true;
        UIContainer.Instance?.BlockInputPriority(this);
        // The finally block also runs when the advert fails or throws; otherwise the input would
        // stay blocked and the flag would refuse further presses.
        try
        {
            // An advert that wasn't completed costs nothing and brings nothing: allowance, wait
            // and signal are left alone.
            if (!(await Ads.ShowRewardedVideo(RewardedPlace)).IsSuccessful)
                return;
            // The day may have ended meanwhile; then the advert is one of the new day.
            DailyPuzzleAdsData.UpdateAmountOfAvailableAds(Math.Max(0, DailyPuzzleAdsData.GetAvailableAds() - 1));
            BlueHeartsSystemData.ReduceTimeToRefill(BlueHeartsSystemData.AdsSettings.adsCoolDownReduction);
            SignalBus.Get<DailyPuzzleAdWatchedSignal>().Invoke();
        }
        finally
        {
            UIContainer.Instance?.DontBlockInputPriority(this);
            _isWatching = false;
        }
    }

    private void ShowTooltip()
    {
        // After a failed level the pop-up stays without the tooltip; on the page the flag has no
        // influence.
        if (_inPopUp && _failThroughLevel)
            return;
        var data = new GenericTextTooltipData(Button, TooltipKey, "You've maxed out your ad-watching limit.", _inPopUp ? 0.38f : 0.03f);
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            GenericTextTooltip.Asset, data, new(), CancellationToken.None, ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }
}

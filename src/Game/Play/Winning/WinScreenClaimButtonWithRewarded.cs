using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Play.Winning;

/// <summary>Offers the level's coins several times over for a watched video, so many times a day.</summary>
public sealed class WinScreenClaimButtonWithRewarded : Component, IUpdate
{
    private const int FirstProgress = 5;

    private readonly LoadingCircle _circle = new();
    private readonly Picture _loading = new("icons/loading") { Size = new(64), MinSize = new(64) };
    private readonly TimeRewardedButtonBackground _background;
    private IAdsManager _ads = null!;
    private IInternetConnection _internet = null!;
    private LobbyRewardClaimAnimationService _claims = null!;
    private IWinScreen _winScreen = null!;
    private string _place = "";
    private ClaimButtonStates _currentState;
    private bool _isDisplaying;

    public WinScreenClaimButtonWithRewarded()
    {
        Button = new("", () => OnButtonDown().Forget(), Tone.Yellow, "icons/video") { Name = "Claim", Size = new(440, 144), Active = false };
        _loading.Add(_circle);
        Button.Face.Add(_loading);
        Button.Add(this);
        _background = new(Button);
    }

    private enum ClaimButtonStates { None, ReadyToClaim, LoadingRewarded, ClaimNotReady, RewardClaimed }

    public SmallButton Button { get; }

    [Inject]
    public void Inject(IAdsManager ads, IInternetConnection internet, LobbyRewardClaimAnimationService claims) => (_ads, _internet, _claims) = (ads, internet, claims);

    /// <summary>The screen that is told when the video was watched to its end.</summary>
    public void SetWinScreen(IWinScreen winScreen) => _winScreen = winScreen;

    public void Activate(string rewardedPlace)
    {
        if (PlayerData.Progress < FirstProgress || !TimedRewardedButtonsData.ShouldShowRewardedButton())
            return;
        (_place, _isDisplaying, _currentState) = (rewardedPlace, true, ClaimButtonStates.None);
        _background.Activate(TimedRewardedButtonsData.GetRewardMultiplierRatio());
        Button.Active = true;
        Button.PopIn();
    }

    /// <summary>Adds to the coins of the win what the video was watched for, and goes.</summary>
    /// <returns>How many more they are.</returns>
    public int Grant(int coins)
    {
        var more = TimedRewardedButtonsData.GetRewardAmount(coins);
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Rewarded);
        payload.AddExtraInfo("multiplier_coeff", TimedRewardedButtonsData.GetRewardMultiplierRatio());
        _claims.ClaimReward([new(more, 0, GiftType.Coin)], payload);
        TimedRewardedButtonsData.OnImpression();
        Deactivate();
        return more;
    }

    public void Deactivate() => (Button.Active, _isDisplaying) = (false, false);

    public void Update()
    {
        if (!_isDisplaying || _currentState == ClaimButtonStates.RewardClaimed)
            return;
        var state = !TimedRewardedButtonsData.isWinScreenRewardedButtonReady() ? ClaimButtonStates.ClaimNotReady
            : _ads.IsRewardedAdLoaded ? ClaimButtonStates.ReadyToClaim : ClaimButtonStates.LoadingRewarded;
        if (state == _currentState)
            return;
        _currentState = state;
        Button.Alpha = state == ClaimButtonStates.ClaimNotReady ? 0 : 1;
        Button.Icon.Active = state == ClaimButtonStates.ReadyToClaim;
        if (state == ClaimButtonStates.LoadingRewarded)
            _circle.Activate();
        else
            _circle.Deactivate();
    }

    private async Task OnButtonDown()
    {
        LiveEventAnalyticsService.Instance.SendRewardedButtonClickedStat(
            TimedRewardedButtonsData.GetRewardMultiplierRatio(), TimedRewardedButtonsData.GetDailyCapForImpression());
        if (!_internet.IsConnected)
        {
            SignalBus.Get<WarningSignal>().Invoke(new("NO_INTERNET_WARNING"));
            return;
        }

        if (_currentState == ClaimButtonStates.LoadingRewarded)
            SignalBus.Get<WarningSignal>().Invoke(new("NO_REWARDED_WARNING"));
        if (_currentState != ClaimButtonStates.ReadyToClaim)
            return;

        // From here on no other tap counts: one video, one reward.
        _currentState = ClaimButtonStates.RewardClaimed;
        var isWatched = false;
        var root = UIContainer.Instance!;
        root.BlockInputPriority(this);
        try
        {
            isWatched = (await _ads.ShowRewardedVideo(_place)).IsSuccessful;
        }
        finally
        {
            root.DontBlockInputPriority(this);
            if (!isWatched)
                _currentState = ClaimButtonStates.None;
        }

        if (isWatched)
            _winScreen.OnClaimButtonDown();
    }
}

/// <summary>Writes on the offer's button how many times over the coins would be paid.</summary>
public sealed class TimeRewardedButtonBackground(SmallButton button)
{
    public void Activate(int rewardMultiplier) => button.Text = $"x{rewardMultiplier}";
}

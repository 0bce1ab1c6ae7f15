using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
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
    private IAdsManager? _ads;
    private string _place = "";
    private ClaimButtonStates _currentState;
    private bool _isDisplaying;

    public WinScreenClaimButtonWithRewarded()
    {
        Button = new("", () => OnButtonDown().Forget(), Tone.Yellow, "icons/video") { Name = "Claim", Size = new(440, 144), Active = false };
        _loading.Add(_circle);
        Button.Face.Add(_loading);
        Button.Add(this);
    }

    /// <summary>The video was watched to its end.</summary>
    public event Action? Claimed;

    private enum ClaimButtonStates { None, ReadyToClaim, LoadingRewarded, ClaimNotReady, RewardClaimed }

    public SmallButton Button { get; }

    public void Activate(string rewardedPlace)
    {
        _ads = ServiceLocator.Get<IAdsManager>();
        if (_ads == null || PlayerData.Progress < FirstProgress || !TimedRewardedButtonsData.ShouldShowRewardedButton())
            return;
        (_place, _isDisplaying, _currentState) = (rewardedPlace, true, ClaimButtonStates.None);
        Button.Text = $"x{TimedRewardedButtonsData.GetRewardMultiplierRatio()}";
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
        ServiceLocator.Get<IGiftManager>()!.QueueGiftData(new(more, 0, GiftType.Coin), payload);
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
            : _ads!.IsRewardedAdLoaded ? ClaimButtonStates.ReadyToClaim : ClaimButtonStates.LoadingRewarded;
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
        if (ServiceLocator.Get<IInternetConnection>() is { IsConnected: false })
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
            isWatched = (await _ads!.ShowRewardedVideo(_place)).IsSuccessful;
        }
        finally
        {
            root.DontBlockInputPriority(this);
            if (!isWatched)
                _currentState = ClaimButtonStates.None;
        }

        if (isWatched)
            Claimed?.Invoke();
    }
}

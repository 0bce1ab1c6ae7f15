using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Economy.Ads;

/// <summary>Whether a button's video is at hand.</summary>
public enum RewardedButtonState
{
    NotInitialized = 0,
    RewardedLoaded = 1,
    RewardedNotLoaded = 2,
}

/// <summary>The sign on a button that is paid with a video: the video's icon, or a spinner while none is at hand.</summary>
public sealed class RewardedButtonMono : Picture
{
    private const float TurnSeconds = 0.7f;
    private const int StepsInTurn = 10;

    private IAdsManager _ads = null!;
    private IInternetReachabilityService _internet = null!;
    private string _rewardedPlace = "";
    private Action? _onRewardDone;

    public RewardedButtonMono(float size) : base("icons/video", "Video")
    {
        (Size, MinSize, Active) = (new(size), new(size), false);
        Add(new Watcher(this));
    }

    public RewardedButtonState State { get; private set; }

    [Inject]
    public void Inject(IAdsManager ads, IInternetReachabilityService internet) => (_ads, _internet) = (ads, internet);

    public void Activate(string rewardedPlace, Action? onRewardedDone)
    {
        (_rewardedPlace, _onRewardDone, Active) = (rewardedPlace, onRewardedDone, true);
        Refresh();
    }

    public void Deactivate() => (State, Active) = (RewardedButtonState.NotInitialized, false);

    public void OnRewardedButtonDown()
    {
        if (!_internet.IsConnected)
            SignalBus.Get<WarningSignal>().Invoke(new("NO_INTERNET_WARNING"));
        else if (State == RewardedButtonState.RewardedNotLoaded)
            SignalBus.Get<WarningSignal>().Invoke(new("NO_REWARDED_WARNING"));
        else if (State == RewardedButtonState.RewardedLoaded)
            ShowVideo().Forget();
    }

    private async Task ShowVideo()
    {
        if ((await _ads.ShowRewardedVideo(_rewardedPlace)).IsSuccessful)
            _onRewardDone?.Invoke();
    }

    private void Refresh()
    {
        var isLoaded = _ads.IsRewardedAdLoaded;
        (State, Art) = isLoaded ? (RewardedButtonState.RewardedLoaded, "icons/video") : (RewardedButtonState.RewardedNotLoaded, "icons/loading");
        var step = isLoaded ? 0 : MathF.Round((float)Stage.Clock.RealTime % TurnSeconds / TurnSeconds * StepsInTurn);
        EulerAngles = new(0, 0, -360f / StepsInTurn * step);
    }

    private sealed class Watcher(RewardedButtonMono button) : Component, IUpdate
    {
        public void Update() => button.Refresh();
    }
}

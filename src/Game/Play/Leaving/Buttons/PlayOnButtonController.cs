using Oravine.Game.Base.Analytics;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PlayOn;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>The fail screen's last chance to play on. It revives at once, whatever content is shown.</summary>
public sealed class PlayOnButtonController : BaseFailScreenContentFlowButton
{
    private const string PlayOnKey = "PLAY_ON";
    private const string Placement = "PlAY_ON";

    private readonly SmallButton _button;
    private readonly RewardedButtonMono _rewardedButtonMono = new(68);
    private readonly string _onWhichScreen;
    private BoosterManager _boosters = null!;
    private BoosterRevives _revives = null!;
    private IPlayOnStateCalculator _stateCalculator = null!;
    private FailScreenStatSender _stats = null!;
    private IWinStreakService _winStreak = null!;
    private LiveEventAnalyticsService _liveEvents = null!;
    private bool _isRewarded;

    public PlayOnButtonController(string onWhichScreen = FailScreen.Name)
    {
        _onWhichScreen = onWhichScreen;
        _button = new(Text.Of(PlayOnKey), OnPlayOnButtonClicked) { Size = new(500, 144), Spends = true, Label = { RichText = true } };
        _button.Add(this);
        _button.Face.Add(_rewardedButtonMono);
    }

    [Inject]
    public void Inject(
        BoosterManager boosters, BoosterRevives revives, IPlayOnStateCalculator stateCalculator, FailScreenStatSender stats, IWinStreakService winStreak,
        LiveEventAnalyticsService liveEvents) =>
        (_boosters, _revives, _stateCalculator, _stats, _winStreak, _liveEvents) = (boosters, revives, stateCalculator, stats, winStreak, liveEvents);

    public override ButtonType GetButtonType() => ButtonType.PLAYON;

    /// <summary>After a bomb the undo button stands in its place.</summary>
    public override void Activate()
    {
        if (LevelManager.Instance is { BombWentOff: true })
            return;
        base.Activate();
        _isRewarded = _stateCalculator.GetPlayOnState() == PlayOnButtonState.Rewarded;
        _button.Text = _isRewarded ? Text.Of(PlayOnKey) : $"{Text.Of(PlayOnKey)} <sprite=0>{_revives.ContinuePrice}";
        if (_isRewarded)
            _rewardedButtonMono.Activate(Placement, OnRewardedInterCompleteForPlayOn);
        else
            _rewardedButtonMono.Deactivate();
    }

    public void OnPlayOnButtonClicked()
    {
        InvokeOnButtonClick(this);
        if (_isRewarded)
            _rewardedButtonMono.OnRewardedButtonDown();
        else if (_boosters.IsCoinEnoughToUsePlayOn())
            OnPlayOnSuccess();
        _stats.SendButtonClickedOnNewRetryFlow(NewRetryFlowButtonType.PlayOnButton);
        if (_winStreak.IsActive())
            _liveEvents.SendAreYouSurePopupFortunePathPlayOnClickedStat();
    }

    private void OnRewardedInterCompleteForPlayOn()
    {
        _boosters.rewardedBoostersModule.UsePlayOn();
        OnPlayOnSuccess();
    }

    private void OnPlayOnSuccess()
    {
        if (_revives.IsOutOfTime)
            _boosters.MoreTimeLevelRevive(_isRewarded);
        else
            _boosters.OnPlayOnButtonDown(outOfTime: false, _isRewarded);
        Screens.CloseScreen(_onWhichScreen);
    }
}

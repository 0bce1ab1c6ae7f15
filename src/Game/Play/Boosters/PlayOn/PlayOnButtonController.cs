using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.PlayOn;

/// <summary>The big button of the play-on screen, for coins or for a video.</summary>
public sealed class PlayOnButtonController : Component
{
    private const float BoosterTimeDelay = 0.3f;

    private readonly RewardedPlayOnButtonView _rewardedView = new();
    private readonly FreePlayOnButtonView _freeView = new();
    private readonly PaidPlayOnButtonView _paidView = new();
    private BoosterManager _boosters = null!;
    private IPlayOnStateCalculator _stateCalculator = null!;
    private PlayOnButtonState _playOnButtonState;
    private FailReason _failReason;
    private double _lastBoosterClickTime;

    public PlayOnButtonController()
    {
        Button = new(default, OnPlayOnSuperUndoButtonDown) { Name = "PLAY_ON", Size = new(800, 200), Spends = true };
        Button.Add(this);
        foreach (var view in (PlayOnButtonView[])[_rewardedView, _freeView, _paidView])
            Button.Face.Add(view);
    }

    public BigButton Button { get; }

    public bool IsRewarded => _playOnButtonState == PlayOnButtonState.Rewarded;

    [Inject]
    public void Inject(BoosterManager boosters, IPlayOnStateCalculator stateCalculator) => (_boosters, _stateCalculator) = (boosters, stateCalculator);

    /// <summary>After a bomb the undo button stands in its place.</summary>
    public void Activate(LevelLostEventParams lost)
    {
        if (LevelManager.Instance is { BombWentOff: true })
            return;
        (_playOnButtonState, _failReason) = (_stateCalculator.GetPlayOnState(), lost.failReason);
        _rewardedView.Deactivate();
        _freeView.Deactivate();
        _paidView.Deactivate();
        if (IsRewarded)
            _rewardedView.Activate(lost, OnRewardedInterCompleteForPlayOn);
        else
            _paidView.Activate(lost);
    }

    public void OnPlayOnSuperUndoButtonDown()
    {
        if (IsRewarded)
            _rewardedView.rewardedButtonMono.OnRewardedButtonDown();
        else
            UseCoin();
    }

    public void UseCoin()
    {
        if (CanUseBoosters() && _boosters.IsCoinEnoughToUsePlayOn())
            OnPlayOnSuccess();
    }

    public void OnRewardedInterCompleteForPlayOn()
    {
        if (!CanUseBoosters())
            return;
        OnPlayOnSuccess();
        _boosters.rewardedBoostersModule.UsePlayOn();
    }

    public void OnPlayOnSuccess()
    {
        if (_failReason == FailReason.TIMESISUP)
            _boosters.MoreTimeLevelRevive(IsRewarded);
        else
            _boosters.OnPlayOnButtonDown(outOfTime: false, IsRewarded);
        _lastBoosterClickTime = Stage.Clock.RealTime;
    }

    public bool CanUseBoosters() => Stage.Clock.RealTime > _lastBoosterClickTime + BoosterTimeDelay;
}

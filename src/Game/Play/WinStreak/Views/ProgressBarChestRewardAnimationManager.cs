/*
 * Play shows the chest over a dimmed win screen and returns a task that stays open until the
 * player claims the reward or Deactivate ends the show. _claimed holds the source of that task and
 * ties the three methods together. Step, reward, delays and animation keys come from the reward
 * view's AnimationParams, so these must be set before Play.
 */
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Brings a streak's chest from its step to the middle of the win screen, opens it and waits for the player.</summary>
public sealed class ProgressBarChestRewardAnimationManager : Element
{
    private const float BackgroundAlpha = 0.85f;

    private readonly Dim _chestBackground = new() { Color = Palette.Dim.WithAlpha(1) };
    private readonly ChestAnimationView _chestAnimationView = new() { Anchor = Side.Top, Offset = new(0, -1500) };
    private readonly WinScreenCongratsLetters _congratsLetters = new();
    private readonly WinScreenContinueButtonController _claimButton = new() { Dock = Side.Top, Offset = new(0, -1938) };
    private readonly WinStreakRewardAnimationParams _animationParams;
    private readonly WinStreakChestBackgroundHandler _winStreakChestBackground;
    private TaskCompletionSource<bool>? _claimed;

    public ProgressBarChestRewardAnimationManager(WinStreakProgressBarRewardView rewards, WinStreakChestBackgroundHandler background) : base("Streak chest")
    {
        (_animationParams, _winStreakChestBackground, Inset, Active) = (rewards.AnimationParams, background, default, false);
        // The step is passed as a function because it depends on AnimationParams.Step, which
        // changes from win to win after this constructor has run.
        _chestAnimationView.AddStart(WinStreakRewardAnimationParams.FirstChestIdleAnimKey, WinStreakRewardAnimationParams.FirstChestMoveAnimKey, () => rewards.RewardedStep);
        _chestAnimationView.AddStart(WinStreakRewardAnimationParams.SecondChestIdleAnimKey, WinStreakRewardAnimationParams.SecondChestMoveAnimKey, () => rewards.RewardedStep);
        _claimButton.Clicked += OnClaim;
        Content = [_chestBackground, new Slot("Stage") { Size = new(Display.Width, Display.Height), Content = [_congratsLetters, _chestAnimationView, _claimButton] }];
    }

    /// <returns>True when the player has claimed it; false when it was given up for another chest or with its screen.</returns>
    public Task<bool> Play(int giftNumber)
    {
        // Ends a show that is still running: its waiter gets false, and its delayed calls are
        // killed before new ones are made.
        Deactivate();
        _claimed = new();
        (Active, _chestBackground.Alpha) = (true, BackgroundAlpha);
        _winStreakChestBackground.FadeOut();
        _congratsLetters.Prepare("REWARD");
        _claimButton.Activate();
        _claimButton.Prepare("CLAIM", true);
        _chestAnimationView.ChestMoveAnimationKey = _animationParams.GetMoveAnimKey();
        _chestAnimationView.ChestMoveDidNotStartedAnimationKey = _animationParams.GetIdleAnimKey();
        _chestAnimationView.Initialize(_animationParams.Reward.giftData, _animationParams.GetChestType());
        _chestAnimationView.StartTheChestOpeningSequence();
        // Both delayed calls belong to this element, so Deactivate can kill them before letters or
        // button appear on a closed show.
        Tween.Call(_animationParams.LetterDelay, () => _congratsLetters.Activate(isSoundOn: false)).Unscaled().Of(this);
        Tween.Call(_animationParams.ClaimButtonDelay, _claimButton.StartAnimation).Unscaled().Of(this);
        return _claimed.Task;
    }

    public void OnClaim()
    {
        // The source is taken out of the field first; otherwise Deactivate would complete it with
        // false and the true below would come too late.
        var claimed = _claimed;
        _claimed = null;
        Deactivate();
        _winStreakChestBackground.FadeIn();
        // Comes last, so the waiter goes on only when the chest is hidden and the background has
        // been told to return.
        claimed?.TrySetResult(true);
    }

    /// <summary>
    /// Leaves the background faded out; OnClaim is what brings it back. A repeated call changes no
    /// result, since TrySetResult ignores a task that is complete.
    /// </summary>
    public void Deactivate()
    {
        Tweens.Kill(this);
        _congratsLetters.Deactivate();
        _claimButton.Deactivate();
        Active = false;
        _claimed?.TrySetResult(false);
    }
}

/// <summary>Takes a win screen's parts out of sight while a streak's chest is open.</summary>
public sealed class WinStreakChestBackgroundHandler(Action fadeIn, Action fadeOut)
{
    public void FadeIn() => fadeIn();

    /// <summary>The screen stops its particles too.</summary>
    public void FadeOut() => fadeOut();
}

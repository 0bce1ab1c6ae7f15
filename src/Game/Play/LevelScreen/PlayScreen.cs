using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.SuperBooster.InLevel;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>A play screen has begun to go.</summary>
public sealed class PlayScreenDeactivatedSignal : Signal;

/// <summary>What lies over a running level: the settings, and the bar in which the boosters stand.</summary>
public abstract class PlayScreen : Screen
{
    /// <summary>The name of the play screen that belongs to no particular mode.</summary>
    public const string PlainName = "PlayScreen";

    private const float ButtonShowUpDuration = 0.35f;
    private const float EntranceDelay = 0.5f;

    private LevelRaycastDetectorProvider? _raycasts;
    private ITimeBaseLevelViewProvider? _timers;
    private IBoosterTutorialTriggerService _boosterTutorials = null!;
    private IConfigDefaultsService _toggles = null!;

    public required BoosterButtonsHolder BoosterButtonsHolder { get; init; }

    protected Element? SettingsButton { get; init; }

    protected TopUISelectorInLevel? TopUI { get; init; }

    /// <summary>Seen only while an animation can be skipped.</summary>
    protected Element? SkipAnimationButton { get; init; }

    protected SuperBoosterInLevelController? SuperBoosterInLevelController { get; init; }

    /// <summary>Tells the level when something lies over it.</summary>
    protected LevelRaycastDetector? RaycastDetector { get; init; }

    /// <summary>Set before the activation by whoever moves everything in by itself.</summary>
    protected bool SkipBoosterBarAppearAnimation { get; set; }

    private static Vector2 OutOfView => new(0, -0.25f * Display.Height);

    /// <summary>The player tapped the playing field.</summary>
    public sealed class PlayscreenPressed : Signal;

    [Inject]
    public void Inject(
        LevelRaycastDetectorProvider raycasts, ITimeBaseLevelViewProvider timers, IBoosterTutorialTriggerService boosterTutorials, IConfigDefaultsService toggles) =>
        (_raycasts, _timers, _boosterTutorials, _toggles) = (raycasts, timers, boosterTutorials, toggles);

    public override void Activate(ScreenArguments? screenArguments)
    {
        // An open screen may be opened again.
        StopListening();
        base.Activate(screenArguments);
        if (RaycastDetector != null)
            _raycasts?.Register(RaycastDetector);
        if (TopUI != null)
        {
            TopUI.Activate();
            if (screenArguments is { IsTimerOn: true })
                TopUI.ActivateTimer();
            _timers?.RegisterPausePopUp(TopUI.PausePopUp);
            _timers?.RegisterTimer(TopUI.Timer);
        }

        SkipAnimationButton?.Active = false;
        if (SettingsButton != null)
            _timers?.RegisterSettingsButton(SettingsButton);

        _boosterTutorials.ResetAndUpdateTutorialUnlockState();
        BoosterButtonsHolder.Activate();
        SuperBoosterInLevelController?.Initialize();
        BoosterButtonsHolder.Offset = SkipBoosterBarAppearAnimation ? Vector2.Zero : OutOfView;
        if (!SkipBoosterBarAppearAnimation)
            Sequence!.Append(MoveBoosterHolderUp());
        Sequence!.Callback(BoosterButtonsHolder.CacheButtonPositions).Delay(EntranceDelay);
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        SignalBus.Get<PlayScreenDeactivatedSignal>().Invoke();
    }

    protected override void OnClosing() => StopListening();

    /// <summary>The boosters go first, and the board stays a little longer unless no curtain covers it.</summary>
    protected override Sequence DeactivateSequence(CloseScreenArguments closeScreenArguments)
    {
        ResetScreen();
        var sequence = Sequence!.Insert(0, MoveBoosterHolderDown()).Append(CanvasGroup.FadeTo(0, FadeAnimationCloseDuration));
        if (_toggles.GetToggle("should_skip_curtain", false))
            CanvasGroup.Alpha = 0;
        else
            sequence.Interval(FadeAnimationCloseDuration);
        return sequence.Callback(() => Canvas.Enabled = false).Delay(closeScreenArguments.delay);
    }

    protected override void OnDestroy()
    {
        StopListening();
        base.OnDestroy();
    }

    /// <summary>The attempt failed: the boosters make room for the offer to play on.</summary>
    public virtual void LevelFail(LevelLostEventParams lost)
    {
        (UIContainer.Instance?.ScreenManager.GetScreen(PlayOnScreenLifeSystem.Name) as PlayOnScreenLifeSystem)?.Darkener.EnableInput(false);
        BeginSequence();
        Sequence!.Insert(UiAnimationCurveData.Default.OtherBoostersDisapearTime, MoveBoosterHolderDown());
    }

    public virtual void LevelRevive(FailReason reason)
    {
        BeginSequence();
        Sequence!.Insert(EntranceDelay, MoveBoosterHolderUp());
    }

    public void EnabLeSkipButton() => SkipAnimationButton?.Active = true;

    public Tween MoveBoosterHolderDown() => MoveBoosterHolder(OutOfView, Ease.InBack);

    public Tween MoveBoosterHolderUp() => MoveBoosterHolder(Vector2.Zero, Ease.OutBack);

    // A booster may be put away again before the bar has gone.
    private Tween MoveBoosterHolder(Vector2 place, Ease ease)
    {
        Tweens.Kill(BoosterButtonsHolder);
        return BoosterButtonsHolder.SlideTo(place, ButtonShowUpDuration).Ease(ease);
    }

    private void StopListening()
    {
        SuperBoosterInLevelController?.DeActivateAll();
        if (TopUI != null)
        {
            TopUI.Deactivate();
            _timers?.UnRegisterTimer(TopUI.Timer);
            _timers?.UnRegisterPausePopUp(TopUI.PausePopUp);
        }

        if (SettingsButton != null)
            _timers?.UnregisterSettingsButton(SettingsButton);
        if (RaycastDetector != null)
            _raycasts?.Unregister(RaycastDetector);
    }
}

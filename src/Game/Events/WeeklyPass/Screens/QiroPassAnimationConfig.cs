namespace Oravine.Game.Events.WeeklyPass;

/// <summary>How the main pop-up replays the progress. All its views share the one object, and the configuration sets its durations.</summary>
public sealed class QiroPassAnimationConfig
{
    public readonly StepSeparatorAnimationConfig separatorAnimationConfig = new();
    public readonly ScrollRectMoverAnimationOptions scrollRectMoverAnimationOptions = new();
    public readonly MainStepProgressControllerSo mainStepProgressControllerSo = new();
    public readonly InStepProgressViewerSo inStepProgressViewerSo = new();
}

public sealed class StepSeparatorAnimationConfig
{
    public float animationDuration = 1;
}

public sealed class ScrollRectMoverAnimationOptions
{
    public float moveAnimationDuration = 1;
}

public sealed class MainStepProgressControllerSo
{
    public string BankSprite => "icons/vault";

    public string GiftStepsSprite => "icons/cup";

    public float AnimationDuration { get; set; } = 1;
}

public sealed class InStepProgressViewerSo
{
    public float ProgressAnimationDuration { get; set; } = 1;

    public Curve ProgressAnimationCurve { get; } = Curve.EaseInOut();

    public string LockedSprite => "icons/lock";

    public string UnlockedSprite => "icons/tick";
}

public sealed class CheckMarkViewerSo
{
    public float TickCheckAnimationDuration => 0.35f;
}

public sealed class LockViewerSo
{
    public string LockedSprite => "icons/lock";

    public string UnlockedSprite => "icons/tick";
}

/// <summary>How a claimed gift leaves its cell.</summary>
public sealed class ClaimAnimationConfig
{
    public float Duration => 0.6f;

    public float FadeOutDelay => 0.25f;

    public float MoveAmount => 120;
}

/// <summary>What lies behind the gifts.</summary>
public sealed class QiroPassGiftBackgroundSo
{
    public Mould PremiumSprite { get; } = Moulds.VioletRays;

    public Mould NormalSprite { get; } = Moulds.Card;
}

/// <summary>The faces of the free-pass button.</summary>
public sealed class FreePassControllerSo
{
    public Tone BackgroundActiveSprite => Tone.Green;

    public Tone BackgroundDeactiveSprite => Tone.Calm;

    public Tone BackgroundAvailableSprite => Tone.Yellow;
}

/// <summary>Views ask for the configuration each time they are shown, and so follow the durations of the backend.</summary>
public sealed class QiroPassAnimationFactory(IQiroPassAnimationService durations)
{
    private readonly QiroPassAnimationConfig _animationConfig = new();

    public QiroPassAnimationConfig GetAnimationConfig()
    {
        var seconds = durations.GetAnimationDurations();
        _animationConfig.separatorAnimationConfig.animationDuration = seconds.separatorDuration;
        _animationConfig.scrollRectMoverAnimationOptions.moveAnimationDuration = seconds.scrollMoveDuration;
        _animationConfig.inStepProgressViewerSo.ProgressAnimationDuration = seconds.stepProgressDuration;
        _animationConfig.mainStepProgressControllerSo.AnimationDuration = seconds.mainStepDuration;
        return _animationConfig;
    }
}

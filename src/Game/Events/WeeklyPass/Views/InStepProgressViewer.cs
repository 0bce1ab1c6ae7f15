/*
 * Draws one step's marker on the path: a plate with the number or a tick, and the golden fill
 * behind it. Activate sets the resting look at once, and PlayStepCompletedAnimation moves from the
 * open look to the completed one by filling the path first and changing the plate at the end. Both
 * go through SetStepNumberBackground, so the animation ends in the look that Activate gives a
 * completed step. Inject must come before Activate, which reads the animation settings from the
 * factory.
 */
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>A step on the path: its number, or a tick once it is done. The path turns golden as far as the player has come.</summary>
public sealed class InStepProgressViewer : Element
{
    private const string QiroPassStageText = "QIRO_PASS_STAGE_NUMBER_TEXT";
    private const float PathWidth = 50;
    private const float Edge = 11;

    private static readonly Mould Reached = new(Tone.Yellow) { Radius = 34, Lip = 12, Light = 4, Drop = 4, Blur = 6 };
    private static readonly Mould Ahead = new(Tone.Calm) { Radius = 34, Lip = 12, Light = 4, Drop = 4, Blur = 6 };

    private readonly Picture _inStepProgressImage = new(null, "Golden path")
    {
        Inset = new(Edge, Edge, 0, 0), Color = Palette.Yellow, Mode = PictureMode.Filled, FillMethod = FillMethod.Vertical,
    };

    private readonly Label _stepNumberText = new(name: "Number") { Inset = new(6, 6, 0, 12), Style = Lettering.On(Tone.Calm, 58) };
    private readonly Picture _tick = new(null, "Done") { Size = new(76), Offset = new(0, 6), KeepShape = true };
    /// <summary>
    /// Made in the constructor because it contains the label and the tick, and a field initializer
    /// cannot refer to other instance fields.
    /// </summary>
    private readonly Plate _stepNumberBackground;
    private QiroPassAnimationFactory _qiroPassAnimationFactory = null!;
    private InStepProgressViewerSo _looks = new();
    private Tween? _progressFillAnimation;
    private bool _isStepCompleted;
    private int _stepIndex;

    /// <param name="x">From the middle of the row.</param>
    public InStepProgressViewer(float x) : base("Step")
    {
        (AnchorMin, AnchorMax, Offset, Size) = (Side.Bottom, Side.Top, new(x, 0), new(PathWidth, 0));
        _stepNumberBackground = new(Ahead, "Number plate") { Inset = default, Content = [_stepNumberText, _tick] };
        Content =
        [
            new Picture(null, "Path") { Inset = default, Color = Palette.Deep }, _inStepProgressImage,
            new Button("Step number", OnClick) { Size = new(112), Content = [_stepNumberBackground] },
        ];
    }

    [Inject]
    public void Inject(QiroPassAnimationFactory qiroPassAnimationFactory) => _qiroPassAnimationFactory = qiroPassAnimationFactory;

    public void Activate(int stepIndex, bool isStepCompleted)
    {
        _looks = _qiroPassAnimationFactory.GetAnimationConfig().inStepProgressViewerSo;
        (_stepIndex, _isStepCompleted) = (stepIndex, isStepCompleted);
        // A fill still running from an earlier use would go on writing FillAmount over the look
        // set next.
        _progressFillAnimation?.Kill();
        SetStepNumberBackground(stepIndex, isStepCompleted);
    }

    public void Deactivate() => _progressFillAnimation?.Kill();

    /// <returns>The seconds that it takes.</returns>
    public float PlayStepCompletedAnimation()
    {
        // Set before the fill starts, so that a tap during the animation no longer brings up the
        // explanation of an open step.
        _isStepCompleted = true;
        _progressFillAnimation?.Kill();
        var seconds = _looks.ProgressAnimationDuration;
        // The tween runs evenly from 0 to 1, and the curve turns that value into the fill amount,
        // so the curve alone shapes the pace.
        _progressFillAnimation = Tween.To(0f, 1f, seconds, value => _inStepProgressImage.FillAmount = _looks.ProgressAnimationCurve.Evaluate(value))
            .OnComplete(() =>
            {
                // The number gives way to the tick only now, when the fill has arrived. This also
                // sets the fill to exactly 1, whatever the curve ends on.
                SetStepNumberBackground(_stepIndex, isStepCompleted: true);
                _stepNumberBackground.PunchScale(new(0.25f), 0.4f, 4);
            }).Of(this);
        return seconds;
    }

    public void OnClick()
    {
        // Only an open step explains itself; on a completed one the tap does nothing.
        if (!_isStepCompleted)
            PassBubbles.Explain(_stepNumberBackground, LocalizationUtil.GetTranslation(QiroPassStageText), new(1, 1));
    }

    private void SetStepNumberBackground(int stepIndex, bool isStepCompleted)
    {
        _stepNumberBackground.Mould = isStepCompleted ? Reached : Ahead;
        (_tick.Active, _tick.Art) = (isStepCompleted, _looks.UnlockedSprite);
        _stepNumberText.Text = isStepCompleted ? "" : $"{stepIndex}";
        // All or nothing: the path shows a partial fill only while the animation runs.
        _inStepProgressImage.FillAmount = isStepCompleted ? 1 : 0;
    }
}

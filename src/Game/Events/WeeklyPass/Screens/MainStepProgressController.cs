/*
 * Shows the cups of the present step or of the bank as a bar with an icon and sparks. Activate
 * fetches the looks and readies the bar; after that SetRatio shows a state at once, while
 * PlayAnimation counts up to it. Both go through SetLooks first, so icon and number fit the kind
 * of progress. Deactivate stops the bar and clears the sparks.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The bar on top of the main pop-up: the cups of the present step with its number, or those of the bank.</summary>
public sealed class MainStepProgressController : Component
{
    private readonly CommonProgressBar _progressBar;
    private readonly Picture _progressTypeImage = new("icons/cup", "Progress type") { Size = new(140), KeepShape = true, Shadow = 6 };
    private readonly Label _stepNumberText = new(name: "Step number") { Offset = new(0, -4), Size = new(100, 80), Style = Lettering.Edged(52) };
    private readonly ParticleSystem _particleSystem = new()
    {
        PlaysOnEnable = false, Duration = 0.5f, Bursts = [new(0, 14)], Shape = new CircleShape(90, 60), Life = (0.3f, 0.6f),
        StartSpeed = (160, 360), Drag = 3, StartSize = (16, 30), StartColor = Palette.Cream, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    private QiroPassAnimationFactory _qiroPassAnimationFactory = null!;
    /// <summary>
    /// Stands in with its defaults, such as one second for the count, until Activate fetches the
    /// shared object.
    /// </summary>
    private MainStepProgressControllerSo _looks = new();

    /// <summary>
    /// The bar's component and this one are put into the slot beside the pictures, so that they
    /// belong to the same element.
    /// </summary>
    public MainStepProgressController()
    {
        var bar = new ProgressBar { Size = new(640, 72), Tone = Tone.Green };
        _progressBar = new() { Bar = bar, ProgressCountText = bar.Label };
        _progressTypeImage.Add(_stepNumberText);
        Element = new Slot("Main progress")
        {
            Size = new(760, 150), Content = [bar.At(Side.Center, 40, 0), _progressTypeImage.At(Side.Left, 0, 0), new Slot("Sparks") { Content = [_particleSystem] }, _progressBar, this],
        };
    }

    public Slot Element { get; }

    [Inject]
    public void Inject(QiroPassAnimationFactory qiroPassAnimationFactory) => _qiroPassAnimationFactory = qiroPassAnimationFactory;

    public void Activate()
    {
        _looks = _qiroPassAnimationFactory.GetAnimationConfig().mainStepProgressControllerSo;
        _progressBar.Activate();
        _particleSystem.Stop(clear: true);
    }

    public void Deactivate()
    {
        // Clearing removes sparks still in flight, so none are left over when the view is shown
        // again.
        _progressBar.Deactivate();
        _particleSystem.Stop(clear: true);
    }

    public void SetRatio(int earnedCups, int neededCups, int stepNumber, QiroPassStepProgressType type)
    {
        SetLooks(stepNumber, type);
        _progressBar.SetRatio(earnedCups, neededCups);
    }

    /// <summary>Starts the count from one number of cups to the next.</summary>
    /// <returns>The seconds that it takes.</returns>
    public float PlayAnimation(int earnedCups, int nextEarnedCups, int neededCups, int stepNumber, QiroPassStepProgressType type)
    {
        SetLooks(stepNumber, type);
        // The count is not awaited here. The caller gets its length back and can time what follows
        // by it.
        _progressBar.PlayAnimation(earnedCups, nextEarnedCups, neededCups, _looks.AnimationDuration).Forget();
        _particleSystem.Play();
        return _looks.AnimationDuration;
    }

    private void SetLooks(int stepNumber, QiroPassStepProgressType type)
    {
        // A type other than GIFTSTEPS gets the bank's picture and hides the number, although the
        // text is still set.
        var isStep = type == QiroPassStepProgressType.GIFTSTEPS;
        _progressTypeImage.Art = isStep ? _looks.GiftStepsSprite : _looks.BankSprite;
        (_stepNumberText.Active, _stepNumberText.Text) = (isStep, $"{stepNumber}");
    }
}

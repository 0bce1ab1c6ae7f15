namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The two golden lines around the step that the player works on.</summary>
public sealed class StepSeparator : Element
{
    private const float Thickness = 12;

    private readonly Picture _topImage = Half("Upper half", isTop: true);
    private readonly Picture _bottomImage = Half("Lower half", isTop: false);
    private QiroPassAnimationFactory _qiroPassAnimationFactory = null!;
    private StepSeparatorAnimationConfig _separatorAnimationConfig = new();
    private Tween? _tween;

    public StepSeparator() : base("Separator")
    {
        Inset = default;
        Content = [_topImage, _bottomImage];
    }

    [Inject]
    public void Inject(QiroPassAnimationFactory qiroPassAnimationFactory) => _qiroPassAnimationFactory = qiroPassAnimationFactory;

    public void Activate(bool isCurrentStepIndex)
    {
        _separatorAnimationConfig = _qiroPassAnimationFactory.GetAnimationConfig().separatorAnimationConfig;
        Show(isCurrentStepIndex);
        Fill(1);
    }

    public void Deactivate() => _tween?.Kill();

    /// <inheritdoc cref="PlayAnimation"/>
    public float PlayTargetNewStepAnimation() => PlayAnimation(0, 1);

    /// <inheritdoc cref="PlayAnimation"/>
    public float PlayStepDeactivateAnimation() => PlayAnimation(1, 0);

    /// <returns>The seconds that it takes.</returns>
    public float PlayAnimation(float startValue, float endValue)
    {
        _tween?.Kill();
        Show(true);
        Fill(startValue);
        _tween = Tween.To(startValue, endValue, _separatorAnimationConfig.animationDuration, Fill).Of(this);
        return _separatorAnimationConfig.animationDuration;
    }

    private static Picture Half(string name, bool isTop) => new(null, name)
    {
        AnchorMin = isTop ? Side.TopLeft : Side.BottomLeft, AnchorMax = isTop ? Side.TopRight : Side.BottomRight, Size = new(0, Thickness),
        Color = Palette.Yellow, Mode = PictureMode.Filled, FillMethod = FillMethod.Horizontal, FillOrigin = isTop ? 0 : 1,
    };

    private void Show(bool isShown) => _topImage.Active = _bottomImage.Active = isShown;

    private void Fill(float amount) => _topImage.FillAmount = _bottomImage.FillAmount = amount;
}

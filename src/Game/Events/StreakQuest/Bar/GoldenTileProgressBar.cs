namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>How full the present step is.</summary>
public abstract class GoldenTileProgressBarBase(string name) : Element(name)
{
    private GoldenTileProgressVisualiserBase? _goldenTileProgressVisualiser;

    protected virtual float BaseDuration => 1;

    protected virtual Ease FillEase => Ease.Linear;

    public void Initialize(int total, int current, GoldenTileProgressVisualiserBase visualiser)
    {
        _goldenTileProgressVisualiser = visualiser;
        SetFillRateText(total, current);
        SetRatio((float)current / Math.Max(1, total));
    }

    /// <summary>Tells the bar's owner at the end whether the step is full.</summary>
    public void FillProgressBar(int current, int final, int total, float progressBarFillDuration)
    {
        Tweens.Kill(this);
        Tween.To((float)current, final, progressBarFillDuration * BaseDuration, points =>
        {
            SetFillRateText(total, (int)MathF.Round(points));
            SetRatio(points / Math.Max(1, total));
        }).Ease(FillEase).Of(this).OnComplete(() =>
        {
            if (final >= total)
                _goldenTileProgressVisualiser!.OnProgressBarFilled();
            else
                _goldenTileProgressVisualiser!.OnClaimSequenceDone();
        });
    }

    public abstract void SetFillRateText(int total, int current);

    protected abstract void SetRatio(float ratio);
}

public sealed class GoldenTileProgressBar : GoldenTileProgressBarBase
{
    private readonly ProgressBar _slider = new() { Inset = default };

    public GoldenTileProgressBar() : base("Step progress") => Add(_slider);

    public override void SetFillRateText(int total, int current) => _slider.Text = $"{current}/{total}";

    public void SetSlider(float ratio) => _slider.Value = ratio;

    protected override void SetRatio(float ratio) => SetSlider(ratio);
}

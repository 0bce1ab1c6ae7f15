namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows a progress from 0 to 1 by how much of a picture or of the game's usual bar is filled, and moves the tips on the picture's edge.</summary>
public sealed class GenericProgressBar : Component
{
    private Picture? _subscribedImage;
    private Tween? _tween;
    private TaskCompletionSource? _animationCompletion;

    public Picture? FillImage { get; set; }

    /// <summary>The game's usual bar, whose fill is round at both ends.</summary>
    public ProgressBar? Bar { get; init; }

    public IReadOnlyList<GenericProgressBarTip> Tips { get; set; } = [];

    /// <summary>From the progress to the part that is filled.</summary>
    public Curve ProgressCurve { get; set; } = Curve.Linear();

    private float FillValue { get; set; } = 1;

    /// <summary>Ends any animation and shows a progress at once.</summary>
    public void SetProgress(float value)
    {
        StopAnimation();
        Show(value);
    }

    public float GetProgress() => FillValue;

    /// <summary>Moves from one progress to another. The task is cancelled when something else stops the movement.</summary>
    public Task ShowProgressAsync(float from, float to, float durationSeconds)
    {
        SetProgress(from);
        if (from == to || durationSeconds <= 0)
        {
            Show(to);
            return Task.CompletedTask;
        }

        var completion = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _animationCompletion = completion;
        _tween = Tween.To(from, to, durationSeconds, Show).Ease(Ease.Linear).LinkTo(this)
            .OnComplete(() => completion.TrySetResult())
            .OnKill(() => completion.TrySetCanceled());
        return completion.Task;
    }

    /// <summary>Brings what is seen to the present progress.</summary>
    public void Refresh()
    {
        Subscribe(IsLive ? FillImage : null);
        FillValue = Clamp(FillValue);
        var filled = Clamp(ProgressCurve.Keys.Count > 0 ? ProgressCurve.Evaluate(FillValue) : FillValue);
        Bar?.Value = filled;
        if (!FillImage.Exists())
            return;
        FillImage.FillAmount = filled;
        UpdateTips();
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDisable()
    {
        StopAnimation();
        Subscribe(null);
    }

    private void Show(float value)
    {
        FillValue = value;
        Refresh();
    }

    private void UpdateTips()
    {
        foreach (var tip in Tips)
            tip.UpdateTip(FillImage);
    }

    /// <summary>The picture may change its size by itself, and its edge with it.</summary>
    private void Subscribe(Picture? image)
    {
        if (image == _subscribedImage)
            return;
        if (_subscribedImage != null)
            _subscribedImage.Rebuilt -= UpdateTips;
        _subscribedImage = image;
        if (image != null)
            image.Rebuilt += UpdateTips;
    }

    private void StopAnimation()
    {
        _animationCompletion?.TrySetCanceled();
        _animationCompletion = null;
        _tween?.Kill();
        _tween = null;
    }

    private static float Clamp(float value) => float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
}

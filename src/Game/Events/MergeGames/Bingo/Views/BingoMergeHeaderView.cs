using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>How far the card has come, and what it pays. While submissions are shown, the grid decides when the bar fills.</summary>
public sealed class BingoMergeHeaderView : Component
{
    private BingoBoardController? _controller;
    private BingoBoardLevelConfigData? _level;
    private int _filled = -1;
    private int _total;
    private int _stageCount;
    private float _displayedFill;
    private Tween? _fillTween;
    private Tween? _rewardTween;
    private Vector3 _rewardBaseScale = Vector3.One;
    private bool _refreshDeferred;

    public ProgressBar? ProgressBar { get; init; }

    public Label? ProgressText { get; init; }

    public Label? StageText { get; init; }

    public RewardsHolderView? RewardsHolder { get; init; }

    public float FillDuration { get; init; } = 1;

    public Ease FillEase { get; init; } = Ease.Linear;

    /// <summary>Seconds to the largest size.</summary>
    public float RewardPulseDuration { get; init; } = 0.8f;

    public float RewardPulseScale { get; init; } = 1.05f;

    public void Initialize(BingoBoardController controller, IReadOnlyCollection<BingoBoardLevelConfigData> levels)
    {
        Deinitialize();
        ArgumentNullException.ThrowIfNull(controller);
        ArgumentNullException.ThrowIfNull(levels);
        (_controller, _stageCount) = (controller, levels.Count);
        if (RewardsHolder != null)
            _rewardBaseScale = RewardsHolder.Owner.Scale;
        controller.Changed += Refresh;
        Refresh();
        StartRewardPulse();
    }

    public void Deinitialize()
    {
        StopTweens();
        if (_controller != null)
        {
            _controller.Changed -= Refresh;
            RewardsHolder?.SetRewards(null);
        }

        (_controller, _level, _stageCount, _filled, _total, _refreshDeferred) = (null, null, 0, -1, 0, false);
    }

    public void Refresh()
    {
        if (_controller is { IsSubmitting: false } controller && !_refreshDeferred)
            ShowSubmissionProgress(controller.CurrentLevel, controller.CurrentStage, controller.FilledCount);
    }

    public void SetRefreshDeferred(bool deferred)
    {
        _refreshDeferred = deferred;
        if (!deferred)
            Refresh();
    }

    /// <summary>Only growth on the same card is shown growing.</summary>
    public void ShowSubmissionProgress(BingoBoardLevelConfigData level, int stage, int filled)
    {
        var (isSameCard, total) = (level == _level, level.Cells.Count);
        if (isSameCard && filled == _filled && total == _total)
            return;
        if (!isSameCard)
        {
            StageText.SetFormatted("bingoboard_stage_label", "STAGE {0}/{1}", stage, _stageCount);
            RewardsHolder?.EnableTooltipButton(true);
            RewardsHolder?.SetRewards(level.BoardRewards);
        }

        _fillTween?.Kill();
        _fillTween = null;
        var grows = isSameCard && total == _total && filled > _filled && IsLive;
        (_level, _filled, _total) = (level, filled, total);
        if (grows && FillDuration > 0)
            _fillTween = Tween.To(_displayedFill, filled, FillDuration, RenderProgress).Ease(FillEase).Of(Owner);
        else
            RenderProgress(filled);
    }

    public void RenderProgress(float value)
    {
        _displayedFill = value;
        ProgressText.SetFormatted(null, "{0}/{1}", (int)MathF.Round(value), _total);
        ProgressBar?.Value = _total < 1 ? 0 : value / _total;
    }

    public Task WaitForProgressAsync(CancellationToken token) => _fillTween is { IsPlaying: true } ? Wait.Until(() => _fillTween is not { IsPlaying: true }, token) : Task.CompletedTask;

    public void StartRewardPulse()
    {
        if (_rewardTween == null && _controller != null && RewardsHolder != null && IsLive && RewardPulseDuration > 0)
            _rewardTween = RewardsHolder.Owner.ScaleTo(_rewardBaseScale * RewardPulseScale, RewardPulseDuration).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
    }

    public void StopTweens()
    {
        _fillTween?.Kill();
        _rewardTween?.Kill();
        (_fillTween, _rewardTween) = (null, null);
        if (_controller != null && RewardsHolder != null)
            RewardsHolder.Owner.Scale = _rewardBaseScale;
    }

    protected override void OnEnable() => StartRewardPulse();

    protected override void OnDisable()
    {
        StopTweens();
        if (_controller != null)
            RenderProgress(_filled);
    }

    protected override void OnDestroy() => Deinitialize();
}

internal static class BingoLabels
{
    /// <summary>A plain label takes the words as they stand here; null keeps a label's own key.</summary>
    public static void SetFormatted(this Label? label, string? key, string words, params object?[] values)
    {
        if (label is LocalizedText localized)
            localized.SetLocalization(key ?? localized.LocalizedKey, words, values);
        else
            label?.Text = string.Format(words, values);
    }
}

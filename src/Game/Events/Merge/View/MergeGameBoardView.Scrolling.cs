/*
 * Scrolls the board by changing the offset of ScrollContent. PositionFor works out each target
 * from one remembered rest position, so errors do not add up from row to row. SnapToRow goes there
 * at once, ScrollToRowAsync with a tween, and PlayScrollEndAsync swings around the place already
 * reached. Both tweens run through Play, which keeps the current one in _scrollTween for
 * StopScroll to kill.
 */
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View;

/// <content>The content hangs one row higher for each row that the window lies further down.</content>
public sealed partial class MergeGameBoardView
{
    /// <summary>
    /// Read from the content the first time a position is worked out, so that must happen before
    /// anything else moves the content. Reset puts the content back here.
    /// </summary>
    private Vector2? _holderRestPosition;
    private Tween? _scrollTween;

    /// <summary>What moves; the cells unless the template names more.</summary>
    public Element? ScrollContent { get => field ?? CellsHolder; init; }

    public ScenarioBase? RowScrollScenario { get; init; }

    public void SnapToRow(int topRow)
    {
        StopScroll();
        if (ScrollContent is { } content)
            content.Offset = PositionFor(content, topRow);
    }

    public Task ScrollToRowAsync(int topRow, BoardScrollVisualsConfig config, BoardScrollSegment segment, CancellationToken token)
    {
        if (token.IsCancellationRequested || ScrollContent is not { } content)
            return Task.CompletedTask;

        var (start, target) = (content.Offset, PositionFor(content, topRow));
        // Within a full scroll the tween itself runs linearly, because PartOfRow already follows
        // the curve; a second easing would distort it. OnComplete sets the exact target, as the
        // curve may not end a row precisely on it.
        var tween = IsPartOfFullScroll(config, segment)
            ? Tween.To(0f, 1f, GetRowDuration(config, segment), progress => content.Offset = start + (target - start) * PartOfRow(config, segment, progress))
                .Ease(Ease.Linear).OnComplete(() => content.Offset = target)
            : Eased(Tween.To(0f, 1f, config.RowDuration, progress => content.Offset = start + (target - start) * progress), config.AnimationCurve);
        RowScrollScenario.ExecuteSafe();
        return Play(tween, token);
    }

    /// <summary>The board comes to rest after its last row, with a little bounce.</summary>
    public Task PlayScrollEndAsync(int topRow, BoardScrollVisualsConfig config, CancellationToken token)
    {
        if (token.IsCancellationRequested || !config.HasScrollEndCurve || ScrollContent is not { } content)
            return Task.CompletedTask;

        var rest = PositionFor(content, topRow);
        // The curve gives the swing in row heights: 0.1 with rows 100 high puts the content 10
        // below its rest. It ends on the rest position whatever the curve's last value is.
        return Play(
            Tween.To(0f, 1f, config.ScrollEndDuration, progress => content.Offset = rest - new Vector2(0, RowHeight * config.ScrollEndCurve.Evaluate(progress)))
                .Ease(Ease.Linear).OnComplete(() => content.Offset = rest),
            token);
    }

    /// <summary>
    /// A row of a full scroll takes its share of the whole time. With 4 rows, a RowDuration of 0.5
    /// and a segment from 0 to 0.4, that is 0.4 * 0.5 * 4 = 0.8 seconds; an even share of 0.25
    /// would give 0.5.
    /// </summary>
    public float GetRowDuration(BoardScrollVisualsConfig config, BoardScrollSegment segment) => IsPartOfFullScroll(config, segment)
        ? (segment.EndTime - segment.StartTime) * config.RowDuration * segment.Count
        : config.RowDuration;

    /// <summary>Leaves the board where it stands.</summary>
    public void StopScroll()
    {
        _scrollTween?.Kill();
        _scrollTween = null;
    }

    private static bool IsPartOfFullScroll(BoardScrollVisualsConfig config, BoardScrollSegment segment) =>
        segment.Count >= 1 && config.HasFullScrollCurve;

    private static float PartOfRow(BoardScrollVisualsConfig config, BoardScrollSegment segment, float progress)
    {
        // The curve covers the whole scroll, so its value is turned into rows and the rows before
        // this one are taken off. With 4 rows, Index 1 and a curve value of 0.375, that is 1.5 - 1
        // = 0.5, half of this row.
        var covered = config.FullScrollCurve.Evaluate(segment.StartTime + progress * (segment.EndTime - segment.StartTime));
        return covered * segment.Count - segment.Index;
    }

    /// <summary>
    /// A curve without keys counts as none.
    /// </summary>
    private static Tween Eased(Tween tween, Curve? curve) => curve is { Keys.Count: > 0 } ? tween.Ease(curve) : tween.Ease(Ease.OutCubic);

    private Vector2 PositionFor(Element content, int topRow)
    {
        // Row 2 with rows 100 high lies 200 above the rest position; negative rows count as 0.
        var rest = _holderRestPosition ??= content.Offset;
        return rest + new Vector2(0, RowHeight * Math.Max(topRow, 0));
    }

    private async Task Play(Tween tween, CancellationToken token)
    {
        _scrollTween = tween.Of(this);
        try
        {
            await tween.Finished(token);
        }
        finally
        {
            // Another scroll may have put its own tween here during the wait, and that one must
            // stay within reach of StopScroll.
            if (_scrollTween == tween)
                _scrollTween = null;
        }
    }
}

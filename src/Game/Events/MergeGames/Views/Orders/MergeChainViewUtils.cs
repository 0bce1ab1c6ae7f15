namespace Oravine.Game.Events.MergeGames.Views.Orders;

public static class MergeChainViewUtils
{
    /// <summary>Moves a number along a curve. Cancelled, it stops where it stands.</summary>
    public static Task LerpAsync(float start, float end, float duration, Action<float> setter, CancellationToken cancellationToken, Curve curve) =>
        Tween.To(start, end, duration, setter).Ease(curve).Finished(cancellationToken);
}

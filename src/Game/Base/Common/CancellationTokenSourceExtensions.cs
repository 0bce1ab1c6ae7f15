namespace Oravine.Game.Base.Common;

public static class CancellationTokenSourceExtensions
{
    /// <summary>Ends the source if there is one. Returns null, so that a field is cleared in the same line.</summary>
    public static CancellationTokenSource? CancelAndDispose(this CancellationTokenSource? source)
    {
        source?.Cancel();
        source?.Dispose();
        return null;
    }
}

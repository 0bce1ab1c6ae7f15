namespace Oravine.Game.Base.Kits.Assets;

/// <summary>How far a download has come, in hundredths. Servers don't always tell the true length.</summary>
public readonly record struct DownloadStatus(long TotalBytes, long DownloadedBytes, bool IsDone)
{
    private const int Whole = 100;

    public static readonly DownloadStatus Done = Of(1);

    /// <param name="progress">From 0 to 1.</param>
    public static DownloadStatus Of(float progress) => new(Whole, (long)(progress * Whole), progress >= 1);

    /// <summary>Of several downloads, of which all are needed.</summary>
    public static DownloadStatus OfAll(IReadOnlyList<DownloadStatus> parts) => parts.Count == 0
        ? Done
        : new(Whole, parts.Sum(part => part.DownloadedBytes) / parts.Count, parts.All(part => part.IsDone));
}

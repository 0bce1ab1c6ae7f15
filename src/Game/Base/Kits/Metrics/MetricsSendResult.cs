namespace Oravine.Game.Base.Kits.Metrics;

/// <summary>How the sending of a batch ended.</summary>
/// <param name="PayloadSizeInBytes">The size of the buffer that held the unpacked text.</param>
/// <param name="Error">What went wrong on the way; null when nothing did.</param>
/// <param name="Data">What was sent. Its records are used again after the callback.</param>
public sealed record MetricsSendResult(bool IsSuccess, int PayloadSizeInBytes, string? Error, IReadOnlyList<MetricData> Data);

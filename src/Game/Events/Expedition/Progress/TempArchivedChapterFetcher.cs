namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>Brings back the progress of a chapter that is no longer stored.</summary>
public interface IArchivedChapterFetcher
{
    Task<ChapterProgressData> GetOldChapterProgress(string chapterId, CancellationToken token);
}

/// <summary>Nobody keeps archives: the chapter begins anew.</summary>
public sealed class TempArchivedChapterFetcher : IArchivedChapterFetcher
{
    public Task<ChapterProgressData> GetOldChapterProgress(string chapterId, CancellationToken token) => Task.FromResult(new ChapterProgressData());
}

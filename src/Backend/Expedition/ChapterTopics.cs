using Oravine.Backend.Http;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Expedition;

/// <summary>Hands out the chapters of a running expedition.</summary>
internal sealed class ChapterTopics(PlayerEvents events, ChapterDocument chapters, Pushes pushes) : ITopics
{
    public void Map(Topics topics) => topics.Hear("minigame", "getChapter", Send);

    private void Send(Frame frame)
    {
        var request = frame.Read<Request>();
        var index = chapters.Value.ToList().FindIndex(chapter => chapter.Id.Equals(request.ChapterId, StringComparison.OrdinalIgnoreCase));
        if (index < 0 || events.Find(frame.PlayerId, request.EventId) is not { Entry.Type: ExpeditionKind.Type })
            throw Refusal.NotFound("The player has no such chapter");
        pushes.Send(frame.Sender, "minigame", new { currentChapterInfo = chapters.Value[index].DescribeWhole(chapters.Value.ElementAtOrDefault(index + 1)) });
    }

    private sealed record Request(string EventId, string ChapterId);
}

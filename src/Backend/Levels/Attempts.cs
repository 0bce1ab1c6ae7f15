using System.Text.Json;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Levels;

/// <summary>Follows each attempt at a level. A win moves the player on, is told to the features and renews the player's levels.</summary>
internal sealed class Attempts(
    ProgressStore progress, LevelFeed feed, All<IWinListener> listeners, All<ILossListener> lossListeners, Database database, ErrorLog errors) : ITopics
{
    public void Map(Topics topics) => topics.Hear("client-actions", "clientAction", Follow);

    private void Follow(Frame frame)
    {
        var (action, details) = frame.Read<ClientAction>();
        var attempt = Json.Read<Attempt>(details);
        var standing = progress.Of(frame.PlayerId).At(attempt.Progression, attempt.LevelIndex);
        switch (action)
        {
            case "openAttempt":
                progress.Save(frame.PlayerId, standing with { OpenAttempt = attempt.AttemptId });
                break;
            case "failAttempt" or "repairAttempt":
                progress.Save(frame.PlayerId, standing with { OpenAttempt = null });
                foreach (var listener in lossListeners.Where(listener => listener.HearsOf(attempt.Progression)))
                    Tell(listener, "loss", () => listener.OnLoss(frame.PlayerId));
                break;
            case "winAttempt":
                Count(new Win(frame.PlayerId, attempt.AttemptId ?? "", attempt.Progression, attempt.LevelIndex, details));
                break;
            default:
                throw Refusal.BadRequest($"There is no action \"{action}\"");
        }
    }

    // A win needs no opening: the attempt may have begun offline. One that was restored from a snapshot may even lack an id.
    private void Count(Win win)
    {
        var isNew = win.AttemptId.Length == 0 || progress.MarkWon(win.PlayerId, win.AttemptId);
        if (isNew)
        {
            var standing = progress.Of(win.PlayerId).At(win.Progression, win.LevelIndex + 1L);
            progress.Save(win.PlayerId, standing with { Wins = standing.Wins + 1, OpenAttempt = null });
            foreach (var listener in listeners)
                Tell(listener, "win", () => listener.OnWin(win));
        }

        feed.Send(win.PlayerId);
    }

    private void Tell(IService listener, string what, Action tell)
    {
        try
        {
            database.Transact(tell);
        }
        catch (Exception e) when (!Database.IsOutage(e))
        {
            errors.Write($"{listener.GetType().Name} failed on a {what}", e);
        }
    }

    private sealed record ClientAction(string Action, JsonElement Payload);

    private sealed record Attempt(int LevelIndex, string Progression, string? AttemptId = null);
}

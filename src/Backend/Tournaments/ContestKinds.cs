using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Tournaments;

/// <summary>What the three types of event with a table have in common.</summary>
internal abstract class ContestKind(ContestViews views) : IEventKind
{
    public abstract string EventType { get; }

    public void Check(Member entry)
    {
        var rules = entry["data"]["rules"];
        rules.AllowOnly("rounds", "multipliers", "payTable", "threshold", "cooldownMinutes");
        if (!rules["rounds"].Items().Any())
            throw rules["rounds"].Fault("must hold a round");
        foreach (var (index, round) in rules["rounds"].Items().Index())
        {
            round["index"].Whole(index + 1, index + 1);
            round["winners"].Whole(1, round["leaderboardSize"].Whole(2, 200));
            if (EventType != TournamentRules.Tournament)
                round["pointGoal"].Whole(1, 20);
        }

        foreach (var list in new[] { rules["multipliers"], rules["payTable"] }.Where(list => list.IfPresent != null))
        {
            if (list.Items().Select(number => number.Whole(1, 1000)).ToList().Count == 0)
                throw list.Fault("must hold a number");
        }
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data) => views.Complete(playerEvent, data);
}

internal sealed class TournamentKind(ContestViews views) : ContestKind(views)
{
    public override string EventType => TournamentRules.Tournament;
}

internal sealed class RaceKind(ContestViews views) : ContestKind(views)
{
    public override string EventType => TournamentRules.Race;
}

internal sealed class StreakQuestKind(ContestViews views) : ContestKind(views)
{
    public override string EventType => TournamentRules.StreakQuest;
}

using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams.MadeUp;

/// <summary>What made-up players can have in mind.</summary>
internal enum Deed
{
    AnswerJoinRequest,
    Greet,
    GiveLife,
    GiveCard,

    /// <summary>Whatever they do of their own accord. Each one plans the next.</summary>
    Pastime,
}

/// <param name="Subject">The request or the player that it concerns; for a pastime, its number.</param>
internal sealed record Intent(long Due, string TeamId, Deed Deed, string Subject);

/// <summary>What made-up players will do, and when.</summary>
internal sealed class Agenda(Database database, TeamClock clock, TeamRules rules) : IService
{
    // Longer than anybody plans ahead.
    private const long LongestPlan = 24 * 60 * 60 * 1000;

    private long _lastMend = long.MaxValue;

    public void Plan(string teamId, Deed deed, string subject, long wait) =>
        database.Execute($"INSERT INTO team_agenda VALUES ({clock.Now + wait}, {teamId}, {deed.ToString()}, {subject})");

    public bool Has(string teamId, Deed deed) => database.Number($"SELECT 1 FROM team_agenda WHERE team = {teamId} AND deed = {deed.ToString()}") != null;

    /// <summary>Brings forward what was planned and written, and the waits that began, while the clock was ahead.</summary>
    public void Mend()
    {
        var now = clock.Now;
        var latest = now + Math.Max(rules.RejoinCooldown, Math.Max(rules.LivesCooldown, rules.CardsCooldown));
        database.Execute($"UPDATE team_agenda SET due = {now} WHERE due > {now + LongestPlan}");
        database.Execute($"UPDATE team_waits SET until = {latest} WHERE until > {latest}");
        if (now < _lastMend)
        {
            database.Execute($"UPDATE team_messages SET created_at = {now} WHERE created_at > {now}");
            database.Execute($"UPDATE team_lives_requests SET expires_at = expires_at - created_at + {now}, created_at = {now} WHERE created_at > {now}");
            database.Execute($"UPDATE team_card_requests SET expires_at = expires_at - created_at + {now}, created_at = {now} WHERE created_at > {now}");
            database.Execute($"UPDATE team_waits SET until = {now + rules.LivesCooldown} WHERE subject = {TeamLives.Cooldown} AND until > {now + rules.LivesCooldown}");
        }

        _lastMend = now;
    }

    /// <summary>Takes the earliest one off the agenda, if it is due.</summary>
    public Intent? TakeDue() => database.Query(
        $"DELETE FROM team_agenda WHERE rowid = (SELECT rowid FROM team_agenda WHERE due <= {clock.Now} ORDER BY due LIMIT 1) RETURNING *",
        row => new Intent(row.GetInt64(0), row.GetString(1), Enum.Parse<Deed>(row.GetString(2)), row.GetString(3))).FirstOrDefault();
}

using Oravine.Backend.Configuration;
using Oravine.Backend.Http;

namespace Oravine.Backend.Leaderboards;

/// <summary>Tells how long the league runs: from the last release of levels to the next one.</summary>
internal sealed class LeagueStatus(GameConfigDocument configuration, TimeProvider time) : ICalls
{
    private enum EventStatus { Closed = 1, Open = 2 }

    public void Map(Routes routes) => routes.Get("api/v1/users/{userId}/qiromasters/status", _ =>
    {
        var now = time.GetUtcNow().ToUnixTimeSeconds();
        var releases = (configuration.Value.Sections["contentPacks"]?.AsArray() ?? []).Select(pack => ((long?)pack!["releaseTime"] ?? 0) / 1000).Order().ToList();
        var end = releases.Find(release => release > now);
        return new
        {
            status = end > 0 ? EventStatus.Open : EventStatus.Closed,
            startTimeEpoch = releases.FindLast(release => release <= now),
            endTimeEpoch = end,
            secondsLeft = Math.Max(0, end - now),
        };
    });
}

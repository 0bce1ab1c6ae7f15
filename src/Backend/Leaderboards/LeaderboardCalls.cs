using Oravine.Backend.Accounts;
using Oravine.Backend.Http;

namespace Oravine.Backend.Leaderboards;

/// <summary>Answers with the boards of the world and of a country.</summary>
internal sealed class LeaderboardCalls(Rankings rankings) : ICalls
{
    private const int SuccessResponse = 2;
    private const int WorldSize = 200;
    private const int CountrySize = 50;

    public void Map(Routes routes)
    {
        routes.Get("api/v1/leaderboard/{country}", call =>
        {
            var (viewer, country) = (AccountStore.HashOf(call.CallerId), call.Route("country"));
            var everybody = rankings.Everybody();
            return new
            {
                global = new { name = "global", users = rankings.Board(everybody, viewer, WorldSize) },
                country = new { name = country, users = rankings.Board(everybody.FindAll(player => rankings.LivesIn(player, country)), viewer, CountrySize) },
            };
        });

        // Nothing of the league is kept here that could be damaged.
        routes.PostRepeatable("api/v1/users/{userId}/qiromasters/clear-corrupted-data/silent", _ => new { type = SuccessResponse });
    }
}

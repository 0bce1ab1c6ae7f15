using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.WinStreak.Calendric;

namespace Oravine.Game.Tests.Base.Configuration;

public sealed class StickyConfigurationTests : IDisposable
{
    private const string Call = "get-sticky-config";
    private const string Answer = """{ "gameConfig": { "calendricFortunePathEvents": [null, { "id": "spring", "startDate": 5 }] } }""";

    private readonly TestGame _game = new() { Level = 12, Toggles = { ["online_mode"] = true, ["ws_connection_lost_on"] = true } };

    private static IEnumerable<string?> WinStreaks => CalendricWinStreakConfigData.Instance.model.calendricWinStreakEvents.Select(streak => streak.id);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_start_tells_the_running_events_and_stores_the_answer()
    {
        _game.Start();
        _game.Get<IStickyConfigurationService>().SetConfigurationId(StickyConfigurationKind.CalendricWinStreak, "spring");
        _game.Internet.Answer(Call, Answer);

        _game.Restart();

        Assert.Equal(
            """{"level":11,"activatedSections":{"improvedGae":{"id":""},"calendricFortunePathEvents":{"id":"spring"}}}""",
            _game.Internet.Requests.Last(request => request.Address.AbsolutePath.EndsWith(Call)).BodyText);
        Assert.Equal(["spring"], WinStreaks);
        Assert.Empty(ImprovedCalendricGoldenTileConfigData.Instance.model.improvedGoldenTileQuestEvents);
    }

    [Theory]
    [InlineData("""{ "gameConfig": { "impro""", 200, "The sticky config can't be read")]
    [InlineData("", 500, "Failed to get sticky config. Reason: Status code: 500")]
    [InlineData("", 200, null)]
    public void A_bad_answer_leaves_the_last_good_one_in_force_also_offline(string answer, int status, string? error)
    {
        _game.Internet.Answer(Call, Answer);
        _game.Start();
        _game.Internet.Answer(Call, answer, status);
        _game.AllowErrors(Call);
        if (error != null)
            _game.ExpectError(error);

        _game.Restart();
        Assert.Equal(["spring"], WinStreaks);

        _game.LoseConnection();
        _game.Restart();
        Assert.Equal(["spring"], WinStreaks);
    }
}

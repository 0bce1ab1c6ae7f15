/*
 * Puts itself in the place of the internet and answers the league's requests with the code and
 * body a test has set, noting each one in _asked. Other requests and the sockets go on to the
 * game's own network, so the game keeps running as usual. A test sets _answer first, then calls
 * the service through Ask, which runs the game until the call is done.
 */
using System.Text;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.League.Backend;

namespace Oravine.Game.Tests.Events;

/// <summary>The league's calls, against answers that the backend of this machine doesn't give.</summary>
public sealed class LeagueBackendTests : IInternet, IDisposable
{
    /// <summary>
    /// The game starts in this initializer, before the constructor takes over Internet.Current, so
    /// its start runs on its own network.
    /// </summary>
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();
    private readonly List<string> _asked = [];
    private (int Code, string Body) _answer = (200, "");

    public LeagueBackendTests() => Internet.Current = this;

    public Reachability Reachability => Reachability.Lan;

    private QiroMasterSocialService League => _game.Get<QiroMasterSocialService>();

    public void Dispose()
    {
        // The network is put back before the game goes, so that nothing sent from then on reaches
        // this test.
        Internet.Current = _game.Network;
        _game.Dispose();
    }

    public Task<WebReply> Send(WebRequest request, CancellationToken token = default)
    {
        if (!request.Address.AbsolutePath.Contains("qiromasters"))
            return _game.Network.Send(request, token);
        // Noted as method, path after "qiromasters" and body. A request without a body keeps the
        // blank at its end, as in "GET /status ".
        _asked.Add($"{request.Method} {request.Address.AbsolutePath.Split("qiromasters")[1]} {Encoding.UTF8.GetString(request.Body ?? [])}");
        // The reply is ready at once, and codes from 400 up also carry an error.
        return Task.FromResult(new WebReply { Request = request, Code = _answer.Code, Body = Encoding.UTF8.GetBytes(_answer.Body), Error = _answer.Code < 400 ? null : "refused" });
    }

    public ISocket Connect(SocketOptions options) => _game.Network.Connect(options);

    [Fact]
    public void A_refusal_is_a_result_with_its_reason_after_a_second_try()
    {
        _answer = (400, """{"type":24,"message":"Who are you?"}""");
        var status = Ask(League.GetStatusAsync());
        Assert.Equal((false, ErrorType.QiroMastersCredentialsNotFound, "Who are you?"), (status.IsSuccessful, status.ErrorType, status.ErrorInfo));
        // The same request is noted twice: a refusal is tried once more before it becomes the
        // result.
        Assert.Equal(["GET /status ", "GET /status "], _asked);
    }

    /// <summary>
    /// An empty body, an empty object and type 2 all count as success with ErrorType.Empty; type 7
    /// is a refusal even under code 200. The capitals in the last row show that names are read in
    /// any case.
    /// </summary>
    [Theory]
    [InlineData("", true, ErrorType.Empty)]
    [InlineData("{}", true, ErrorType.Empty)]
    [InlineData("""{"type":2}""", true, ErrorType.Empty)]
    [InlineData("""{"Type":7,"Message":"no"}""", false, ErrorType.NotEnrolled)]
    public void A_sync_counts_unless_the_answer_says_no(string answer, bool isSuccessful, ErrorType type)
    {
        _answer = (200, answer);
        var result = Ask(League.SyncCollectibleAsync(new("J_1", 3)));
        Assert.Equal((isSuccessful, type), (result.IsSuccessful, result.ErrorType));
        Assert.Equal(["""POST /sync-progress/silent {"QiroMastersBlockId":"J_1","LastJourneyCollectable":3}"""], _asked);
    }

    [Fact]
    public void Names_go_as_they_are_declared_and_come_in_any_case()
    {
        _answer = (200, """{"qiroMastersId":"q","status":"Open","secondsLeft":5}""");
        var status = Ask(League.GetStatusAsync());
        Assert.Equal(("q", Game.Events.League.EventStatus.Open, 5), (status.QiroMastersId, status.Status, status.SecondsLeft));
        Assert.True(Ask(League.ClaimRewardsAsync(new("q", "b", null))).IsSuccessful);
        // Names are sent with their capitals, and a null is written out instead of being left out.
        Assert.Equal("""POST /claim-rewards {"QiroMastersId":"q","QiroMastersBlockId":"b","Rewards":null}""", _asked[^1]);
        Assert.Equal("Arguments failed", Ask(League.RecreateQiroMasters("1 5")).ErrorInfo);
        // The answer is still the one set for the status, which doesn't pass for a leaderboard.
        Assert.False(Ask(League.GetLeagueLeaderboardAsync()).IsSuccessful);
    }

    private T Ask<T>(Task<T> call)
    {
        // The call needs the game's frames to go on. Result is read only after completion, so it
        // can't block them.
        _game.RunUntil(() => call.IsCompleted);
        return call.Result;
    }
}

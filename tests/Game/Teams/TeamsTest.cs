using System.Text;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Tests.Teams;

/// <summary>A game whose player has come far enough for teams.</summary>
public abstract class TeamsTest : IDisposable
{
    protected TestGame Game { get; } = new() { Level = 30 };

    protected ITeamsService Teams => Game.Get<ITeamsService>();

    protected string UserId => Game.Get<IUserInfo>().UserId!;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Game.Dispose();
    }

    protected static JObject BodyOf(WebRequest request) => JObject.Parse(Encoding.UTF8.GetString(request.Body!));

    protected List<WebRequest> CallsTo(string path) => [.. Game.Network.Requests.Where(request => request.Address.AbsolutePath.EndsWith(path))];

    protected TeamError ErrorOf<T>(Task<TeamOperationResult<T>> operation) => Game.Finish(operation).Error;

    /// <summary>Answers an operation in the backend's place; the members are added to the envelope.</summary>
    protected void Answer(string path, Func<JObject, string> members) =>
        Game.Internet.Answer(path, request => (200, $"{{requestId: '{request.Headers["x-teams-request-id"]}', {members(BodyOf(request))}}}"));

    /// <summary>The backend acts on the next call of the operation, and the game hears only of a failure.</summary>
    protected void LoseAnswer(string path) => Game.Internet.Answer(path, request =>
    {
        Game.Internet.Forget(path);
        Game.Network.Send(request);
        return (504, "");
    });

    protected void Reconnect()
    {
        Teams.RecoverConnection();
        Game.RunUntil(() => Teams.IsConnected);
        Game.Settle();
    }
}

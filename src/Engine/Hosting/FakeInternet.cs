using System.Text;
using Oravine.Engine.Time;
using Oravine.Engine.Web;

namespace Oravine.Engine.Hosting;

/// <summary>A network inside the test: it answers as it was told, and nobody else is there.</summary>
public sealed class FakeInternet : IInternet
{
    private readonly List<(string Address, Func<WebRequest, (int Code, string Text)> Answer)> _answers = [];
    private readonly List<WebRequest> _requests = [];
    private readonly List<FakeSocket> _sockets = [];

    public Reachability Reachability { get; set; } = Reachability.Lan;

    /// <summary>Seconds of real time that each answer takes; a request with less patience runs into its time-out.</summary>
    public double Delay { get; set; }

    /// <summary>Sent with every answer.</summary>
    public Dictionary<string, string> ReplyHeaders { get; } = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<WebRequest> Requests => _requests;

    /// <summary>All sockets that were asked for; each stays connecting until the test opens it.</summary>
    public IReadOnlyList<FakeSocket> Sockets => _sockets;

    /// <summary>Answers every request whose address contains the text; the latest matching answer counts.</summary>
    public void Answer(string address, Func<WebRequest, (int Code, string Text)> answer) => _answers.Insert(0, (address, answer));

    public void Answer(string address, string text, int code = 200) => Answer(address, _ => (code, text));

    /// <summary>Takes back what was told for exactly this text.</summary>
    public void Forget(string address) => _answers.RemoveAll(known => known.Address == address);

    /// <summary>Whether an answer to this request was told.</summary>
    public bool Answers(WebRequest request) => _answers.Exists(known => request.Address.AbsoluteUri.Contains(known.Address));

    public async Task<WebReply> Send(WebRequest request, CancellationToken token = default)
    {
        _requests.Add(request);
        var isTooSlow = request.Timeout > 0 && Delay > request.Timeout;
        await Wait.RealSeconds(isTooSlow ? request.Timeout : Delay, token);
        if (isTooSlow)
            return new WebReply { Request = request, Error = WebErrors.Timeout };

        var answer = _answers.Find(known => request.Address.AbsoluteUri.Contains(known.Address)).Answer;
        if (answer == null)
            return new WebReply { Request = request, Error = WebErrors.CannotConnect };

        var (code, text) = answer(request);
        using var response = new HttpResponseMessage((System.Net.HttpStatusCode)code);
        var error = WebErrors.OfStatus(response);
        var body = Encoding.UTF8.GetBytes(text);
        request.Receive(body.Length);
        if (request.SaveTo != null && error == null)
        {
            File.WriteAllBytes(request.SaveTo, body);
            body = [];
        }

        return new WebReply { Request = request, Code = code, Error = error, Headers = ReplyHeaders, Body = body };
    }

    public ISocket Connect(SocketOptions options)
    {
        var socket = new FakeSocket(options);
        _sockets.Add(socket);
        return socket;
    }
}

using Oravine.Engine.Scenes;
using Oravine.Engine.Web;

namespace Oravine.Engine.Hosting;

/// <summary>A socket whose other side is the test.</summary>
public sealed class FakeSocket(SocketOptions options) : ISocket
{
    private readonly List<string> _sent = [];
    private TimeSpan? _heardAt;

    public event Action? Opened;

    public event Action<string>? MessageReceived;

    public event Action<int, string>? Closed;

    public event Action<SocketFailure>? Failed;

    public SocketOptions Options => options;

    public SocketState State { get; private set; }

    public TimeSpan? Silence => Stage.Clock.Steady - _heardAt;

    public IReadOnlyList<string> Sent => _sent;

    public void Send(string text)
    {
        if (State == SocketState.Open)
            _sent.Add(text);
    }

    public void Close(int code = 1000) => CloseFromServer(code);

    public void Accept()
    {
        State = SocketState.Open;
        _heardAt = Stage.Clock.Steady;
        Opened?.Invoke();
    }

    public void AnswerPing() => _heardAt = Stage.Clock.Steady;

    public void Say(string text)
    {
        _heardAt = Stage.Clock.Steady;
        MessageReceived?.Invoke(text);
    }

    public void CloseFromServer(int code, string reason = "")
    {
        if (State == SocketState.Closed)
            return;
        State = SocketState.Closed;
        Closed?.Invoke(code, reason);
    }

    public void Fail(SocketFailure failure)
    {
        State = SocketState.Closed;
        Failed?.Invoke(failure);
    }
}

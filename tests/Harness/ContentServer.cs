/*
 * Listens on a loopback port and answers each connection in a task of its own, with one reply and
 * then a close. Replies are looked up by path, so they must be registered before the request
 * comes, or it gets a 404. Each path asked for is noted before its reply goes out.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Oravine.Harness;

/// <summary>A server on this machine that sends exactly the given bytes, however wrong they are.</summary>
public sealed class ContentServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one, which `Address` reads back.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Dictionary<string, (byte[] Reply, TimeSpan Pause)> _replies = [];
    private readonly List<string> _requests = [];

    public ContentServer()
    {
        _listener.Start();
        _ = Task.Run(Listen);
    }

    public string Address => $"http://{_listener.LocalEndpoint}/";

    public IReadOnlyList<string> Requests
    {
        get
        {
            // Copied under the lock, since `Answer` adds from pool threads.
            lock (_requests)
                return [.. _requests];
        }
    }

    /// <summary>
    /// Makes the waiting accept throw, which ends the loop in `Listen`.
    /// </summary>
    public void Dispose() => _listener.Stop();

    /// <summary>Sends the file as it should be, the second half of it after a pause.</summary>
    public void Serve(string path, byte[] content, TimeSpan pause = default) => Reply(path, $"HTTP/1.1 200 OK\r\nContent-Length: {content.Length}", content, pause);

    /// <summary>
    /// The head comes without its last line break, and its length is not checked against the
    /// content.
    /// </summary>
    public void Reply(string path, string head, byte[] content, TimeSpan pause = default) =>
        _replies["/" + path] = ([.. Encoding.ASCII.GetBytes(head + "\r\nConnection: close\r\n\r\n"), .. content], pause);

    private async Task Listen()
    {
        while (true)
            _ = Answer(await _listener.AcceptTcpClientAsync());
    }

    private async Task Answer(TcpClient client)
    {
        using (client)
        {
            var stream = client.GetStream();
            using var reader = new StreamReader(stream);
            var path = (await reader.ReadLineAsync())!.Split(' ')[1];
            while (!string.IsNullOrEmpty(await reader.ReadLineAsync()))
            {
            }

            lock (_requests)
                _requests.Add(path);
            var (reply, pause) = _replies.GetValueOrDefault(path, ("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray(), default));
            // Half of head and content together: of 101 bytes, 50 go before the pause and 51
            // after.
            await stream.WriteAsync(reply.AsMemory(0, reply.Length / 2));
            await Task.Delay(pause);
            await stream.WriteAsync(reply.AsMemory(reply.Length / 2));
        }
    }
}

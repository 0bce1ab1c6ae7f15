/*
 * Calls a backend over HTTP and gives back status, bytes and headers as an Answer. All verbs of
 * Caller end in Send, which adds the bearer token if there is one. LogIn registers a device, logs
 * in with the device's token and returns a Player, which is a Caller that carries the token from
 * the login. A Player can then open a PlayerSocket with that same token.
 */
using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace Oravine.Clients;

/// <summary>The answer to an HTTP call.</summary>
public sealed record Answer(HttpStatusCode Status, byte[] Bytes, IReadOnlyDictionary<string, string> Headers)
{
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>
    /// Only status 200 gives a body; any other, even 201 or 204, throws with the status and text in
    /// the message. A test of a refusal should read Status and Text instead.
    /// </summary>
    public JsonNode Body => Status == HttpStatusCode.OK ? JsonNode.Parse(Bytes)! : throw new InvalidOperationException($"{Status}: {Text}");
}

/// <summary>Calls a backend over real HTTP, with a token or without.</summary>
public record Caller(Uri Address, string? Token = null)
{
    /// <summary>
    /// A lifetime of zero keeps connections from being reused, so each call opens its own.
    /// </summary>
    private static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false, PooledConnectionLifetime = TimeSpan.Zero });

    public Task<Answer> Get(string path, params (string, string)[] headers) => Send(HttpMethod.Get, path, null, headers);

    public Task<Answer> Post(string path, string body = "{}", params (string, string)[] headers) => Post(path, Encoding.UTF8.GetBytes(body), headers);

    public Task<Answer> Put(string path, string body) => Send(HttpMethod.Put, path, Encoding.UTF8.GetBytes(body), []);

    public Task<Answer> Delete(string path) => Send(HttpMethod.Delete, path, null, []);

    public Task<Answer> Post(string path, byte[] body, params (string, string)[] headers) => Send(HttpMethod.Post, path, body, headers);

    /// <summary>Registers a device and logs in on it.</summary>
    public async Task<Player> LogIn(string device, string? qiroId = null)
    {
        var registration = await Post("api/v1/devices", new JsonObject { ["clientDeviceId"] = device }.ToJsonString());
        // The login is made with the device's token, not with that of this caller.
        var onDevice = new Caller(Address, (string?)registration.Body["deviceToken"]);
        return new Player(Address, (await onDevice.Post("api/v1/users/login", new JsonObject { ["qiroId"] = qiroId }.ToJsonString())).Body);
    }

    /// <summary>
    /// The path is appended to the address as text, so it is written without a leading slash: the
    /// address of a bare host already ends in one.
    /// </summary>
    private async Task<Answer> Send(HttpMethod method, string path, byte[]? body, (string Name, string Value)[] headers)
    {
        // The path goes out as it is written, dots and all.
        var address = new Uri(Address + path, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true });
        using var request = new HttpRequestMessage(method, address) { Content = body == null ? null : new ByteArrayContent(body) };
        request.Headers.Authorization = Token == null ? null : new("Bearer", Token);
        foreach (var (name, value) in headers)
        {
            // Content headers such as Content-Type are refused by the request and go to the body
            // instead, so they can be given only with a call that has a body.
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content!.Headers.Add(name, value);
        }

        using var response = await Http.SendAsync(request);
        // Names are put in lower case, so look them up that way; of a header with several values
        // only the first is kept.
        var told = response.Headers.Concat(response.Content.Headers).ToDictionary(header => header.Key.ToLowerInvariant(), header => header.Value.First());
        return new Answer(response.StatusCode, await response.Content.ReadAsByteArrayAsync(), told);
    }
}

/// <summary>A player who has logged in.</summary>
public sealed record Player(Uri Address, JsonNode Login) : Caller(Address, (string?)Login["token"])
{
    public string Id => (string)Login["userId"]!;

    /// <summary>The beginning of the paths of the player's own calls.</summary>
    public string Own => $"api/v1/users/{Id}";

    /// <summary>
    /// Without a given id each connection is a session of its own; pass the same id to come back to
    /// one.
    /// </summary>
    public Task<PlayerSocket> Connect(string? sessionId = null) => PlayerSocket.Open(this, sessionId ?? Guid.NewGuid().ToString());
}

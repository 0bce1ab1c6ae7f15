namespace Oravine.Game.Base.Foundation.Web;

/// <summary>What came back; a text that is of use only when <see cref="IsValid"/>.</summary>
public readonly record struct NetworkResponse(bool IsSuccess, string? Response, string? ErrorMessage = null)
{
    public bool IsValid => IsSuccess && !string.IsNullOrEmpty(Response);
}

/// <summary>Fetches texts from one host.</summary>
public interface IHttpWebRequest
{
    Task<NetworkResponse> Get(string path);
}

/// <param name="url">Gives the host's address, which may become known late; a slash comes between it and the path.</param>
/// <param name="timeout">Seconds.</param>
public sealed class HttpWebRequest(Func<string?> url, int timeout = 5) : IHttpWebRequest
{
    public HttpWebRequest(string url, int timeout = 5) : this(() => url, timeout)
    {
    }

    public async Task<NetworkResponse> Get(string path)
    {
        if (url() is not { } host)
            return new NetworkResponse(false, null, WebErrors.CannotConnect);

        var reply = await Internet.Current.Send(new WebRequest("GET", $"{host}/{path}") { Timeout = timeout });
        return new NetworkResponse(reply.IsSuccess, reply.Text, reply.Error);
    }
}

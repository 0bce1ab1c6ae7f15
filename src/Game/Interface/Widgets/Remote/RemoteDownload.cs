using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>
/// Fetches one file into a folder, with as many attempts as the options allow. The file appears under its name when
/// it is complete, so whatever ends the program in between leaves no half of it.
/// </summary>
internal abstract class RemoteDownload(string url, string file, RemoteContentProviderOptions options, WebRequestQueue queue)
{
    public const string UnfinishedSuffix = ".tmp";

    private WebRequest? _request;

    /// <summary>From 0 to 1; begins anew with each attempt.</summary>
    public float GetPercentComplete() => _request?.Progress ?? 0;

    protected string Url => url;

    protected string File => file;

    protected string ContentName { get; } = Path.GetFileNameWithoutExtension(url);

    protected DateTime StartDate { get; private set; }

    protected float StartSeconds { get; private set; }

    /// <summary>What is said of an address that is none of the web.</summary>
    protected virtual string WrongAddress => $"'{url}' is no web address";

    /// <summary>Ends when the file is there; fails with the reason of the last attempt.</summary>
    public async Task Run(int priority)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps)
            throw new NotSupportedException(WrongAddress);

        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        for (var retry = 0; ; retry++)
        {
            var request = new WebRequest("GET", address) { SaveTo = file + UnfinishedSuffix, Timeout = options.Timeout };
            if (options.RedirectLimit > 0)
                request.RedirectLimit = options.RedirectLimit;

            var reply = await queue.Send(request, priority, () => Begin(request, retry));
            var reason = reply.Error ?? Keep(reply);
            if (reason == null)
            {
                OnCompleted(retry, (ulong)request.ReceivedBytes);
                return;
            }

            if (retry < options.RetryCount)
            {
                OnFailed(retry, (ulong)request.ReceivedBytes, $"Web request {url} failed with error '{reason}', retrying ({retry}/{options.RetryCount})...");
                continue;
            }

            var error = reply.IsSuccess
                ? reason
                : $"{GetType().FullName} unable to load from url {url}, result='{reason}', responseCode={reply.Code}";
            OnFailed(retry, (ulong)request.ReceivedBytes, error);
            throw new IOException(error);
        }
    }

    /// <summary>The reason why a file that arrived can't be used; null when it can.</summary>
    protected virtual string? Check(WebReply reply, long length) => null;

    protected abstract void OnStarted(int retry);

    protected abstract void OnCompleted(int retry, ulong bytes);

    protected abstract void OnFailed(int retry, ulong bytes, string error);

    private void Begin(WebRequest request, int retry)
    {
        _request = request;
        StartDate = Stage.Clock.LocalNow;
        StartSeconds = (float)Stage.Clock.RealTime;
        OnStarted(retry);
    }

    private string? Keep(WebReply reply)
    {
        try
        {
            var arrived = reply.Request.SaveTo!;
            if (Check(reply, new FileInfo(arrived).Length) is { } error)
                return error;
            System.IO.File.Move(arrived, file, overwrite: true);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e.Message;
        }
    }
}

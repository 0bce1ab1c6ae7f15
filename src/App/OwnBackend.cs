using System.Security.Cryptography;
using Oravine.Backend;
using Oravine.Game.Base.Network.Environments;

namespace Oravine.App;

/// <summary>
/// The backend inside this program. The variable ORAVINE_BACKEND names another one by its address, or is "none" for a
/// game that has none, and goes on offline with what it last got.
/// </summary>
internal sealed class OwnBackend : IDisposable
{
    private const string Variable = "ORAVINE_BACKEND";
    private const string LogTag = "Backend";

    private readonly string _pass = RandomNumberGenerator.GetHexString(32);
    private readonly string? _named = Environment.GetEnvironmentVariable(Variable);
    private readonly Task<BackendServer?> _server;
    private string _problem = "";

    /// <summary>Starts it on another thread.</summary>
    public OwnBackend()
    {
        var dataRoot = Folders.Current.Root;
        _server = string.IsNullOrEmpty(_named) ? Task.Run(() => Open(dataRoot)) : Task.FromResult<BackendServer?>(null);
    }

    /// <summary>Tells the game where it is, as soon as it answers.</summary>
    public async Task Announce()
    {
        var server = await _server;
        if (server != null)
        {
            BackendHost.Address = server.Address;
            Internet.Current = new OwnLine(Internet.Current, server.Address, _pass);
        }
        else if (Uri.TryCreate(_named, UriKind.Absolute, out var address) && address.Scheme is "http" or "https")
            BackendHost.Address = address;
        else if (_named == "none")
            _problem = $"This needs a backend, but {Variable} is \"none\".";
        else if (!string.IsNullOrEmpty(_named))
            Log.Error(_problem = $"{Variable} is neither \"none\" nor an address that begins with http: or https:", LogTag);

        BackendHost.Problem = _problem;
        Internet.IsServerLocal = BackendHost.Address is { IsLoopback: true };
    }

    public void Dispose() => _server.Result?.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(1));

    private async Task<BackendServer?> Open(string dataRoot)
    {
        try
        {
            return await BackendServer.Start(BackendSetup.Options(dataRoot) with { Pass = _pass, OnError = line => Log.Error(line, LogTag) });
        }
        catch (StartException e)
        {
            // The backend is started only with the program.
            Log.Error(_problem = $"{e.Message.TrimEnd('.')}. Once that is mended, close the game and open it again.", LogTag);
            return null;
        }
        catch (Exception e)
        {
            Log.Exception(e, LogTag);
            return null;
        }
    }
}

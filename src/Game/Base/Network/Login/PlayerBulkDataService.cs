using System.Globalization;
using System.Net;

namespace Oravine.Game.Base.Network.Login;

/// <summary>What the backend knows of the player's cloud save without opening it.</summary>
public sealed record ProgressInfo(long Progress, bool ForceFetch);

/// <summary>The player's cloud save: each area's document by its name.</summary>
public sealed record ProgressData(long Progress, Dictionary<string, string>? Data);

/// <summary>The answer to a fetch. A player without a cloud save is a success without data.</summary>
public sealed record ProgressResult(bool IsSuccess, IReadOnlyDictionary<string, string>? Data);

/// <summary>The backend's side of the cloud save.</summary>
public sealed class PlayerBulkDataService(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo userInfo)
{
    private readonly HttpProxy _proxy = proxies.Create();

    /// <summary>None when the backend could not say.</summary>
    public async Task<ProgressInfo?> GetProgressInfo()
    {
        try
        {
            return await _proxy.Get<ProgressInfo>(backend.Address($"api/v1/users/{userInfo.UserId}/state/progress/info"));
        }
        catch (BackendCommunicationException)
        {
            return null;
        }
    }

    public async Task<ProgressResult> GetProgress()
    {
        try
        {
            var stored = await _proxy.Get<ProgressData>(backend.Address($"api/v1/users/{userInfo.UserId}/state/progress"));
            return new(true, stored?.Data);
        }
        catch (BackendCommunicationException e)
        {
            return new(e.StatusCode == HttpStatusCode.NotFound, null);
        }
    }

    /// <summary>The backend takes the player's data by the replicated states and has no door for the whole; nothing is sent.</summary>
    public Task<bool> UploadProgress(long progress, Dictionary<string, string> data)
    {
        data["progress"] = progress.ToString(CultureInfo.InvariantCulture);
        return Task.FromResult(true);
    }

    /// <summary>No door for this either: nothing is deleted, and the answer says so.</summary>
    public Task<bool> DeleteProgress() => Task.FromResult(false);
}

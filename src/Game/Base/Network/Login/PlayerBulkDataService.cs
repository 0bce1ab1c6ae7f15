using System.Globalization;
using System.Net;

namespace Oravine.Game.Base.Network.Login;

/// <summary>What the backend knows of the player's cloud save without opening it.</summary>
public sealed record ProgressInfo(long Progress, bool ForceFetch);

/// <summary>The player's cloud save: each area's document by its name.</summary>
public sealed record ProgressData(long Progress, Dictionary<string, string>? Data);

/// <summary>An upload of the whole cloud save.</summary>
public sealed record ProgressPayload(long Progress, IReadOnlyDictionary<string, string> Data);

/// <summary>The answer to a fetch. A player without a cloud save is a success without data.</summary>
public sealed record ProgressResult(bool IsSuccess, IReadOnlyDictionary<string, string>? Data);

/// <summary>The backend's side of the cloud save.</summary>
public sealed class PlayerBulkDataService(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo userInfo)
{
    private readonly HttpProxy _proxy = proxies.Create();

    private Uri Address => backend.Address($"api/v1/users/{userInfo.UserId}/state/progress");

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
            var stored = await _proxy.Get<ProgressData>(Address);
            return new(true, stored?.Data);
        }
        catch (BackendCommunicationException e)
        {
            return new(e.StatusCode == HttpStatusCode.NotFound, null);
        }
    }

    /// <summary>True once the backend has it.</summary>
    public Task<bool> UploadProgress(long progress, Dictionary<string, string> data)
    {
        data["progress"] = progress.ToString(CultureInfo.InvariantCulture);
        return IsDone(_proxy.Put<ProgressInfo>(Address, new ProgressPayload(progress, data)));
    }

    /// <summary>True once the backend has forgotten it.</summary>
    public Task<bool> DeleteProgress() => IsDone(_proxy.SendRequest<ProgressInfo>(HttpMethod.Delete, Address, null));

    private static async Task<bool> IsDone(Task request)
    {
        try
        {
            await request;
            return true;
        }
        catch (BackendCommunicationException)
        {
            return false;
        }
    }
}

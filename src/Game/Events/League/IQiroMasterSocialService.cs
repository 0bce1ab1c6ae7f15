using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.League;

/// <summary>The backend's answer to the request to forget damaged league data.</summary>
public sealed record ClearCorruptedQiroMasterDataHttpResponse(bool IsSuccessful, ErrorType? ErrorType = null, string? ErrorInfo = null);

/// <summary>The league's calls to the backend.</summary>
public interface IQiroMasterSocialService
{
    Task<ClearCorruptedQiroMasterDataHttpResponse> ClearCorruptedQiroMasterDataAsync();
}

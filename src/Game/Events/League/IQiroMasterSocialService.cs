using Oravine.Game.Events.League.Backend;

namespace Oravine.Game.Events.League;

/// <summary>What the start asks of the league's backend.</summary>
public interface IQiroMasterSocialService
{
    Task<ClearCorruptedQiroMasterDataHttpResponse> ClearCorruptedQiroMasterDataAsync();
}
